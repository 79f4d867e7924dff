#pragma once

#include "store/database/CZadeveSqLiteDB.h"
#include "store/support/FaultLog.h"

#include <QTemporaryDir>
#include <QTest>

// An agenda database of its own in a temporary folder, the program's current one as long
// as it lives. The test fails when a statement can't be prepared.
class TestDatabase : public CZadeveSqLiteDB
{
public:
    using CZadeveSqLiteDB::GetHandle;

    // With open set to false, the file isn't created yet.
    explicit TestDatabase(bool open = true)
    {
        SetLogger(&m_log);
        SetCurrent(this);
        if (open && !Open(GetPath()))
            QTest::qFail("The database doesn't open", __FILE__, __LINE__);
    }
    ~TestDatabase() override
    {
        Close();
        const QStringList faults = TakeFaults();
        if (!faults.isEmpty())
            QTest::qFail(qPrintable(faults.join('\n')), __FILE__, __LINE__);
    }

    QString GetPath() const { return m_folder.filePath("Zadeve.lpc"); }

    // The first column of the first row; invalid when there is none.
    QVariant Read(const QString& sql)
    {
        ZnSqLite::CSqLiteStatement statement;
        Prepare(sql, statement);
        return statement.Step() && !statement.IsNull(0) ? QVariant(statement.GetString(0)) : QVariant();
    }

    // Returns and clears the statements that couldn't be prepared, for a test that provokes such a fault.
    QStringList TakeFaults()
    {
        QStringList faults;
        for (const QString& line : m_log.TakeLines()) {
            // Migrations repeat statements on purpose, so these two errors are expected.
            const bool isRepeated = line.contains("duplicate column name") || line.endsWith("already exists");
            if (line.startsWith("CSqLiteDB::Prepare") && !isRepeated)
                faults.append(line);
        }
        return faults;
    }

private:
    QTemporaryDir m_folder;
    FaultLog m_log;
};
