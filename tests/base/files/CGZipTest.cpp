#include "base/files/CGZip.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

namespace {

bool WriteFile(const QString& path, const QByteArray& content)
{
    QFile file(path);
    return file.open(QIODevice::WriteOnly) && file.write(content) == content.size();
}

QByteArray ReadFile(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

QByteArray Changed(QByteArray bytes, int index)
{
    bytes[index < 0 ? bytes.size() + index : index] = '\x55';
    return bytes;
}

} // namespace

class CGZipTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void Reads_data();
    void Reads();
    void NamesFiles();
    void WritesInPieces();
    void Buffers();

private:
    QTemporaryDir m_folder;
    QByteArray m_plain;
    QByteArray m_zipped;
};

void CGZipTest::initTestCase()
{
    for (int i = 0; i < 20000; ++i)
        m_plain += QByteArray::number(i) + ' ';
    QVERIFY(WriteFile(m_folder.filePath("plain"), m_plain));
    QVERIFY(CGZip().GzipFile(m_folder.filePath("plain")));
    m_zipped = ReadFile(m_folder.filePath("plain.gz"));
    QVERIFY(m_zipped.size() < m_plain.size() / 2);
}

void CGZipTest::Reads_data()
{
    QTest::addColumn<QByteArray>("input");
    QTest::addColumn<QByteArray>("expected");
    const QByteArray none;
    // This header has an extra field, a file name and a comment, which the reader must skip.
    const QByteArray header = QByteArray::fromHex("1f8b081c000000000003") + QByteArray("\2\0xyname\0note\0", 14);
    QTest::newRow("whole") << m_zipped << m_plain;
    QTest::newRow("long header") << header + m_zipped.mid(10) << m_plain;
    QTest::newRow("two members") << m_zipped + m_zipped << m_plain + m_plain;
    QTest::newRow("rubbish behind") << m_zipped + QByteArray(3, 0) << m_plain;
    QTest::newRow("not gzip") << QByteArray("text") << QByteArray("text");
    QTest::newRow("wrong check sum") << Changed(m_zipped, -6) << none;
    QTest::newRow("wrong data") << Changed(m_zipped, m_zipped.size() / 2) << none;
    QTest::newRow("wrong method") << Changed(m_zipped, 2) << none;
    QTest::newRow("cut in the data") << m_zipped.left(m_zipped.size() / 2) << none;
    QTest::newRow("cut in the trailer") << m_zipped.chopped(2) << none;
    QTest::newRow("cut in the header") << m_zipped.left(5) << none;

    // Files are read and unpacked in blocks of this size.
    const int block = 32 * 1024;
    const QByteArray storedBlock = QByteArray::fromHex("1f8b0800000000000003"
                                                       "01ffff0000");
    QTest::newRow("cut as a block of output is full") << storedBlock + QByteArray(block, 'a') << none;
    // The file name in the header gives the first member the wanted size.
    const auto padded = [&](int size) {
        return QByteArray::fromHex("1f8b0808000000000003") + QByteArray(size - m_zipped.size() - 1, 'n') + '\0'
               + m_zipped.mid(10);
    };
    QTest::newRow("a member ends with a block") << padded(2 * block) + m_zipped << m_plain + m_plain;
    QTest::newRow("a member ends before the last byte of a block")
        << padded(2 * block - 1) + m_zipped << m_plain + m_plain;
}

// Each input must read the same from memory and from a file.
void CGZipTest::Reads()
{
    QFETCH(QByteArray, input);
    QFETCH(QByteArray, expected);
    CGZip zip;
    CByteBuffer output;
    QVERIFY(zip.OpenBuffer(input.constData(), input.size()));
    QCOMPARE(zip.ReadAll(output), !expected.isEmpty());
    QCOMPARE(output, expected);
    QCOMPARE(zip.Close(), !expected.isEmpty());

    const QString source = m_folder.filePath("source");
    const QString target = m_folder.filePath("target");
    QVERIFY(WriteFile(source, input) && WriteFile(target, "old"));
    QCOMPARE(zip.GunzipFileTo(source, target), !expected.isEmpty());
    QCOMPARE(ReadFile(target), expected.isEmpty() ? QByteArray("old") : expected);
    QVERIFY(!zip.IsOpen());
}

void CGZipTest::NamesFiles()
{
    CGZip zip;
    const QString path = m_folder.filePath("upper.GZ");
    QVERIFY(WriteFile(path, m_zipped));
    QVERIFY(zip.GunzipFile(path));
    QCOMPARE(ReadFile(m_folder.filePath("upper")), m_plain);
    QVERIFY(!zip.GunzipFile(m_folder.filePath("plain")));
    QVERIFY(!zip.GzipFile(m_folder.filePath("missing")));
    QVERIFY(!QFile::exists(m_folder.filePath("missing.gz")));
    QCOMPARE(CGZip::IsGzipFile(path), 1);
    QCOMPARE(CGZip::IsGzipFile(m_folder.filePath("upper")), 2);
    QCOMPARE(CGZip::IsGzipFile(m_folder.filePath("missing")), 0);
}

void CGZipTest::WritesInPieces()
{
    const QString path = m_folder.filePath("pieces");
    CGZip zip;
    QVERIFY(!zip.Write("a", 1));
    zip.SetParameters(9);
    QVERIFY(zip.Open(path, CZipper::Mode::Writing));
    QVERIFY(!zip.Open(path, CZipper::Mode::Reading));
    QVERIFY(zip.Write("ab", 2) && zip.Write("", 0) && zip.WriteText(u"c") && zip.Flush(2));
    QVERIFY(zip.Close());
    QVERIFY(zip.Open(path, CZipper::Mode::Reading));
    char bytes[8];
    QCOMPARE(zip.Read(bytes, 3), 3);
    QCOMPARE(zip.Read(bytes, 8), 1);
    QCOMPARE(zip.Read(bytes, 8), 0);
    QVERIFY(zip.IsEof());
    QVERIFY(zip.Close());
    QVERIFY(!zip.Close());

    CByteBuffer output;
    QVERIFY(zip.OpenBuffer("", 0));
    QVERIFY(!zip.ReadAll(output));
}

void CGZipTest::Buffers()
{
    CByteBuffer packed;
    QVERIFY(CGZip().CompressBuffer(m_plain.constData(), m_plain.size(), packed));
    CByteBuffer output;
    QVERIFY(!CGZip::UncompressBuffer(packed.constData(), packed.size(), output));
    output.reserve(m_plain.size());
    QVERIFY(CGZip::UncompressBuffer(packed.constData(), packed.size(), output));
    QCOMPARE(output, m_plain);
}

ZN_TEST(CGZipTest)
#include "CGZipTest.moc"
