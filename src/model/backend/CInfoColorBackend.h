#pragma once

namespace Zadeve {

class CInfoColor;

// Writes the colour and the read date that a user gave an info.
class CInfoColorBackend
{
public:
    virtual ~CInfoColorBackend() = default;

    // Clears the object's modified mark when the row was written. False when the write failed.
    [[nodiscard]] virtual bool WriteRow(CInfoColor& color) = 0;
};

} // namespace Zadeve
