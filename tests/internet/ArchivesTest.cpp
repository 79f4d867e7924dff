#include "base/files/CFile.h"
#include "internet/CHttp.h"
#include "internet/CHttpExtractedFilesEnum.h"
#include "internet/ScriptedServer.h"
#include "internet/archives/CCabCreate.h"
#include "internet/archives/CCabExtractHttp.h"
#include "internet/archives/CPackedFiles.h"
#include "internet/archives/MemberName.h"
#include "internet/archives/ReceivedArchive.h"
#include "platform/folders/MachineFolders.h"
#include "support/TestMain.h"
#include "support/TimeZone.h"

#include <QDataStream>
#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>

Q_DECLARE_METATYPE(CHttp::SendMode)
Q_DECLARE_METATYPE(CPackedFiles::Status)

// Tests that files go into cabinets and packed containers, and come out in the right folder and nowhere else.
class ArchivesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void PostsAndReceives_data();
    void PostsAndReceives();
    void RefusesNamesThatLeadOut_data();
    void RefusesNamesThatLeadOut();
    void RefusesDamagedContainers_data();
    void RefusesDamagedContainers();
    void NoticesAWrongChecksum();
    void ReportsAMissingSource();
    void KeepsCabinetsThatFail();
    void RefusesAMemberInTheDownloadsPlace();
    void ReadsASetOfCabinets_data();
    void ReadsASetOfCabinets();
    void PacksTwoFilesOfOneName();

private:
    QString FirstFile() const { return m_sources.filePath("één.txt"); }
    QString SecondFile() const { return m_sources.filePath("two.xml"); }

    // The archives keep times in different ways, which all look alike in UTC.
    const TimeZone m_zone{"Europe/Brussels"};
    QTemporaryDir m_root;
    QDir m_sources;
    QByteArray m_large;
};

namespace {

const QDateTime Written(QDate(2020, 2, 29), QTime(12, 34, 56));

void WriteFile(const QString& path, const QByteArray& content)
{
    QFile file(path);
    if (!file.open(QFile::WriteOnly) || file.write(content) != content.size())
        qFatal("Can't write %s", qPrintable(path));
}

QByteArray ReadFile(const QString& path)
{
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray("missing");
}

QStringList FilesIn(const QString& folder)
{
    return QDir(folder).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot, QDir::Name);
}

// Builds one cabinet of a set. Its only file isn't compressed and has its own name as its contents.
QByteArray CabinetOfSet(quint16 index, const QByteArray& member, const QByteArray& next)
{
    const QByteArray nextNames = next.isEmpty() ? QByteArray() : next + '\0' + "disk" + '\0';
    const quint32 files = 36 + quint32(nextNames.size()) + 8;
    const quint32 data = files + 16 + quint32(member.size()) + 1;
    const auto size = quint16(member.size());
    QByteArray bytes;
    QDataStream out(&bytes, QIODevice::WriteOnly);
    out.setByteOrder(QDataStream::LittleEndian);
    out.writeRawData("MSCF", 4);
    out << 0u << data + 8 + size << 0u << files << 0u << quint16(0x0103) << quint16(1) << quint16(1);
    out << quint16(next.isEmpty() ? 0 : 2) << quint16(7) << index;
    out.writeRawData(nextNames.constData(), nextNames.size());
    out << data << quint16(1) << quint16(0);
    out << quint32(size) << 0u << quint16(0) << quint16(0x5021) << quint16(0) << quint16(0);
    out.writeRawData(member.constData(), size + 1);
    out << 0u << size << size;
    out.writeRawData(member.constData(), size);
    return bytes;
}

} // namespace

void ArchivesTest::initTestCase()
{
    // The folder's name isn't ASCII, so the archive libraries reach it through a link.
    m_sources = QDir(m_root.filePath(QString::fromUtf8("klas één")));
    QVERIFY(m_sources.mkpath("."));
    m_large.resize(3000000);
    std::generate(m_large.begin(), m_large.end(),
        [i = 1u]() mutable { return static_cast<char>((i = i * 1664525 + 1013904223) >> 24); });
    WriteFile(FirstFile(), "first");
    WriteFile(SecondFile(), m_large);
    CFileStatus status;
    status.modificationTime = Written;
    QVERIFY(CFile::SetStatusOf(FirstFile(), status));
}

