#include "base/core/TextScanners.h"
#include "base/strings/SafePath.h"
#include "support/TestMain.h"

#include <QTest>

#include <limits>

class TextScannersTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadsNumbers_data();
    void ReadsNumbers();
    void WritesNumbers_data();
    void WritesNumbers();
    void FindsFileNames();
    void ComparesNames();
};

void TextScannersTest::ReadsNumbers_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("count");
    QTest::addColumn<int>("radix");
    QTest::addColumn<int>("value");
    QTest::addColumn<int>("end");
    QTest::newRow("hex") << "ff" << 2 << 16 << 255 << 2;
    QTest::newRow("stops") << "fg" << 2 << 16 << 15 << 1;
    QTest::newRow("no digit") << "8" << 1 << 8 << 0 << 0;
    QTest::newRow("letters") << "Z" << 1 << 36 << 35 << 1;
    QTest::newRow("negative") << "-12" << 3 << 10 << -12 << 3;
    QTest::newRow("sign alone") << "-12" << 1 << 10 << 0 << 1;
    QTest::newRow("count") << "0123abc" << 2 << 10 << 1 << 2;
    QTest::newRow("nothing") << "12" << 0 << 10 << 0 << 0;
    QTest::newRow("lowest") << "-2147483648" << 11 << 10 << std::numeric_limits<int>::min() << 11;
}

void TextScannersTest::ReadsNumbers()
{
    QFETCH(QString, text);
    QFETCH(int, count);
    QFETCH(int, radix);
    const ZnChar* const start = ToZnChars(text);
    const ZnChar* end = nullptr;
    QTEST(ParseIntegerRadix(start, end, count, radix), "value");
    QTEST(int(end - start), "end");
}

void TextScannersTest::WritesNumbers_data()
{
    QTest::addColumn<int>("value");
    QTest::addColumn<int>("radix");
    QTest::addColumn<int>("width");
    QTest::addColumn<int>("fill");
    QTest::addColumn<QString>("text");
    QTest::newRow("zeros") << -42 << 10 << 5 << int('0') << "-00042";
    QTest::newRow("blanks") << -42 << 10 << 5 << int(' ') << "   -42";
    QTest::newRow("no fill") << -42 << 10 << 5 << 0 << "-42";
    QTest::newRow("zero") << 0 << 10 << 0 << 0 << "";
    QTest::newRow("hex") << 255 << 16 << 0 << 0 << "ff";
    QTest::newRow("lowest") << std::numeric_limits<int>::min() << 10 << 0 << 0 << "-2147483648";
    QTest::newRow("clipped") << 123456789 << 10 << 20 << int('0') << "000000000001234";
}

void TextScannersTest::WritesNumbers()
{
    QFETCH(int, value);
    QFETCH(int, radix);
    QFETCH(int, width);
    QFETCH(int, fill);
    CSafeString<16> text;
    CSafeStringPtr view(text);
    AppendInteger(view, value, radix, width, static_cast<ZnChar>(fill));
    QTEST(ToQString(text.GetString()), "text");
}

void TextScannersTest::FindsFileNames()
{
    const ZnChar* const folder = u"C:\\dir\\";
    QCOMPARE(ToQString(FindFileNamePart(folder, nullptr, false, '\\', '/')), QString());
    QCOMPARE(ToQString(FindFileNamePart(folder, folder + 7, false, '\\', '/')), QString("dir\\"));
    QCOMPARE(ToQString(FindFileNamePart(u"a\\b/c", nullptr, false, '\\', '/')), QString("b/c"));
    QCOMPARE(ToQString(FindFileNamePart(u"a\\b/c", nullptr, true, '\\', '/')), QString("c"));

    SafeString::CSafePathnameImpl<ZnChar> path(u"C:/a\\b/c.txt");
    QCOMPARE(path.GetMaxSize(), 260);
    QCOMPARE(ToQString(path.GetFilename().GetString()), QString("c.txt"));
    QCOMPARE(ToQString(path.GetFilename(false).GetString()), QString("b/c.txt"));
}

void TextScannersTest::ComparesNames()
{
    ZnChar text[] = u"%Temp";
    CSafeStringPtrCompare name(text, text + 6);
    QVERIFY(name.Compare(u"%TEMP", 5) && name.matched);
    QVERIFY(!name.Compare(u"%Home", 5) && !name.matched);
    QCOMPARE(ToQString(FindChar(name, 'm', 0).GetString()), QString("mp"));
    QVERIFY(!FindChar(name, 'T', 2).GetString());
}

ZN_TEST(TextScannersTest)
#include "TextScannersTest.moc"
