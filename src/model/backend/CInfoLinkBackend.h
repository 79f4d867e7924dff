#pragma once

namespace Zadeve {

class CInfoLink;

// Writes the targets of infos that have several.
class CInfoLinkBackend
{
public:
    virtual ~CInfoLinkBackend() = default;

    // Clears the object's modified mark when the row was written. False when the write failed.
    [[nodiscard]] virtual bool WriteRow(CInfoLink& link) = 0;
};

} // namespace Zadeve