void ArchivesTest::PostsAndReceives_data()
{
    QTest::addColumn<CHttp::SendMode>("mode");
    QTest::newRow("cabinet") << CHttp::SendCabinet;
    QTest::newRow("container") << CHttp::SendPacked;
}

void ArchivesTest::PostsAndReceives()
{
    QFETCH(CHttp::SendMode, mode);
    const QTemporaryDir folder;
    const QString archive = folder.filePath("posted.arc");
    ScriptedServer server({{"HTTP/1.0 401 No\r\n\r\n"}, {"HTTP/1.0 200 OK\r\n\r\n"}});
    CHttp sender;
    sender.SetServer("127.0.0.1");
    sender.SetPort(server.GetPort());
    sender.SetUsername("jan", "secret");
    sender.SetSendMode(mode);
    sender.SetSendFilename(ToZnChars(archive));
    sender.AddFileData("abc", 3, "Data");
    sender.AddFile(ToZnChars(FirstFile()), u"a.txt");
    sender.AddFile(ToZnChars(SecondFile()), u"b.xml");
    QCOMPARE(sender.Open().GetValue(), CHttpResult::Success);
    const QByteArray packed = ReadFile(archive);
    for (const QByteArray& request : server.GetRequests()) {
        QVERIFY(request.contains("filename=\"Data\"\r\n\r\nabc\r\n"));
        QVERIFY(request.contains(
            "filename=\"posted.arc\"\r\nContent-Type: application/octet-stream\r\n\r\n" + packed + "\r\n--"));
    }

    ScriptedServer answer(ScriptedServer::Step{"HTTP/1.0 200 OK\r\n\r\n" + packed});
    CHttp receiver;
    receiver.SetServer("127.0.0.1");
    receiver.SetPort(answer.GetPort());
    receiver.SetReceiveMode(CHttp::ReceiveArchive);
    receiver.SetExtractBaseName("/somewhere/Table.old");
    QCOMPARE(receiver.Open().GetValue(), CHttpResult::Success);
    const QDir target(folder.filePath(QString::fromUtf8("één")));
    QVERIFY(target.mkpath("."));
    QCOMPARE(receiver.QueryToFile(ToZnChars(target.filePath("reply"))).GetValue(), CHttpResult::Success);
    QCOMPARE(FilesIn(target.path()), (QStringList{"Table.txt", "Table.xml"}));
    QCOMPARE(ReadFile(target.filePath("Table.txt")), QByteArray("first"));
    QVERIFY(ReadFile(target.filePath("Table.xml")) == m_large);
    QCOMPARE(QFileInfo(target.filePath("Table.txt")).lastModified(), Written);

    CHttpExtractedFilesEnum names(&receiver);
    const char* name = nullptr;
    QVERIFY(names.Next(name));
    QCOMPARE(name, "a.txt");
    QVERIFY(names.Next(name) && !names.Next(name));
    // The links that led to the folder must be gone again.
    QCOMPARE(FilesIn(CommonFolder() + "/Zenta").filter("ZN_JUNK"), QStringList());
}

void ArchivesTest::RefusesNamesThatLeadOut_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<bool>("isSafe");
    QTest::newRow("plain") << "a.txt" << true;
    QTest::newRow("in a folder") << "sub\\a..b.txt" << true;
    QTest::newRow("above") << "sub\\..\\..\\a" << false;
    QTest::newRow("above, other separator") << "../a" << false;
    QTest::newRow("absolute") << "/tmp/a" << false;
    QTest::newRow("drive") << "c:a" << false;
    QTest::newRow("empty") << "" << false;
    QTest::newRow("a folder") << "sub/" << false;
}

