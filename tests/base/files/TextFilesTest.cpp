#include "base/files/CTextFile.h"
#include "base/files/QcStdioFile.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

class TextFilesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void ReadsLines_data();
    void ReadsLines();
    void ReadsIntoABuffer();
    void WritesLineEnds();
    void ReadsCharacters();
    void CutsAndAppends();
    void ChangesDirection();
    void ReportsAFullDisk();

private:
    void Write(const QByteArray& content);
    QByteArray Read();

    QString m_path;
    std::unique_ptr<QTemporaryDir> m_folder;
};

void TextFilesTest::init()
{
    m_folder = std::make_unique<QTemporaryDir>();
    m_path = m_folder->filePath("text.txt");
}

void TextFilesTest::Write(const QByteArray& content)
{
    QFile file(m_path);
    QVERIFY(file.open(QIODevice::WriteOnly));
    file.write(content);
}

QByteArray TextFilesTest::Read()
{
    QFile file(m_path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

void TextFilesTest::ReadsLines_data()
{
    QTest::addColumn<QByteArray>("content");
    QTest::addColumn<QStringList>("lines");
    QTest::addColumn<QStringList>("stdioLines");
    const QStringList two = {"abc", "de"};
    QTest::newRow("empty") << QByteArray() << QStringList() << QStringList();
    QTest::newRow("LF and CR LF") << QByteArray("abc\nde\r\n") << two << two;
    QTest::newRow("last without end") << QByteArray("abc\r\nde") << two << two;
    QTest::newRow("empty lines") << QByteArray("\n\r\n") << QStringList({"", ""}) << QStringList({"", ""});
    QTest::newRow("CR within") << QByteArray("a\rb\r\r\n") << QStringList("a\rb\r") << QStringList("ab");
    QTest::newRow("Latin-1") << QByteArray("\xE9\x80") << QStringList(QString::fromLatin1("\xE9\x80"))
                             << QStringList(QString::fromLatin1("\xE9\x80"));
    // The long lines put line ends just before and just behind the end of a read buffer.
    const QString big(4095, 'x');
    const QStringList long2 = {big, "y"};
    QTest::newRow("long") << big.toLatin1() + "\r\ny" << long2 << long2;
}

void TextFilesTest::ReadsLines()
{
    QFETCH(QByteArray, content);
    Write(content);
    QString line;
    QStringList lines;

    CTextFile text;
    QVERIFY(text.Open(m_path, true));
    while (text.ReadString(line))
        lines.append(line);
    QTEST(lines, "lines");

    lines.clear();
    QcStdioFile stdioFile(m_path, 0x0020);
    while (stdioFile.ReadString(line))
        lines.append(line);
    QTEST(lines, "stdioLines");
    QCOMPARE(stdioFile.GetPosition(), qint64(content.size()));
}

void TextFilesTest::ReadsIntoABuffer()
{
    Write("abcdef\r\nghi\r\nj");
    QcStdioFile file(m_path, 0);
    ZnChar buffer[4];
    QCOMPARE(file.ReadString(buffer, 3), buffer + 3);
    QCOMPARE(ToQString(buffer), QString("abc"));
    for (const char* expected : {"def", "ghi", "j"}) {
        QCOMPARE(file.ReadStringBuffer(buffer, 4), buffer);
        QCOMPARE(ToQString(buffer), QString(expected));
    }
    QVERIFY(!file.ReadStringBuffer(buffer, 4));
}

void TextFilesTest::WritesLineEnds()
{
    QcStdioFile stdioFile(m_path, 0x5001);
    stdioFile.WriteString(QString("x\ny\rz\r\n€éÿł"));
    QCOMPARE(stdioFile.GetPosition(), qint64(13));
    QVERIFY(stdioFile.Close());
    QCOMPARE(Read(), QByteArray("x\r\ny\r\nz\r\n\x80\xE9\xFF?"));

    CTextFile text;
    QVERIFY(text.Open(m_path, false));
    text.WriteString(u"one\ntwo\r\n\r\u0142");
    QVERIFY(text.Close());
    QCOMPARE(Read(), QByteArray("one\r\ntwo\r\n?"));
}

void TextFilesTest::ReadsCharacters()
{
    Write("a\xC3\xA9\xE2\x82\xAC\xF0\x9F\x98\x80\xC3");
    CTextFile file;
    QVERIFY(file.Open(m_path, true));
    file.SetCharacterMode(CTextFile::CharacterMode::Utf8);
    QString text;
    ZnChar character;
    while (file.ReadChar(character))
        text.append(character);
    QCOMPARE(text, QString("aé€😀") + QChar(0));

    QVERIFY(file.Seek(QcFile::FromStart, 5));
    file.SetCharacterMode(CTextFile::CharacterMode::Windows1252);
    text.clear();
    while (file.ReadChar(character))
        text.append(character);
    QCOMPARE(text, QString("¬ðŸ˜€Ã"));

    QVERIFY(file.Close());
    Write("\x88");
    QVERIFY(file.Open(m_path, true) && file.ReadChar(character));
    QCOMPARE(character, u'^');
}

void TextFilesTest::CutsAndAppends()
{
    Write(QByteArray(100, 'a'));
    CTextFile file;
    QVERIFY(file.Open(m_path, false));
    QVERIFY(file.Seek(QcFile::FromEnd, 0));
    file.WriteString("0123456789");
    QCOMPARE(file.GetPosition(), qint64(110));
    QVERIFY(file.Seek(QcFile::FromStart, 0));
    QVERIFY(file.Close());
    QCOMPARE(Read().size(), 110);

    QVERIFY(file.Open(m_path, false));
    file.WriteString("0123456789");
    QVERIFY(file.Close());
    QCOMPARE(Read().size(), 10);

    QVERIFY(file.Open(m_path, false));
    file.WriteString("unwanted");
    file.Truncate();
    file.WriteString("kept");
    QVERIFY(file.Close());
    QCOMPARE(Read(), QByteArray("kept"));
}

void TextFilesTest::ChangesDirection()
{
    Write("first\nsecond\nthird\n");
    QcStdioFile file(m_path, QcFile::FlagReadWrite);
    QString line;
    QVERIFY(file.ReadString(line));
    char bytes[3];
    QCOMPARE(file.Read(bytes, 3), qint64(3));
    QCOMPARE(QByteArray(bytes, 3), QByteArray("sec"));
    file.WriteString(u"OND");
    QVERIFY(file.ReadString(line));
    QCOMPARE(line, QString());
    QVERIFY(file.Seek(-7, QcFile::FromCurrent));
    QVERIFY(file.ReadString(line));
    QCOMPARE(line, QString("secOND"));
    QVERIFY(file.SeekToBegin());
    QCOMPARE(file.SeekToEnd(), qint64(19));
    file.WriteString(u"more");
    QVERIFY(file.Close());
    QCOMPARE(Read(), QByteArray("first\nsecOND\nthird\nmore"));
}

void TextFilesTest::ReportsAFullDisk()
{
    QcStdioFile file("/dev/full", QcFile::FlagWrite);
    file.WriteString(u"lost");
    QVERIFY(!file.Close());

    QVERIFY(file.Open("/dev/full", QcFile::FlagWrite));
    const QByteArray block(1 << 20, 'x');
    QVERIFY(file.Write(block.constData(), unsigned(block.size())) < block.size());
    QVERIFY(!file.Close());
}

ZN_TEST(TextFilesTest)
#include "TextFilesTest.moc"
