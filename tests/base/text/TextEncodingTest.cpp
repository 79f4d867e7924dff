#include "base/text/AnsiText.h"
#include "base/text/Cp1252.h"
#include "base/text/HexText.h"
#include "base/text/TextEscapes.h"
#include "base/text/UrlEncoding.h"
#include "support/TestMain.h"

#include <QTest>

using namespace ZnTextEncoding;

// Tests the code page conversions, URL encoding, hexadecimal text and escapes.
class TextEncodingTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void CodePageBytes();
    void CodePageBuffers();
    void Latin1Folding();
    void Urls();
    void Hexadecimal();
    void Conversions_data();
    void Conversions();
    void QuotedStrings();
};

void TextEncodingTest::CodePageBytes()
{
    for (int byte = 1; byte < 256; ++byte) {
        const ZnChar unit = Cp1252ToUnicode(static_cast<unsigned char>(byte));
        const bool undefined = unit == 0xFFFD;
        const int expected = undefined ? 0xFD : byte == 0x88 ? '^' : byte;
        QCOMPARE(int(UnicodeToCp1252(unit)), expected);
        QCOMPARE(undefined, QByteArray("\x81\x8D\x8F\x90\x9D").contains(static_cast<char>(byte)));
    }
    QCOMPARE(Cp1252ToUnicode(static_cast<unsigned char>(0x80)), ZnChar(0x20AC));
    for (const ZnChar missing : {0x81, 0x2C6, 0x100})
        QCOMPARE(int(UnicodeToCp1252(missing)), int('?'));
}

void TextEncodingTest::CodePageBuffers()
{
    ZnChar buffer[6] = {1, 1, 1, 1, 1, 1};
    QCOMPARE(Cp1252ToWide("abcd", buffer, 3), 3);
    QCOMPARE(QString::fromUtf16(buffer, 4), QStringLiteral("abc\1"));
    QCOMPARE(Cp1252ToWide("\x80"
                          "bcd",
                 2, buffer, 0),
        2);
    QCOMPARE(QString::fromUtf16(buffer), QStringLiteral(u"€b"));
    QString text = QString::fromLatin1("\x80 \xE9");
    Cp1252FixInPlace(text);
    QCStringBytes bytes(text);
    const char* const utf8 = bytes.GetUtf8();
    QCOMPARE(static_cast<const void*>(bytes.GetUtf8()), utf8);
    QCOMPARE(bytes.GetLatin1(), "? \xE9");
    QCOMPARE(text, QStringLiteral(u"€ é"));
}

void TextEncodingTest::Latin1Folding()
{
    QCOMPARE(WideToLatin1(QStringLiteral(u"cafe\u0301")), QByteArray("cafe?"));
    QCOMPARE(WideToLatin1(QStringLiteral(u"caf\u0301e \u0308x \u0303U Œ\u0085")), QByteArray("caf\xE9 ?x \xDA ??"));
    char bytes[] = "....";
    QCOMPARE(WideToLatin1(u"a\u0301ebc", 5, bytes, 4), 4);
    QCOMPARE(QByteArray(bytes), QByteArray("a\xE9"
                                           "b."));
}

void TextEncodingTest::Urls()
{
    QCOMPARE(UrlEncode(u"a b&c/\té"), QCString(u"a%20b%26c%2f%09%e9"));
    QCOMPARE(UrlEncode(QString(QStringLiteral("x-y_z.w~"))), QCString("x-y_z.w~"));
    QVERIFY(UrlEncode(QString()).isEmpty());
    QCOMPARE(UrlEncodeText(u"a&b", 2), QCString("a%26"));
    QCOMPARE(UrlDecodeWide(u"a+b%41%4"), QCString("a bA%4"));
    QCOMPARE(UrlDecodeWide(u"%zz%00x%E9%"), QCString(u"%zzxé%"));
    CSafeStringBuilder out;
    EscapeQueryDelimiters(u"a=b&c% d", out);
    QCOMPARE(out.GetQCString(), QCString("a%3db%26c%25 d"));
}

void TextEncodingTest::Hexadecimal()
{
    unsigned char bytes[4] = {};
    CHexReader reader;
    QVERIFY(reader.ReadBytes(u"0aFF", bytes));
    QCOMPARE(BytesToHex(bytes, 2), QCString("0AFF"));
    QVERIFY(reader.ReadBytesN(u"01", bytes, 4));
    for (const ZnChar* bad : {u"0aF", u"0g", u"g0"})
        QVERIFY(!CHexReader().ReadBytes(bad, bytes));

    HexTextToBytes(bytes, u"0aFfz9", 4);
    QCOMPARE(BytesToHex(bytes, 4), QCString("0AFF0900"));
    HexTextToBytes(bytes, "1x2", 4);
    QCOMPARE(BytesToHex(bytes, 4), QCString("01020000"));
}

void TextEncodingTest::Conversions_data()
{
    QTest::addColumn<QString>("result");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* name, const QString& result, const char16_t* expected) {
        QTest::newRow(name) << result << ToQString(expected);
    };
    row("entities", DecodeEntities(u"a &amp; b &lt;&gt; &AMP;"), u"a & b <> &AMP;");
    row("quotes stay encoded", DecodeEntities(u"&quot;&apos;&nbsp;&lt"), u"&quot;&apos;&nbsp;&lt");
    row("U+FEFF and U+FFFE are characters", DecodeEntities(u"&#xFEFF;a&#xFFFE;"), u"\uFEFFa\uFFFE");
    row("character numbers", DecodeEntities(u"&#65;&#x1F600;&#0;&#; &#x; &#12 &"), u"A\U0001F600&#; &#x; &#12 &");
    row("escaped entities", EscapeEntities(u"a<b>&c'\"\a\t"), u"a&lt;b&gt;&amp;c'\"\t");
    row("C escapes", DecodeCEscapes(u"\\x41\\101\\n\\q\\\\"), u"AA\nq\\");
    row("numbers of any length", DecodeCEscapes(u"\\x0041z\\0\\8\\xg"), u"Az8g");
    row("backslash at the end", DecodeCEscapes(u"C:\\"), u"C:\\");
}

void TextEncodingTest::Conversions()
{
    QFETCH(QString, result);
    QFETCH(QString, expected);
    QCOMPARE(result, expected);
}

void TextEncodingTest::QuotedStrings()
{
    const ZnChar* next = nullptr;
    QCOMPARE(ParseCString(u"  \"a\\\"b\" rest", &next), QCString("a\"b"));
    QCOMPARE(QCString(next), QCString(" rest"));
    QCOMPARE(ParseCString(u"\"a\\\\\" rest", &next), QCString("a\\"));
    QCOMPARE(QCString(next), QCString(" rest"));
    for (const ZnChar* open : {u"\"a\\tb", u" a\\tb"}) {
        QCOMPARE(ParseCString(open, &next), QCString("a\tb"));
        QVERIFY(!next);
    }
}

ZN_TEST(TextEncodingTest)
#include "TextEncodingTest.moc"
