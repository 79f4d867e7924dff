#pragma once

#include "store/database/CZadeveSqLiteDB.h"

#include <QTemporaryDir>
#include <QtTest>

#include <mutex>

// An agenda database of its own in a temporary folder, the program's current one as long
// as it lives. The test fails when a statement can't be prepared.
class TestDatabase : public CZadeveSqLiteDB
{
public:
    // Without open the file doesn't exist yet.
    explicit TestDatabase(bool open = true)
    {
        SetLogger([this](const QString& text) { Log(text); });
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

    // For a test that asks for one.
    QStringList TakeFaults()
    {
        const std::lock_guard<std::mutex> lock(m_mutex);
        QStringList faults;
        faults.swap(m_faults);
        return faults;
    }

private:
    void Log(const QString& text)
    {
        // Migrations run what may have run before.
        if (!text.startsWith("CSqLiteDB::Prepare") || text.contains("duplicate column name") || text.endsWith("already exists"))
            return;
        const std::lock_guard<std::mutex> lock(m_mutex);
        m_faults.append(text);
    }

    QTemporaryDir m_folder;
    std::mutex m_mutex;
    QStringList m_faults;
};
