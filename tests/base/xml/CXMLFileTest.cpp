#include "base/xml/CXMLDefaultFile.h"
#include "base/xml/CXMLFile.h"
#include "base/xml/CXMLStringFile.h"
#include "platform/text/CodePage.h"
#include "support/TestMain.h"

#include <QBuffer>
#include <QFile>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QTemporaryFile>
#include <QTest>

namespace {

// Hands out a text in small chunks. Each chunk is freed when the next is read, so a stale pointer shows up.
class PiecewiseFile : public CXMLBasicFile
{
public:
    PiecewiseFile(const QString& text, int pieceLength) : m_text(text), m_pieceLength(pieceLength) {}

    CXmlBuffer ReadBuffer() override
    {
        const int length = qMin(m_pieceLength, m_text.size() - m_position);
        m_piece.assign(ToZnChars(m_text) + m_position, ToZnChars(m_text) + m_position + length);
        m_piece.shrink_to_fit();
        m_position += length;
        return {m_piece.data(), length};
    }
    qint64 GetSize() const override { return m_text.size(); }
    qint64 GetPosition() const override { return m_position; }
    bool Rewind() override
    {
        m_position = 0;
        return true;
    }

private:
    QString m_text;
    int m_pieceLength;
    int m_position = 0;
    std::vector<ZnChar> m_piece;
};

// Each letter of options switches one of the reader's options on.
void SetOptions(CXMLFile& reader, const QString& options)
{
    reader.Dialect = options.contains('H') ? CXMLFile::Html : CXMLFile::Xml;
    reader.RawMarkup = options.contains('R');
    reader.SplitAtLineBreak = options.contains('S');
    reader.KeepSpaces = options.contains('K');
    reader.JoinLines = options.contains('J');
    reader.KeepLineBreaks = options.contains('L');
    reader.SplitCData = options.contains('C');
    reader.LiteralAmpersand = options.contains('A');
    reader.BackslashEscapes = options.contains('B');
}

// Returns every node as its kind, a colon and its text.
QStringList ReadAll(CXMLBasicFile& source, const QString& options)
{
    CXMLFile reader;
    SetOptions(reader, options);
    reader.Attach(&source);
    QStringList nodes;
    CXmlValue value;
    int kind;
    while (reader.ReadNext(value, kind))
        nodes += QString::number(kind) + ':' + value.GetQCString();
    return nodes;
}

} // namespace

class CXMLFileTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Reads_data();
    void Reads();
    void ReadsFilesInTheirEncoding_data();
    void ReadsFilesInTheirEncoding();
    void ReadsAReply();
    void TellsLinesAndColumns();
    void StartsAgain();
    void SurvivesDamage();
};

