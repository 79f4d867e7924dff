#pragma once

namespace Zadeve {

class CInfoLink;

class CInfoLinkBackend
{
public:
    virtual ~CInfoLinkBackend() = default;

    // Clears the modified mark when the row is written.
    [[nodiscard]] virtual bool WriteRow(CInfoLink& link) = 0;
};

} // namespace Zadeve
