#pragma once

namespace Zadeve {

class CInfoColor;

class CInfoColorBackend
{
public:
    virtual ~CInfoColorBackend() = default;

    // Clears the modified mark when the row is written.
    [[nodiscard]] virtual bool WriteRow(CInfoColor& color) = 0;
};

} // namespace Zadeve