void CXMLFileTest::Reads_data()
{
    QTest::addColumn<QString>("options");
    QTest::addColumn<QString>("text");
    QTest::addColumn<QStringList>("nodes");
    const auto row = [](const char* name, const char* options, const char* text, QStringList nodes) {
        QTest::newRow(name) << QString(options) << QString(text) << nodes;
    };
    row("reply", "JL", "<Data>\n  <NewData>1</NewData>\n  <IsFinished>0</IsFinished>\n</Data>",
        {"1:Data", "1:NewData", "4:1", "2:NewData", "1:IsFinished", "4:0", "2:IsFinished", "2:Data"});
    row("attributes", "", "<a x=\"1\" y='2'>t</a>", {"1:a", "6:x", "7:1", "6:y", "7:2", "4:t", "2:a"});
    row("empty elements", "", "<a/><b c='1' /><d e/>", {"1:a", "3:", "1:b", "6:c", "7:1", "3:", "1:d"});
    row("blank around =", "", "<a b = '1'>", {"1:a", "6:", "7:1"});
    row("attribute without value", "", "<a b><a b c='1'>", {"1:a", "1:a", "6:c", "7:1"});
    row("tag over lines", "JL", "<a\n b='1\n2'\n>t</a\n>", {"1:a", "6:b", "7:1\n2", "4:t", "2:a"});
    row("blank before name", "", "< a>", {"1:"});

    row("entities", "", "&quot;&apos;&#39;&nbsp;&gt;<e>", {"4:\"'' >", "1:e"});
    row("references", "", "x &lt;&amp;&#65;&copy;&#x20AC;&#128512; y<e>", {"4:x <&Acopy;€😀 y", "1:e"});
    row("escaped surrogates", "", "&#55357;&#56832;<e>", {"4:😀", "1:e"});
    row("no references", "", "&#;&#x;&#1114112;&#65&<e>", {"4:#;#x;#1114112;#65", "1:e"});
    row("literal ampersand", "A", "a&lt;b<e>", {"4:a&lt;b", "1:e"});
    row("no decoding in attributes", "", "<a b='&lt;'>", {"1:a", "6:b", "7:&lt;"});

    row("lines end texts", "", "a\r\nb<e>", {"4:a ", "4:b", "1:e"});
    row("lines joined", "JL", "a\r\nb<e>", {"4:a \nb", "1:e"});
    row("lines split", "S", "<td>a \n  b\nc</td>", {"1:td", "4:a b", "4:c", "2:td"});
    row("spaces collapse", "", "<a> b   c </a>", {"1:a", "4: b c ", "2:a"});
    row("spaces stay", "K", "<a>  <b>c   d</b></a>", {"1:a", "0:  ", "1:b", "4:c   d", "2:b", "2:a"});
    row("tabs stay", "", "a\t\tb<e>", {"4:a\t\tb", "1:e"});

    row("comment", "", "<!-- c --><e>", {"19: c ", "1:e"});
    row("empty comment", "", "<!----><e>", {"1:e"});
    row("dashes in comment", "", "<!--a--b---><e>", {"19:a--b-", "1:e"});
    row("text around comment", "", "a<!--b-->c<e>", {"4:a", "19:b", "4:c", "1:e"});
    row("CDATA", "", "<![CDATA[<x>]]]><e>", {"17:<x>]", "1:e"});
    row("empty CDATA", "", "<![CDATA[]]><e>", {"1:e"});
    row("CDATA split", "C", "<![CDATA[<x>]]><e>", {"22:<x>", "17:]]>", "1:e"});
    row("CDATA element", "", "<CDATA><b></CDATA><CDATAs>", {"17:<b>", "1:CDATAs"});
    row("prologue", "", "<?xml version=\"1.0\"?><!DOCTYPE x><!-- --><a>", {"19: ", "1:a"});
    row("instruction without ?", "", "<?xml:namespace prefix = o />t<b><!--c--><e>", {"4:t", "1:b", "19:c", "1:e"});
    row("nearly a marker", "", "<?Zebra?><!-x>", {"1:?Zebra?", "1:!-x"});
    row("top level", "", "<ZentaTopLevel>a&b<>c<d>&lt;<e>", {"4:a&b<>c", "1:d", "4:<", "1:e"});

    row("unquoted value", "", "<a b=1>", {"1:a", "6:b"});
    row("unquoted value in HTML", "H", "<a b=1 c=2>t<e>", {"1:a", "6:b", "7:1", "6:c", "7:2", "4:t", "1:e"});
    row("escaped quote", "B", "<a b='\\'c'>", {"1:a", "6:b", "7:\\'c"});
    row("raw", "R", "<?x y?><a b='1'/>t</a>",
        {"20:<?", "8:x", "8: ", "8:y", "21:?>", "10:<", "1:a", "6: b", "7:1", "13:/>", "4:t", "11:</", "2:a", "12:>"});
    row("raw marker cut off", "R", "ab<!-", {"0:ab<!-"});

    row("text at the end", "", "<a>t", {"1:a"});
    row("comment at the end", "", "<a><!--c-->", {"1:a"});
    row("open comment", "", "<a><!-- <b></b>", {"1:a"});
    row("nothing", "", "", {});
    QTest::newRow("NUL") << QString() << QString::fromUtf16(u"<a\0b>c\0d<\0e>", 12)
                         << QStringList{"1:ab", "4:cd", "1:e"};
}

void CXMLFileTest::Reads()
{
    QFETCH(QString, options);
    QFETCH(QString, text);
    QFETCH(QStringList, nodes);

    CXMLStringFile whole;
    whole.SetText(ToZnChars(text), text.size());
    QCOMPARE(ReadAll(whole, options), nodes);
    for (const int pieceLength : {1, 2, 3, 5, 11}) {
        PiecewiseFile pieces(text, pieceLength);
        QCOMPARE(ReadAll(pieces, options), nodes);
    }
}

void CXMLFileTest::ReadsFilesInTheirEncoding_data()
{
    using Codec = ZnTextEncoding::TextCodec;
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<int>("codec");
    QTest::addColumn<QString>("text");
    // The text spans several chunks, and its characters lie at both odd and even offsets.
    const QString text = QString::fromUtf16(u"é€😀").repeated(20001);
    const QString western = QString::fromUtf16(u"é€x").repeated(20001);
    const auto row = [](const char* name, const QByteArray& bytes, Codec codec, const QString& expected) {
        QTest::newRow(name) << bytes << int(codec) << expected;
    };
    row("UTF-8", text.toUtf8(), Codec::Utf8, text);
    row("UTF-8 by its mark", "\xEF\xBB\xBF" + text.toUtf8(), Codec::None, text);
    row("UTF-16 by its mark", "\xFF\xFE" + QByteArray(reinterpret_cast<const char*>(text.utf16()), 2 * text.size()),
        Codec::None, text);
    row("Windows-1252", CodePage::FromUnicode(western), Codec::None, western);
}

void CXMLFileTest::ReadsFilesInTheirEncoding()
{
    QFETCH(QByteArray, bytes);
    QFETCH(int, codec);
    QFETCH(QString, text);
    QTemporaryFile file;
    QVERIFY(file.open());
    const bool isWide = bytes.startsWith('\xFF');
    file.write(bytes + (isWide ? QByteArray("<\0e\0>\0", 6) : QByteArray("<e>")));
    file.close();

    CXMLDefaultFile source{ZnTextEncoding::TextCodec(codec)};
    QVERIFY(!source.Open(file.fileName() + "missing"));
    QVERIFY(source.Open(file.fileName().replace('/', '\\')));
    const QStringList nodes = {"4:" + text, "1:e"};
    QCOMPARE(ReadAll(source, ""), nodes);
    QCOMPARE(ReadAll(source, ""), nodes);
}

