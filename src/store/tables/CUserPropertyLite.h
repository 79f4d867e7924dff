#pragma once

#include "store/rows/CLiteAccessor.h"

namespace Zadeve {
class CUserConfiguration;
class CZadeveData;
}

// The view configurations of the signed-in user.
class CUserPropertyLite : public CLiteAccessor
{
public:
    using CLiteAccessor::CLiteAccessor;

    // The defaults first, then what the user stored.
    void Load(Zadeve::CUserConfiguration& configuration);
    [[nodiscard]] bool Save(const Zadeve::CUserConfiguration& configuration);
    // All five of the store. Saving is one transaction.
    void LoadAll(Zadeve::CZadeveData& data);
    [[nodiscard]] bool SaveAll(Zadeve::CZadeveData& data);

private:
    int SelectProperty(int id);
    [[nodiscard]] bool WriteProperty(int id, const QString& text);
};
