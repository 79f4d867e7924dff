#include "store/database/Schema.h"

const std::vector<QString>& GetCreateStatements()
{
    // BODY
    static const std::vector<QString> none;
    return none;
}

QString GetCreateTable(const QString&)
{
    // BODY
    return {};
}

bool Create(CZadeveSqLiteDB&)
{
    // BODY
    return false;
}

bool Upgrade(CZadeveSqLiteDB&, int, bool*)
{
    // BODY
    return false;
}
