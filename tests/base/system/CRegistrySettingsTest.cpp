#include "base/system/CRegistrySettings.h"
#include "support/TestMain.h"

#include <QTest>

class CRegistrySettingsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void ReadsNumbersAndTexts();
    void OpensKeysBelowKeys();
    void TheUserGoesBeforeTheMachine();
    void Switches_data();
    void Switches();

private:
    CRegistrySettings m_user;
    CRegistrySettings m_machine;
};

void CRegistrySettingsTest::init()
{
    m_user.Open("Zenta", "Zadeve");
    m_machine.OpenMachine("Zenta", "Zadeve");
    m_user.GetSettings()->clear();
    m_machine.GetSettings()->clear();
}

void CRegistrySettingsTest::ReadsNumbersAndTexts()
{
    m_user.GetSettings()->setValue("number", "12");
    m_user.GetSettings()->setValue("text", "a, b");

    std::uint32_t number = 5;
    QCOMPARE(m_user.ReadDWORD("number", number), 0);
    QCOMPARE(number, 12u);
    QCOMPARE(m_user.ReadDWORD("text", number), 5);
    QCOMPARE(number, 0u);
    QString text;
    QCOMPARE(m_user.ReadString("missing", text), 1);
    QCOMPARE(m_user.ReadString("text", text), 0);
    QCOMPARE(text, QString("a, b"));
    QCOMPARE(m_machine.ReadString("text", text), 1);
}

void CRegistrySettingsTest::OpensKeysBelowKeys()
{
    CRegistrySettings key;
    QCOMPARE(key.OpenSubKey(m_user, "NoAssert"), 0);
    QCOMPARE(key.OpenSubKey(key, "x"), 0);
    QCOMPARE(key.GetSettings()->group(), QString("NoAssert/x"));
    key.GetSettings()->setValue("y", 3);
    QCOMPARE(m_user.GetSettings()->value("NoAssert/x/y").toInt(), 3);
}

void CRegistrySettingsTest::TheUserGoesBeforeTheMachine()
{
    QCOMPARE(CRegistryDWORD("number", 7).value, 7u);
    m_machine.GetSettings()->setValue("number", 8);
    QCOMPARE(CRegistryDWORD("number", 7).value, 8u);
    m_user.GetSettings()->setValue("number", 9);
    QCOMPARE(CRegistryDWORD("number", 7).value, 9u);
}

void CRegistrySettingsTest::Switches_data()
{
    QTest::addColumn<QVariant>("stored");
    QTest::addColumn<int>("level");

    QTest::newRow("missing") << QVariant() << 1;
    QTest::newRow("0") << QVariant(0) << 1;
    QTest::newRow("2") << QVariant(2) << 2;
    QTest::newRow("3") << QVariant(3) << 3;
    QTest::newRow("7") << QVariant(7) << 1;
}

void CRegistrySettingsTest::Switches()
{
    QFETCH(QVariant, stored);
    QFETCH(int, level);
    if (stored.isValid())
        m_user.GetSettings()->setValue("NoAssert/here", stored);

    std::atomic<int> counter{0};
    CNoAssertSwitch noAssert(counter, "here");
    QCOMPARE(counter.load(), stored == QVariant(0) ? 0 : 1);
    QCOMPARE(noAssert.IsLevel2(), level >= 2);
    QCOMPARE(noAssert.IsLevel3(), level >= 3);
    m_user.GetSettings()->setValue("NoAssert/here", 3);
    QCOMPARE(noAssert.IsLevel3(), level >= 3);
    QVERIFY(noAssert.IsAtLeast(3));
    QVERIFY(noAssert.IsLevel3());
}

ZN_TEST(CRegistrySettingsTest)
#include "CRegistrySettingsTest.moc"