void ArchivesTest::RefusesNamesThatLeadOut()
{
    QFETCH(QString, name);
    QFETCH(bool, isSafe);
    QCOMPARE(IsSafeMemberName(name), isSafe);

    const QTemporaryDir folder;
    const QString archive = folder.filePath("archive");
    CPackedFiles writer;
    writer.AddFile(FirstFile(), "fine.txt");
    writer.AddFile(FirstFile(), name);
    QVERIFY(writer.WriteTo(archive));
    CPackedFiles reader;
    QCOMPARE(reader.ReadDirectory(archive), isSafe);
    QCOMPARE(reader.ExtractTo(folder.path()), isSafe);
    QCOMPARE(QFile::exists(folder.filePath("fine.txt")), isSafe);
    if (isSafe)
        QCOMPARE(ReadFile(folder.filePath(QString(name).replace('\\', '/'))), QByteArray("first"));
}

void ArchivesTest::RefusesDamagedContainers_data()
{
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<CPackedFiles::Status>("status");
    const QByteArray end = QByteArray(8, '\0');
    const QByteArray record = QByteArray("\1\0\0\0", 4) + end + end + QByteArray("\5\0\0\0\0\0\0\0a\0", 10);
    QTest::newRow("whole") << "ZentaRK?" + QByteArray("\7\0\0\0\1\0\0\0", 8) + end + record + "12345"
                           << CPackedFiles::Status::Done;
    QTest::newRow("negative count") << "ZentaRKZ" + QByteArray("\1\0\0\0\1\0\0\x80", 8) + end
                                    << CPackedFiles::Status::Done;
    QTest::newRow("something else") << QByteArray(30, 'x') << CPackedFiles::Status::NoContainer;
    QTest::newRow("header cut") << QByteArray("ZentaRKZ") << CPackedFiles::Status::DirectoryCut;
    QTest::newRow("name too long") << "ZentaRKZ" + QByteArray("\1\0\0\0\1\0\0\0", 8) + end + QByteArray(100, '\xFF')
                                   << CPackedFiles::Status::DirectoryCut;
    QTest::newRow("data cut") << "ZentaRKZ" + QByteArray("\1\0\0\0\1\0\0\0", 8) + end + record + "123"
                              << CPackedFiles::Status::DataCut;
}

void ArchivesTest::RefusesDamagedContainers()
{
    QFETCH(QByteArray, bytes);
    QFETCH(CPackedFiles::Status, status);
    const QTemporaryDir folder;
    WriteFile(folder.filePath("archive"), bytes);
    CPackedFiles container;
    const bool isRead = container.ReadDirectory(folder.filePath("archive")) && container.ExtractTo(folder.path());
    QCOMPARE(isRead, status == CPackedFiles::Status::Done);
    QCOMPARE(container.GetStatus(), status);
}

void ArchivesTest::NoticesAWrongChecksum()
{
    const QTemporaryDir folder;
    const QString archive = folder.filePath("archive");
    CPackedFiles writer;
    writer.AddFile(FirstFile(), "a");
    QVERIFY(writer.WriteTo(archive));
    // The checksum and the length, four bytes each, end a gzip file.
    const QByteArray data = ReadFile(archive).chopped(8);
    for (const QByteArray& end : {QByteArray(8, 'x'), QByteArray()}) {
        WriteFile(archive, data + end);
        CPackedFiles reader;
        QVERIFY(!reader.ReadDirectory(archive) || !reader.ExtractTo(folder.path()));
    }
}

void ArchivesTest::ReportsAMissingSource()
{
    CPackedFiles container;
    container.AddFile(FirstFile(), "a");
    container.AddFile("/does/not/exist", "b");
    QVERIFY(!container.WriteTo(m_root.filePath("archive")));
    QCOMPARE(container.GetStatus(), CPackedFiles::Status::SourceMissing);

    CCabCreate cabinet;
    QCOMPARE(cabinet.AddFile(FirstFile(), "a"), CCabCreate::NotCreated);
    QVERIFY(cabinet.Create(m_root.filePath("archive")));
    QVERIFY(cabinet.AddFile("/does/not/exist", "b") == CCabCreate::Refused || !cabinet.Finish());
}

