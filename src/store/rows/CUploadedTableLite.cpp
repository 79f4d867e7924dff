#include "store/rows/CUploadedTableLite.h"

namespace ChangedRows {

QStringList GetMarkStatements(const CTable& table, const Zadeve::CUserNoQObject& login)
{
    const QString mark = QStringLiteral("UPDATE %1 SET ChangedMode = 1 WHERE ChangedMode != 2").arg(table.name);
    if (login.IsTeacher() || table.ownerColumns.isEmpty())
        return {mark + ';'};
    QString own = QStringLiteral("%1 = %2 AND %3 = %4")
                      .arg(table.ownerColumns.at(0), QString::number(login.type), table.ownerColumns.at(1),
                          Zadeve::CStringConverter::IDToText(login.id));
    if (!login.IsStudent())
        own += QStringLiteral(" OR %1 = %2").arg(table.ownerColumns.at(0)).arg(Zadeve::UserType::Student);
    return {QStringLiteral("%1 AND (%2);").arg(mark, own),
        QStringLiteral("UPDATE %1 SET ChangedMode = 0 WHERE ChangedMode = 1 AND NOT (%2);").arg(table.name, own)};
}

QString GetSelectStatement(const CTable& table)
{
    return QStringLiteral("SELECT %1 FROM %2 WHERE ChangedMode = 1;").arg(table.GetColumnList(), table.name);
}

QString GetConfirmStatement(const CTable& table)
{
    return QStringLiteral("UPDATE %1 SET ChangedMode = 2 WHERE ChangedMode = 1;").arg(table.name);
}

} // namespace ChangedRows
