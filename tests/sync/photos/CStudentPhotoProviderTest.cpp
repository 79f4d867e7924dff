#include "support/TestMain.h"
#include "sync/photos/CStudentPhotoProvider.h"
#include "sync/support/SignedInPlanner.h"

class CStudentPhotoProviderTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { QVERIFY(m_school.Start()); }
    void FetchesAPhotoOnceADay();
    void AsksOnceForAMissingPhoto();
    void ShowsNoPhotoThatFillsTheMemory();
    void AsksWithTheLoginWhoseFolderItFills();

private:
    SampleSchool m_school;
};

void CStudentPhotoProviderTest::FetchesAPhotoOnceADay()
{
    SignedInPlanner planner;
    SchoolLog log(m_school);
    CStudentPhotoProvider photos(planner.host);
    QSize size;
    const QImage photo = photos.requestImage("11", &size, {});
    QVERIFY(!photo.isNull());
    QCOMPARE(photo.size(), size);
    QCOMPARE(photos.requestImage("11", &size, {100, 150}).size(), QSize(100, 150));
    QCOMPARE(size, photo.size());
    QCOMPARE(log.Take().size(), 1);

    QFile file(planner.host.GetUserDataPath(planner.host.identity.login) + "/StudentPhoto/11");
    const auto makeOlder = [&](int hours) {
        return file.open(QFile::ReadWrite)
               && file.setFileTime(QDateTime::currentDateTime().addSecs(-3600 * hours), QFile::FileModificationTime);
    };
    QVERIFY(makeOlder(23));
    file.close();
    photos.requestImage("11", &size, {});
    QCOMPARE(log.Take().size(), 0);
    QVERIFY(makeOlder(25));
    file.close();
    // When the download fails, the old photo is better than none.
    QVERIFY(m_school.Command("fail 500@photo:1"));
    QVERIFY(!photos.requestImage("11", &size, {}).isNull());
    QVERIFY(!photos.requestImage("11", &size, {}).isNull());
    QVERIFY(!photos.requestImage("11", &size, {}).isNull());
    QCOMPARE(log.Take().size(), 2);
}

void CStudentPhotoProviderTest::AsksOnceForAMissingPhoto()
{
    SignedInPlanner planner;
    SchoolLog log(m_school);
    CStudentPhotoProvider photos(planner.host);
    QVERIFY(photos.requestImage("12a", nullptr, {}).isNull());
    QVERIFY(photos.requestImage("10", nullptr, {50, 50}).isNull());
    QVERIFY(photos.requestImage("10", nullptr, {50, 50}).isNull());
    QCOMPARE(log.Take().size(), 1);
}

void CStudentPhotoProviderTest::ShowsNoPhotoThatFillsTheMemory()
{
    SignedInPlanner planner;
    CStudentPhotoProvider photos(planner.host);
    QVERIFY(!photos.requestImage("11", nullptr, {}).isNull());
    QImage huge(10000, 5001, QImage::Format_Mono);
    huge.fill(0);
    QVERIFY(huge.save(planner.host.GetUserDataPath(planner.host.identity.login) + "/StudentPhoto/11", "PNG"));
    QVERIFY(photos.requestImage("11", nullptr, {}).isNull());
}

void CStudentPhotoProviderTest::AsksWithTheLoginWhoseFolderItFills()
{
    struct SwitchingHost : FakeSyncHost
    {
        CSyncIdentity GetIdentity() const override
        {
            return std::exchange(isSwitched, true) ? CSyncIdentity() : identity;
        }

        mutable bool isSwitched = false;
    } host;
    host.identity = SignedInPlanner().host.identity;
    QVERIFY(!CStudentPhotoProvider(host).requestImage("11", nullptr, {}).isNull());
}

ZN_TEST(CStudentPhotoProviderTest)
#include "CStudentPhotoProviderTest.moc"