void ArchivesTest::KeepsCabinetsThatFail()
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("archive.cab");
    CCabCreate cabinet;
    QVERIFY(cabinet.Create(path));
    QCOMPARE(cabinet.AddFile(FirstFile(), "fine.txt"), CCabCreate::Added);
    QCOMPARE(cabinet.AddFile(FirstFile(), "aabb.txt"), CCabCreate::Added);
    QVERIFY(cabinet.Finish());

    const QByteArray whole = ReadFile(path);
    const auto extract = [&path](const QByteArray& bytes) {
        WriteFile(path, bytes);
        CCabExtractHttp extractor;
        extractor.SetDeleteCabinet(true);
        return extractor.Extract(path);
    };
    QCOMPARE(extract(QByteArray(whole).replace("aabb.txt", "..\\b.txt")), CCabExtract::Failed);
    QCOMPARE(extract("no cabinet"), CCabExtract::NoCabinet);
    QCOMPARE(FilesIn(folder.path()), QStringList("archive.cab"));
    // A folder that the cabinet names has to be there already.
    QCOMPARE(extract(QByteArray(whole).replace("aabb.txt", "aa\\b.txt")), CCabExtract::Failed);
    QCOMPARE(FilesIn(folder.path()), (QStringList{"archive.cab", "fine.txt"}));
    QCOMPARE(extract(whole), CCabExtract::Done);
    QCOMPARE(FilesIn(folder.path()), (QStringList{"aabb.txt", "fine.txt"}));
}

void ArchivesTest::RefusesAMemberInTheDownloadsPlace()
{
    const QTemporaryDir folder;
    const QString download = folder.filePath("pack.xml");
    QStringList names;
    WriteFile(download, CabinetOfSet(0, "a.xml", {}));
    QCOMPARE(UnpackReceivedArchive(download, "pack", names).GetValue(), CHttpResult::BadCabinet);
    QCOMPARE(ReadFile(download), CabinetOfSet(0, "a.xml", {}));

    CPackedFiles container;
    container.AddFile(FirstFile(), "./pack.xml");
    QVERIFY(container.WriteTo(download));
    const QByteArray packed = ReadFile(download);
    QCOMPARE(UnpackReceivedArchive(download, {}, names).GetValue(), CHttpResult::BadCabinet);
    QCOMPARE(ReadFile(download), packed);
}

void ArchivesTest::ReadsASetOfCabinets_data()
{
    QTest::addColumn<QByteArray>("next");
    QTest::addColumn<QStringList>("extracted");
    QTest::newRow("beside the first") << QByteArray("two.cab") << QStringList{"a.txt", "b.txt"};
    QTest::newRow("missing") << QByteArray("three.cab") << QStringList();
    QTest::newRow("with a folder") << QByteArray("./two.cab") << QStringList();
    QTest::newRow("itself") << QByteArray("one.cab") << QStringList();
}

void ArchivesTest::ReadsASetOfCabinets()
{
    QFETCH(QByteArray, next);
    QFETCH(QStringList, extracted);
    const QTemporaryDir folder;
    WriteFile(folder.filePath("one.cab"), CabinetOfSet(0, "a.txt", next));
    WriteFile(folder.filePath("two.cab"), CabinetOfSet(1, "b.txt", {}));
    CCabExtract extractor;
    QCOMPARE(extractor.Extract(folder.filePath("one.cab")) == CCabExtract::Done, !extracted.isEmpty());
    QCOMPARE(extractor.GetExtractedFiles(), extracted);
    for (const QString& name : extracted)
        QCOMPARE(ReadFile(folder.filePath(name)), name.toLatin1());
}

void ArchivesTest::PacksTwoFilesOfOneName()
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("archive.cab");
    CCabCreate cabinet;
    QVERIFY(cabinet.Create(path));
    QCOMPARE(cabinet.AddFile(SecondFile(), "same.txt"), CCabCreate::Added);
    QCOMPARE(cabinet.AddFile(FirstFile(), "same.txt"), CCabCreate::Added);
    QVERIFY(cabinet.Finish());
    CCabExtract extractor;
    QCOMPARE(extractor.Extract(path), CCabExtract::Done);
    QCOMPARE(extractor.GetExtractedFiles(), (QStringList{"same.txt", "same.txt"}));
    QCOMPARE(ReadFile(folder.filePath("same.txt")), QByteArray("first"));
}

ZN_TEST(ArchivesTest)
#include "ArchivesTest.moc"
