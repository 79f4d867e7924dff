#include "base/strings/CGuid.h"
#include "support/TestMain.h"

#include <QTest>

class CGuidTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TextForms();
    void ReadsBackWhatItWrote();
    void ReadsCompactTexts();
};

void CGuidTest::TextForms()
{
    const CGuid guid(0x04030201, 0x08070605, 0x0C0B0A09, 0x100F0E0D);
    QCOMPARE(guid.ToString(), QCString("04030201-0605-0807-090A-0B0C0D0E0F10"));
    QCOMPARE(guid.ToHexSeparated('-'), QCString("04030201-0605-0807-090A0B0C0D0E0F10"));
    QCOMPARE(guid.ToHexBytes(), QCString("0102030405060708090a0b0c0d0e0f10"));
    QCOMPARE(guid.ToHex128(), QCString("0807060504030201100f0e0d0c0b0a09"));
    QCOMPARE(CGuid().ToCompactString(), QCString("0000000000000-0000000000000"));
    QCOMPARE(CGuid().ToCompactString(CGuid::Grouped), QCString("0000.0000.0000.0-0000.0000.0000.0"));
    QCOMPARE(CGuid(35, 0, 24, 0).ToCompactString(), QCString("0000000000010-000000000000P"));
}

void CGuidTest::ReadsBackWhatItWrote()
{
    for (int i = 0; i < 100; ++i) {
        const CGuid guid = CGuid::New();
        CGuid compact;
        CGuid hex;
        QVERIFY(compact.FromCompactString(guid.ToCompactString().GetWideBuffer()));
        QVERIFY(hex.FromHex128(guid.ToHex128().GetWideBuffer()));
        QVERIFY(compact == guid && hex == guid && !guid.IsNull());
    }
}

void CGuidTest::ReadsCompactTexts()
{
    const auto read = [](const ZnChar* text) {
        CGuid guid(1, 1, 1, 1);
        guid.FromCompactString(text);
        return guid;
    };
    QVERIFY(read(u"12-34") == CGuid(12, 0, 34, 0));
    QVERIFY(read(u"1A-0") == CGuid(45, 0, 0, 0));
    QVERIFY(read(u"1A-2B-3C") == CGuid(45, 0, 81, 0));
    QVERIFY(read(u"000O-000o").IsNull());
    QVERIFY(read(u"").IsNull());
    QVERIFY(!CGuid().FromCompactString(nullptr));
    QVERIFY(!CGuid().FromHex128(u"12x"));
}

ZN_TEST(CGuidTest)
#include "CGuidTest.moc"
