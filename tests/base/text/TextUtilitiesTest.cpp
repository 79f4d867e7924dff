#include "base/text/Accents.h"
#include "base/text/CStringTokenizer.h"
#include "base/text/LineEnds.h"
#include "base/text/TextUtilities.h"
#include "base/text/WhiteSpace.h"
#include "support/TestMain.h"

#include <QTest>

class TextUtilitiesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Conversions_data();
    void Conversions();
    void Tokenizer_data();
    void Tokenizer();
    void TokensAtAPosition();
    void Trimming();
    void Words_data();
    void Words();
    void Cursors();
    void Variants();
};

namespace {

QString Titled(QString text)
{
    TitleCase(text);
    return text;
}

QString Capitalized(const char16_t* text)
{
    std::u16string copy(text);
    CapitalizeWords(copy.data());
    return QString::fromStdU16String(copy);
}

QString WithLineEnds(QString text, LineEnd style)
{
    ConvertLineEndsInPlace(text, style);
    return text;
}

} // namespace

void TextUtilitiesTest::Conversions_data()
{
    QTest::addColumn<QString>("result");
    QTest::addColumn<QString>("expected");
    const auto row = [](const char* name, const QString& result, const char16_t* expected) {
        QTest::newRow(name) << result << QString::fromUtf16(expected);
    };
    row("accents", RemoveAccents(QStringLiteral(u"Çà Æß Øe\u0301")), u"Ca AEss Øe");
    row("search key", BuildSearchKey(QStringLiteral(u"Zoë"), QStringLiteral(u"van Dijk-Ölçer")), u"VANDIJKOLCER ZOE");
    row("initials", MakeInitials(QStringLiteral("jan  van der berg de vries")), u"j.v.d.b.");
    row("file name", MakeValidFileName(u"a/b:c?.txt"), u"a_b_c_.txt");
    row("dollar", LeftOfDollar(QStringLiteral("a$b$c")), u"a");
    row("no dollar", LeftOfDollar(QStringLiteral("abc")), u"abc");
    row("title case", Titled(QStringLiteral(u"o'NEIL-smith éric 1abc")), u"O'neil-Smith Éric 1Abc");
    row("capitalized", Capitalized(u"o'NEIL-smith éric 1abc"), u"O'neil-Smith Éric 1abc");
    row("parent", ParentOfDottedName(u"a.b.c"), u"a.b");
    row("parent of a call", ParentOfDottedName(u"f(x.y).z"), u"f(x.y)");
    row("parent of a quoted name", ParentOfDottedName(u"\"a.'b\\\".\".c"), u"\"a.'b\\\".\"");
    row("no parent", ParentOfDottedName(u"abc"), u"");
    row("line ends to LF", WithLineEnds(QStringLiteral("a\r\nb\nc\r\rd"), LineEnd::LF), u"a\nb\nc\n\nd");
    row("line ends to CR LF", WithLineEnds(QStringLiteral("a\n\rb"), LineEnd::CRLF), u"a\r\nb");
}

void TextUtilitiesTest::Conversions()
{
    QFETCH(QString, result);
    QFETCH(QString, expected);
    QCOMPARE(result, expected);
}

void TextUtilitiesTest::Tokenizer_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<bool>("escapes");
    QTest::addColumn<QStringList>("expected");
    QTest::newRow("empty fields count") << "a,,b," << false << QStringList{"a", "", "b", ""};
    QTest::newRow("nothing") << "" << false << QStringList();
    QTest::newRow("one") << "abc" << false << QStringList{"abc"};
    QTest::newRow("plain backslash") << "a\\,b" << false << QStringList{"a\\", "b"};
    QTest::newRow("escaped separator") << "a\\,b,c" << true << QStringList{"a,b", "c"};
    QTest::newRow("escaped backslash") << "a\\\\,b\\" << true << QStringList{"a\\", "b\\"};
}

void TextUtilitiesTest::Tokenizer()
{
    QFETCH(QString, text);
    QFETCH(bool, escapes);
    QFETCH(QStringList, expected);
    CStringTokenizer tokenizer(QStringLiteral("old\ttokens"));
    QCOMPARE(tokenizer.GetCount(), 2);
    tokenizer.SplitText(ToZnChars(text), ',', escapes);
    QStringList fields;
    for (int i = 0; i < tokenizer.GetCount(); ++i)
        fields += QCString(tokenizer.GetAt(i));
    QCOMPARE(fields, expected);
}

