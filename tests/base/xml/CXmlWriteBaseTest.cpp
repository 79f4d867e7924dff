#include "base/xml/CXmlWriteStream.h"
#include "base/xml/CXmlWriteString.h"
#include "base/xml/CXmlWriteTextFile.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <sstream>

using Codec = ZnTextEncoding::TextCodec;

class CXmlWriteBaseTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void WritesPieces();
    void EscapesForItsCodec_data();
    void EscapesForItsCodec();
    void KeepsOptions();
    void WritesValues();
    void WritesNull();
    void FillsItsTargets();
};

void CXmlWriteBaseTest::WritesPieces()
{
    CXmlWriteStringA xml(Codec::Utf8);
    xml.WriteDeclaration();
    xml.StartElement("R", true);
    xml.WriteElementInt(u"I", 42, true);
    xml.WriteElementText("T", "A&B", true);
    xml.EmptyElement("E", true);
    xml.WriteRaw("<x>", false);
    xml.WriteRaw(-5, false);
    xml.WriteRaw(2.5, true);
    xml.EndElement("R", true);
    QCOMPARE(QByteArray(xml.Text.GetText()),
        QByteArray("<?xml version=\"1.0\" encoding=\"UTF-8\" ?><R>\n<I>42</I>\n<T>A&amp;B</T>\n<E />\n"
                   "<x>-52.500000000000000000\n</R>\n"));

    CXmlWriteStringA latin1;
    latin1.WriteDeclaration();
    QCOMPARE(QByteArray(latin1.Text.GetText()), QByteArray("<?xml version=\"1.0\" encoding=\"ISO-8859-1\" ?>"));
}

void CXmlWriteBaseTest::EscapesForItsCodec_data()
{
    QTest::addColumn<int>("codec");
    QTest::addColumn<QByteArray>("written");
    const auto row = [](const char* name, Codec codec, const QByteArray& written) {
        QTest::newRow(name) << int(codec) << written;
    };
    row("Latin-1", Codec::Iso8859_1, "a\t&lt;\"\xE9&#256;&#55357;&#56832;");
    row("UTF-8", Codec::Utf8, "a\x01\t&lt;\"\xC3\xA9\xC4\x80\xF0\x9F\x98\x80\xEF\xBF\xBE");
    row("ASCII", Codec::Latin1, "a\x01\t&lt;\"&#233;&#256;&#55357;&#56832;&#65534;");
}

void CXmlWriteBaseTest::EscapesForItsCodec()
{
    QFETCH(int, codec);
    CXmlWriteStringA xml{Codec(codec)};
    xml.WriteText(u"a\x1\t<\"é\x100\xD83D\xDE00\xFFFE", false);
    QTEST(QByteArray(xml.Text.GetText()), "written");

    // A narrow text gives the same as its wide form.
    CXmlWriteStringA narrow{Codec(codec)};
    CXmlWriteStringA wide{Codec(codec)};
    narrow.EscapeText(narrow.Text, "\xE9&\x01<", 3, false);
    wide.EscapeText(wide.Text, u"é&\x1<", 3, false);
    QCOMPARE(QByteArray(narrow.Text.GetText()), QByteArray(wide.Text.GetText()));
}

void CXmlWriteBaseTest::KeepsOptions()
{
    CXmlWriteStringA xml(Codec::Utf8, CXmlWriteBase::ReferenceP | CXmlWriteBase::BlankControls);
    xml.WriteText(u"&Post\t\x1\nstop", true);
    xml.WriteRaw("<Po>", false);
    QCOMPARE(QByteArray(xml.Text.GetText()), QByteArray("&amp;&#x50;ost \nsto&#x70;\n<&#x50;o>"));
}

void CXmlWriteBaseTest::WritesValues()
{
    const QDateTime time(QDate(2019, 7, 3), QTime(9, 5, 7));
    CXmlWriteStringA xml;
    xml.WriteElementByte("n", 255, true);
    xml.WriteElementWord("n", 0xFFFF, true);
    xml.WriteElementInt("n", std::numeric_limits<int>::min(), true);
    xml.WriteElementUInt64("n", std::numeric_limits<std::uint64_t>::max(), true);
    xml.WriteElementHex("n", 255, true);
    xml.WriteElementDouble("n", -1.25, true);
    xml.WriteElementDouble("n", 0.1, true);
    xml.WriteElementDouble("n", 1e20, true);
    xml.WriteElementCurrency("n", CCurrency(123400), true);
    xml.WriteElementOleDate("n", COleDateTime(2019, 7, 3, 12, 0, 0), true);
    xml.WriteElementDate("n", time.date(), true);
    xml.WriteElementDateTime("n", time, true);
    xml.WriteElementYmd("n", time, true);
    xml.WriteElementYmdHms("n", time, true);
    xml.WriteElementGuid("n", CGuid(1, 0, 0, 0), true);
    xml.WriteElementBytes("n", "\x0A\xFF", 2, true);
    const QByteArrayList values = {"255", "65535", "-2147483648", "18446744073709551615", "ff", "-1.25",
        "0.100000000000000006", "100000000000000000000", "12.339999999999999858", "43649.5", "20190703",
        "20190703090507", "2019/7/3", "2019/7/3 9:5:7", "1-0", "0aff"};
    QCOMPARE(QByteArray(xml.Text.GetText()), "<n>" + values.join("</n>\n<n>") + "</n>\n");
}

void CXmlWriteBaseTest::WritesNull()
{
    CXmlWriteStringA xml;
    xml.WriteElementNullableInt("n", CXmlWriteBase::NullInt, false);
    xml.WriteElementCurrency("n", CCurrency(CCurrency::Null), false);
    xml.WriteElementOleDate("n", COleDateTime(), false);
    xml.WriteElementDate("n", QDate(), false);
    xml.WriteElementDateTime("n", QDateTime(), false);
    xml.WriteElementYmdHms("n", QDateTime(), false);
    xml.WriteElementText("n", static_cast<const char*>(nullptr), false);
    QCOMPARE(QByteArray(xml.Text.GetText()), QByteArray("<n />").repeated(5) + QByteArray("<n></n>").repeated(2));
}

void CXmlWriteBaseTest::FillsItsTargets()
{
    std::ostringstream stream;
    CXmlWriteStream(stream).WriteElementText("n", u"é", true);
    QCOMPARE(stream.str(), std::string("<n>\xE9</n>\n"));

    CXmlWriteString wide;
    wide.WriteElementText("n", u"é", true);
    QCOMPARE(wide.Text.GetQCString(), QCString(u"<n>é</n>\n"));

    QTemporaryDir folder;
    const QString path = folder.filePath("a.xml");
    CXmlWriteTextFile file;
    QVERIFY(file.File.Open(path, false));
    file.WriteElementText("n", u"é", true);
    QVERIFY(file.File.Close());
    QFile written(path);
    QVERIFY(written.open(QIODevice::ReadOnly));
    QCOMPARE(written.readAll(), QByteArray("<n>\xE9</n>\r\n"));
}

ZN_TEST(CXmlWriteBaseTest)
#include "CXmlWriteBaseTest.moc"
