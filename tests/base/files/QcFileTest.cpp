#include "base/files/CFile.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <fcntl.h>

class QcFileTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void Opens_data();
    void Opens();
    void NullDevice();
    void Seeks();
    void TellsAndSetsTimes();
    void LocksRanges();
    void Messages_data();
    void Messages();

private:
    QString m_path;
    std::unique_ptr<QTemporaryDir> m_folder;
};

void QcFileTest::init()
{
    m_folder = std::make_unique<QTemporaryDir>();
    m_path = m_folder->filePath("file.tar.gz");
    CFile file;
    QVERIFY(file.Open(m_path, QcFile::FlagCreate | QcFile::FlagWrite));
    QCOMPARE(file.Write("0123456789", 10), qint64(10));
    QVERIFY(file.Close());
}

void QcFileTest::Opens_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<unsigned>("flags");
    QTest::addColumn<int>("cause");
    QTest::addColumn<int>("size");
    QTest::newRow("read") << "file.tar.gz" << 0x0020u << 0 << 10;
    QTest::newRow("empty it") << "file.tar.gz" << 0x1001u << 0 << 0;
    QTest::newRow("keep it") << "file.tar.gz" << 0x7001u << 0 << 10;
    QTest::newRow("missing") << "no file" << 0u << int(QcFileException::FileNotFound) << 0;
    QTest::newRow("create") << "new" << 0x5001u << 0 << 0;
    QTest::newRow("a folder") << "" << 0x1001u << int(QcFileException::AccessDenied) << 0;
}

void QcFileTest::Opens()
{
    QFETCH(QString, name);
    QFETCH(unsigned, flags);
    QFETCH(int, cause);
    // Windows separators lead to the same file.
    const QString path = QString(m_folder->path()).replace('/', '\\') + '\\' + name;
    CFile file;
    CFileException error;
    QCOMPARE(file.Open(path, flags, &error), cause == 0);
    QCOMPARE(error.GetCause(), cause);
    QCOMPARE(error.GetFileName(), QCString(cause ? path : QString()));
    if (cause == 0)
        QTEST(int(file.GetLength()), "size");
}

void QcFileTest::NullDevice()
{
    CFile file;
    QVERIFY(file.Open(u"nul", QcFile::FlagCreate | QcFile::FlagWrite));
    QCOMPARE(file.Write("lost", 4), qint64(4));
    char byte;
    QCOMPARE(file.Read(&byte, 1), qint64(0));
    QVERIFY(!QFile::exists("nul"));
}

void QcFileTest::Seeks()
{
    CFile file;
    QVERIFY(file.Open(m_path, QcFile::FlagRead));
    QCOMPARE(file.GetFileName(), QCString("file.tar.gz"));
    QCOMPARE(file.GetFileTitle(), QCString("file.tar"));
    QCOMPARE(file.Seek(-3, QcFile::FromEnd), qint64(7));
    QCOMPARE(file.Seek(1, QcFile::FromCurrent), qint64(8));
    char bytes[4] = {};
    QCOMPARE(file.Read(bytes, 4), qint64(2));
    QCOMPARE(bytes, "89");
    QCOMPARE(file.Seek(-1, QcFile::FromStart), qint64(0));
}

void QcFileTest::TellsAndSetsTimes()
{
    CFileStatus status;
    QVERIFY(!QcFile::GetStatusOf(m_folder->filePath("missing"), status));
    QVERIFY(status.fullName.isEmpty());
    QVERIFY(QcFile::GetStatusOf(m_folder->path(), status));
    QVERIFY(status.attributes & CFileStatus::Directory);

    CFileStatus wanted;
    wanted.modificationTime = COleDateTime(2020, 2, 29, 12, 30, 15);
    QVERIFY(QcFile::GetStatusOf(m_path, status = CFileStatus()));
    const COleDateTime access = status.accessTime;
    QVERIFY(QcFile::SetStatusOf(m_path, wanted));
    QVERIFY(QcFile::GetStatusOf(m_path, status = CFileStatus()));
    QCOMPARE(status.modificationTime, wanted.modificationTime);
    QCOMPARE(status.accessTime, access);
    QCOMPARE(status.size, qint64(10));

    CFile file;
    file.SetFilePath(m_path);
    std::uint64_t lastWrite = 0;
    QVERIFY(file.GetFileTimes(nullptr, nullptr, &lastWrite));
    lastWrite += 10000000;
    QVERIFY(file.SetFileTimes(nullptr, nullptr, &lastWrite));
    QCOMPARE(QcFile::GetLastModifiedOf(m_path).time(), QTime(12, 30, 16));
    file.SetFilePath(m_folder->filePath("missing"));
    QVERIFY(!file.SetFileTimes(nullptr, nullptr, &lastWrite));
}

void QcFileTest::LocksRanges()
{
    CFile file;
    std::unique_ptr<ZentaException::CNotSupportedException> refusal;
    try {
        file.LockRange(0, 1);
    } catch (ZentaException::CNotSupportedException* caught) {
        refusal.reset(caught);
    }
    QVERIFY(refusal);
    QVERIFY(file.Open(m_path, QcFile::FlagRead));
    file.LockRange(2, 3);

    // True when another open of the file could lock that byte for writing now.
    const auto isFree = [this](int offset) {
        QFile other(m_path);
        struct flock range = {};
        range.l_type = F_WRLCK;
        range.l_start = offset;
        range.l_len = 1;
        return other.open(QIODevice::ReadWrite) && fcntl(other.handle(), F_OFD_SETLK, &range) == 0;
    };
    QVERIFY(isFree(1) && !isFree(2) && !isFree(4) && isFree(5));
    QVERIFY(file.UnlockRange(2, 3));
    QVERIFY(isFree(2));

    CFileLock first;
    CFileLock second;
    QVERIFY(first.SetPath(m_path) && second.SetPath(m_path));
    QVERIFY(!first.Lock(CFileLock::NotOpenable, 0, 1));
    QVERIFY(first.Lock(CFileLock::Exclusive, 0, 1));
    QVERIFY(!second.Lock(CFileLock::ShareRead, 0, 1));
    first.Close();
    QVERIFY(second.Lock(CFileLock::ShareRead, 0, 1));
}

void QcFileTest::Messages_data()
{
    QTest::addColumn<int>("cause");
    QTest::addColumn<int>("osError");
    QTest::addColumn<QString>("text");
    QTest::newRow("missing") << 2 << -1 << "File 'x.txt' not found";
    QTest::newRow("bad path") << 3 << -1 << "Bad path to'x.txt' ";
    QTest::newRow("folder full") << 8 << -1 << "Directory is full when writing to  'x.txt'";
    QTest::newRow("end") << 14 << -1 << "End of file reached for 'x.txt' ";
    QTest::newRow("system's") << 1 << 5 << "Access denied to 'x.txt'";
    QTest::newRow("handle") << 1 << 6 << "Internal file handle to 'x.txt' is invalid";
    QTest::newRow("other") << 1 << 8 << "File Exception file error 1 (os-error 8): 'x.txt' not found.";
}

void QcFileTest::Messages()
{
    QFETCH(int, cause);
    QFETCH(int, osError);
    QTEST(QString(CFileException(cause, osError, "x.txt").GetErrorText()), "text");
}

ZN_TEST(QcFileTest)
#include "QcFileTest.moc"
