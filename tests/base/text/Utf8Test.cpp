#include "base/text/TextCodec.h"
#include "base/text/Utf8.h"
#include "support/TestMain.h"

#include <QTest>

using namespace ZnTextEncoding;

class Utf8Test : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Encodes_data();
    void Encodes();
    void BuffersKeepWholeCharacters();
    void Decodes_data();
    void Decodes();
    void StopsWhereTheTargetIsFull();
    void FoldsToLatin1_data();
    void FoldsToLatin1();
    void CompletesACutCharacter();
    void CodecsHaveNames();
};

void Utf8Test::Encodes_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QByteArray>("bytes");
    const auto row = [](const char* name, std::u16string text, const char* bytes) {
        QTest::newRow(name) << QString::fromStdU16String(text) << QByteArray(bytes);
    };
    row("two bytes", u"aé", "a\xC3\xA9");
    row("three bytes", u"€", "\xE2\x82\xAC");
    row("pair", u"😀b",
        "\xF0\x9F\x98\x80"
        "b");
    row("lone low surrogate", {'a', 0xDC00, 'b'}, "ab");
    row("high surrogate without partner", {0xD83D, 'b'},
        "\xEF\xBF\xBD"
        "b");
    row("high surrogate at the end", {'a', 0xD83D}, "a\xEF\xBF\xBD");
}

void Utf8Test::Encodes()
{
    QFETCH(QString, text);
    QFETCH(QByteArray, bytes);

    CSafeStringBuilderA narrow;
    AppendUtf8(ToZnChars(text), narrow);
    QCOMPARE(QByteArray(narrow.GetText()), bytes);

    CSafeStringBuilder wide;
    AppendUtf8Wide(ToZnChars(text), text.size(), wide);
    QCOMPARE(wide.GetQCString(), QCString(QString::fromLatin1(bytes)));

    CSafeStringBuilderA single;
    for (const ZnChar* cursor = ToZnChars(text); *cursor; ++cursor)
        AppendUtf8Char(&cursor, single);
    QCOMPARE(QByteArray(single.GetText()), bytes);
}

void Utf8Test::BuffersKeepWholeCharacters()
{
    char narrow[4];
    WriteUtf8(u"aéé", narrow, sizeof narrow);
    QCOMPARE(QByteArray(narrow), QByteArray("a\xC3\xA9"));
    ZnChar wide[4];
    WriteLatin1AsUtf8Wide("\xE9"
                          "aa",
        wide, 4);
    QCOMPARE(ToQString(wide), QString::fromLatin1("\xC3\xA9"
                                                  "a"));
}

void Utf8Test::Decodes_data()
{
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("status");
    QTest::addColumn<int>("consumed");
    const auto row = [](const char* name, QByteArray bytes, std::u16string text, int status, int consumed) {
        QTest::newRow(name) << bytes << QString::fromStdU16String(text) << status << consumed;
    };
    row("all lengths", "a\xC3\xA9\xE2\x82\xAC\xF0\x9F\x98\x80", u"aé€😀", 0, 10);
    row("cut off", "a\xE2\x82", u"a", 1, 1);
    row("stops at a NUL", QByteArray("A\0B", 3), u"A", 0, 1);
    row("stray continuation byte",
        "\xA9"
        "A",
        u"\x0A41", 0, 2);
    row("beyond Unicode", "\xFF\xBF\xBF\xBF", u"\xFFFD", 0, 4);
}

void Utf8Test::Decodes()
{
    QFETCH(QByteArray, bytes);
    QFETCH(QString, text);

    CSafeStringBuilder out;
    const ConvertResult result = DecodeUtf8(bytes.cbegin(), bytes.cend(), out);
    QCOMPARE(out.GetQCString(), QCString(text));
    QTEST(int(result.status), "status");
    QTEST(result.consumed, "consumed");
    QCOMPARE(result.produced, text.size());

    CSafeStringBuilder fromUnits;
    const QString units = QString::fromLatin1(bytes);
    DecodeUtf8Units(ToZnChars(units), ToZnChars(units) + units.size(), fromUnits);
    QCOMPARE(fromUnits.GetQCString(), QCString(text));
}

void Utf8Test::StopsWhereTheTargetIsFull()
{
    const QByteArray bytes("a\xF0\x9F\x98\x80");
    ZnChar buffer[2] = {};
    const ConvertResult result = DecodeUtf8ToBuffer(bytes.cbegin(), bytes.cend(), buffer, 2);
    QCOMPARE(int(result.status), int(ConvertResult::Full));
    QCOMPARE(result.consumed, 1);
    QCOMPARE(result.produced, 1);
    QCOMPARE(buffer[1], ZnChar(0));
}

void Utf8Test::FoldsToLatin1_data()
{
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<QByteArray>("latin1");
    QTest::addColumn<int>("status");
    QTest::newRow("quotes") << QByteArray("“A’ \xC3\xA9") << QByteArray("\"A' \xE9") << 0;
    QTest::newRow("ellipsis") << QByteArray("…") << QByteArray("...") << 0;
    QTest::newRow("skipped") << QByteArray("a€b\xC3\xBF😀c") << QByteArray("abc") << 2;
}

void Utf8Test::FoldsToLatin1()
{
    QFETCH(QByteArray, bytes);
    CSafeStringBuilderA out;
    const ConvertResult result = DecodeUtf8ToLatin1(bytes.cbegin(), bytes.cend(), out);
    QTEST(QByteArray(out.GetText()), "latin1");
    QTEST(int(result.status), "status");
    QCOMPARE(result.consumed, bytes.size());
}

void Utf8Test::CompletesACutCharacter()
{
    const QByteArray bytes("\xF0\x9F\x98\x80z");
    for (int cut = 1; cut < 4; ++cut) {
        PendingUtf8 pending;
        StorePendingUtf8(pending, bytes.cbegin(), bytes.cbegin() + cut);
        const char* next = bytes.cbegin() + cut;
        ZnChar units[4];
        QCOMPARE(ContinuePendingUtf8(pending, &next, bytes.cend(), units).produced, 2);
        QCOMPARE(ToQString(units, 2), QString("😀"));
        QCOMPARE(*next, 'z');
    }
}

void Utf8Test::CodecsHaveNames()
{
    using ZnTextEncoding::TextCodec;
    QCOMPARE(GetTextCodecFromName("latin1"), TextCodec::Latin1);
    QCOMPARE(GetTextCodecFromName("Latin1"), TextCodec::None);
    QCOMPARE(GetTextCodecName(TextCodec::Iso8859_1), QCString("ISO 8859-1"));
    QCOMPARE(GetTextCodecName(TextCodec(7)), QCString(""));
    QCOMPARE(CTextEncodingFormat(TextCodec::Ascii).GetTextCodecQtName(), QCString("US-ASCII"));
    QVERIFY(GetTextCodecQtName(TextCodec::Iso8859_1).isEmpty());
}

ZN_TEST(Utf8Test)
#include "Utf8Test.moc"