void TextUtilitiesTest::TokensAtAPosition()
{
    int position = 0;
    QCOMPARE(NextToken(QStringLiteral("a;b"), u";", &position), QCString("a"));
    QCOMPARE(position, 2);
    QCOMPARE(NextToken(QStringLiteral("a;b"), u";", &position), QCString("b"));
    QCOMPARE(position, -1);
    QVERIFY(NextToken(QStringLiteral("a;b"), u";", &position).isEmpty());
}

void TextUtilitiesTest::Trimming()
{
    QString text = QStringLiteral("xxabc  ");
    QCOMPARE(TrimRightChars(text, u" "), QStringLiteral("xxabc"));
    QCOMPARE(TrimLeftChars(text, nullptr), QStringLiteral("xxabc"));
    QCOMPARE(TrimLeftChars(text, u"xa"), QStringLiteral("bc"));
    QVERIFY(TrimRightChars(text, u"abc").isEmpty());
    text = QStringLiteral(u" \u00A0a ");
    QCOMPARE(TrimLeftSpaces(text), QStringLiteral("a "));
    QCOMPARE(TrimRightSpaces(text), QStringLiteral("a"));
    std::u16string wide = u"\t\u00A0a \n";
    TrimWide(wide.data());
    QCOMPARE(QCString(wide.c_str()), QCString(u"\u00A0a"));
}

void TextUtilitiesTest::Words_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("word");
    QTest::addColumn<int>("flags");
    QTest::addColumn<int>("expected");
    QTest::newRow("anywhere") << "start art"
                              << "art" << int(FindForward) << 2;
    QTest::newRow("whole word") << "start art"
                                << "art" << int(FindForward | FindWholeWords) << 6;
    QTest::newRow("last") << "art (Art) arts"
                          << "art" << 0 << 10;
    QTest::newRow("last whole word") << "art (Art) arts"
                                     << "art" << int(FindWholeWords) << 5;
    QTest::newRow("case counts") << "art (Art) arts"
                                 << "art" << int(FindWholeWords | FindCaseSensitive) << 0;
    QTest::newRow("begins behind a false start") << "aab"
                                                 << "ab" << int(FindForward) << 1;
    QTest::newRow("missing") << "a"
                             << "ab" << int(FindForward) << -1;
    QTest::newRow("no word") << "a"
                             << "" << int(FindForward) << -1;
}

void TextUtilitiesTest::Words()
{
    QFETCH(QString, text);
    QFETCH(QString, word);
    QFETCH(int, flags);
    QFETCH(int, expected);
    const ZnChar* begin = ToZnChars(text);
    const ZnChar* found = FindWord(begin, ToZnChars(word), flags);
    QCOMPARE(found ? static_cast<int>(found - begin) : -1, expected);
}

void TextUtilitiesTest::Cursors()
{
    const ZnChar* at = u"f(x)) rest";
    QCOMPARE(ReadParenthesizedText(&at), QCString("f(x)"));
    QCOMPARE(QCString(at), QCString(") rest"));
    at = u" \v\tx";
    QCOMPARE(SkipBlanks(at), at + 1);
    QCOMPARE(SkipAsciiSpaces(&at), u'x');
    QString rest = QStringLiteral("kept");
    QString head;
    SplitAtLastBlank(QStringLiteral("jan van\tdam"), &rest, &head);
    QCOMPARE(rest + '|' + head, QStringLiteral("dam|jan van"));
    SplitAtLastBlank(QStringLiteral("jan"), &rest, &head);
    QCOMPARE(rest + '|' + head, QStringLiteral("dam|jan"));
}

void TextUtilitiesTest::Variants()
{
    QCOMPARE(VariantToText(QVariant::fromValue(short(-5))), QCString("-5"));
    QCOMPARE(VariantToText(QVariant::fromValue(uchar('a'))), QCString("a"));
    QVERIFY(VariantToText(1.5).isNull());
    QVERIFY(!VariantToText(QVariant::fromValue(nullptr)).isNull());
}

ZN_TEST(TextUtilitiesTest)
#include "TextUtilitiesTest.moc"
