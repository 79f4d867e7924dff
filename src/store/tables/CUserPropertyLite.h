#pragma once

#include "store/rows/CLiteAccessor.h"

namespace Zadeve {
class CUserConfiguration;
class CZadeveData;
}

// Reads and writes the view configurations of the signed-in user.
class CUserPropertyLite : public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    // Resets the configuration to its defaults, and then applies what the user stored.
    void Load(Zadeve::CUserConfiguration& configuration);
    [[nodiscard]] bool Save(const Zadeve::CUserConfiguration& configuration);
    // These handle all five configurations of the in-memory store. SaveAll writes them in one transaction.
    void LoadAll(Zadeve::CZadeveData& data);
    [[nodiscard]] bool SaveAll(Zadeve::CZadeveData& data);

private:
    int SelectProperty(int id);
    [[nodiscard]] bool WriteProperty(int id, const QString& text);
};