void CXMLFileTest::ReadsAReply()
{
    QFile file(ZN_TEST_DATA "/xml/infos.xml");
    QVERIFY(file.open(QIODevice::ReadOnly));
    QByteArray bytes = "\xEF\xBB\xBF" + file.readAll();
    QBuffer device(&bytes);
    QVERIFY(device.open(QIODevice::ReadOnly));
    CXMLQFile source;
    source.Attach(&device);

    const QStringList nodes = ReadAll(source, "JL");
    QCOMPARE(nodes.filter(QRegularExpression("^4:")),
        QStringList({"4:2024-09-02 08:15:00", "4:0123456789abcdef0123456789abcdef",
            QString::fromUtf16(u"4:Lees hoofdstuk 4 & maak oefening 12.\nPrijs: €\xA0"
                               u"3 </kopie>"),
            "4:fedcba9876543210fedcba9876543210", QString::fromUtf16(u"4:Très bien 😀")}));
    QCOMPARE(nodes.filter(QRegularExpression("^7:")), QStringList({"7:test", "7:a > b"}));
    QCOMPARE(nodes.filter(QRegularExpression("^3:")), QStringList({"3:", "3:"}));

    CXMLQFile unread;
    unread.SetDevice(&device);
    QCOMPARE(unread.GetSize(), qint64(bytes.size()));
    unread.CloseDevice();
    QVERIFY(!device.isOpen());
    QCOMPARE(nodes.last(), QString("2:Data"));

    // The document is cut at every byte, as a broken connection could leave it.
    const QByteArray whole = bytes;
    for (int size = 0; size < whole.size(); ++size) {
        bytes = whole.left(size);
        const QStringList first = ReadAll(source, "JL");
        QCOMPARE(first, nodes.mid(0, first.size()));
        QVERIFY(size > whole.size() - 3 || first.size() < nodes.size());
    }
}

void CXMLFileTest::TellsLinesAndColumns()
{
    PiecewiseFile source("<a>\r\n  <b>text\nmore</b>", 4);
    CXMLFile reader;
    reader.JoinLines = true;
    reader.Attach(&source);
    CXmlValue value;
    int kind;
    const QPoint starts[] = {{1, 0}, {3, 1}, {5, 1}, {6, 2}};
    for (const QPoint& start : starts) {
        QVERIFY(reader.ReadNext(value, kind));
        QCOMPARE(QPoint(reader.GetNodeColumn(), reader.GetNodeLine()), start);
    }
    QCOMPARE(reader.GetPosition(), 22);
}

void CXMLFileTest::StartsAgain()
{
    CXMLFile reader;
    CXmlValue value;
    int kind;
    reader.Attach(nullptr);
    QVERIFY(!reader.ReadNext(value, kind));

    CXMLStringFile source;
    source.SetText(u"<a><!-- open");
    reader.Attach(&source);
    while (reader.ReadNext(value, kind)) {
    }
    reader.Reset();
    QVERIFY(reader.ReadNext(value, kind));
    QVERIFY(value.IsName(u"a") && value.IsNotNameA("b") && value.CompareNoCase(u"A") == 0);
}

// Feeds the reader random markup. It must come to an end and read the same nodes whatever the chunk size, and a
// document that is cut short must give the first nodes of the whole one.
void CXMLFileTest::SurvivesDamage()
{
    const QString fragments[] = {"<", ">", "</", "/>", "<!--", "--", "-->", "<![CDATA[", "]]>", "</CDATA>", "<?", "?>",
        "<!", "&", "&lt;", "&#", "x41", ";", "=", "\"", "'", " ", "\n", "\r", "\\", "a", "é", "name", "<CDATA>",
        "<ZentaTopLevel>", "<?ZentaTopLevel?>", QString(QChar(0)), QString(QChar(0xD83D))};
    const QString allOptions = "HRSKJLCAB";
    QRandomGenerator random(1);
    for (int round = 0; round < 4000; ++round) {
        QString text;
        while (text.size() < 60)
            text += fragments[random.bounded(int(std::size(fragments)))];
        QString options;
        for (const QChar option : allOptions) {
            if (random.bounded(4) == 0)
                options += option;
        }
        CXMLStringFile whole;
        whole.SetText(ToZnChars(text), text.size());
        const QStringList nodes = ReadAll(whole, options);
        QVERIFY2(nodes.size() <= text.size(), qPrintable(options + ' ' + text));

        PiecewiseFile pieces(text, 1 + random.bounded(20));
        QCOMPARE(ReadAll(pieces, options), nodes);

        if (!options.contains('R')) {
            whole.SetText(ToZnChars(text), random.bounded(text.size()));
            const QStringList first = ReadAll(whole, options);
            QCOMPARE(first, nodes.mid(0, first.size()));
        }
    }
}

ZN_TEST(CXMLFileTest)
#include "CXMLFileTest.moc"
