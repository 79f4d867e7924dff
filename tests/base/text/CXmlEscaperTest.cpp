#include "base/text/CXmlEscaper.h"
#include "support/TestMain.h"

#include <QTest>

class CXmlEscaperTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Escapes();
    void Decodes_data();
    void Decodes();
    void WritesReferences_data();
    void WritesReferences();
};

void CXmlEscaperTest::Escapes()
{
    CSafeStringBuilder wide;
    CXmlEscaper(CXmlEscaper::EscapeAll).EscapeXmlToBuilder(u"a<b> & \"c'\f\t\x1é€", wide);
    QCOMPARE(wide.GetQCString(), QCString(u"a&lt;b&gt; &amp; &quot;c&#39;\té€"));

    CSafeStringBuilderA narrow;
    CXmlEscaper(CXmlEscaper::EscapeMarkup).EscapeXmlToBuilder(u"\"é€<", narrow);
    QCOMPARE(QByteArray(narrow.GetText()), QByteArray("\"\xE9?&lt;"));
}

void CXmlEscaperTest::Decodes_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("decoded");
    QTest::addColumn<int>("consumed");
    const auto row = [](const char* text, const QString& decoded, int consumed) {
        QTest::newRow(text) << QString(text) << decoded << consumed;
    };
    row("&lt;x", "<", 4);
    row("&quot;", "\"", 6);
    row("&apos;", "&", 1);
    row("&#65;x", "A", 5);
    row("&#8364;", QString(QChar(0x20AC)), 7);
    row("&#0;", "", 4);
    row("&#65x", "&", 1);
    row("&LT;", "&", 1);
    row("x", "", 0);
}

void CXmlEscaperTest::Decodes()
{
    QFETCH(QString, text);
    CSafeStringBuilder out;
    const ZnChar* cursor = ToZnChars(text);
    CXmlEscaper::DecodeXmlEntity(&cursor, out);
    QTEST(QString(out.GetQCString()), "decoded");
    QTEST(int(cursor - ToZnChars(text)), "consumed");
}

void CXmlEscaperTest::WritesReferences_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("flags");
    QTest::addColumn<QString>("written");
    QTest::newRow("as it is") << "P<\x01" << 0 << "P<\x01";
    QTest::newRow("markup") << "P<\x01é" << int(XmlTextMarkup) << "P&lt;é";
    QTest::newRow("P") << "Post <Pa> Step" << int(XmlTextP) << "&#x50;ost <Pa> Ste&#x70;";
    QTest::newRow("ASCII") << "a\n\x01é&" << int(XmlTextAscii) << "a&#xa;&#xe9;&amp;";
}

void CXmlEscaperTest::WritesReferences()
{
    QFETCH(QString, text);
    QFETCH(int, flags);
    QTEST(QString(EscapeXmlText(ToZnChars(text), flags)), "written");
}

ZN_TEST(CXmlEscaperTest)
#include "CXmlEscaperTest.moc"
