#include "base/system/CModuleVersion.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QTest>

class CModuleVersionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void KnowsTheRunningProgramAlone();
};

void CModuleVersionTest::KnowsTheRunningProgramAlone()
{
    CModuleVersion version;
    QVERIFY(version.Load(QCoreApplication::applicationFilePath()));
    const QStringList numbers = version.GetFileVersion().split('.');
    QCOMPARE(numbers.size(), 4);
    QCOMPARE(version.GetFileVersion64() >> 48, numbers.first().toULongLong());
    QCOMPARE(version.GetString("FILEVERSION"), version.GetFileVersion());

    QVERIFY(!version.LoadModule("/bin/sh"));
    QVERIFY(version.GetFileVersion().isEmpty());
    QVERIFY(version.LoadModule({}));
}

ZN_TEST(CModuleVersionTest)
#include "CModuleVersionTest.moc"
