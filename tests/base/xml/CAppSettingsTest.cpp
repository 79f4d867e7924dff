#include "base/xml/CAppSettings.h"
#include "base/xml/CAppSettingsIterator.h"
#include "base/xml/CWatchFile.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>

class CAppSettingsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadsWhatItWrote();
    void WritesChangesAlone();
    void ReplacesTheFileAtOnce();
    void ReadsAroundStrangers();
    void ToldOfChanges();

private:
    void Write(const QByteArray& text);

    QTemporaryDir m_folder;
    QString m_path = m_folder.filePath("settings.xml");
};

void CAppSettingsTest::Write(const QByteArray& text)
{
    QFile file(m_path);
    QVERIFY(file.open(QIODevice::WriteOnly));
    file.write(text);
}

void CAppSettingsTest::ReadsWhatItWrote()
{
    const QString values[] = {"1 2 3", "  two  spaces ", " ", "lines\r\n\tand <tags> & é€" + QString::fromUtf16(u"😀"),
        ""};
    CAppSettings saved;
    for (const QString& value : values)
        saved.SetValue("Grid <1>", "name " + value, value);
    saved.SetValue("Other", "ColumnWidth", "7");
    saved.Save(m_path);

    CAppSettings loaded;
    loaded.Load(m_path);
    QVERIFY(!loaded.AnyModified());
    const CAppSettingsClass* const grid = loaded.GetClass("Grid <1>", false);
    QVERIFY(grid);
    CAppSettingsIterator properties(grid);
    for (const QString& expected : values) {
        QString name, value;
        QVERIFY(properties.NextPair(name, value));
        QCOMPARE(name, "name " + expected);
        QCOMPARE(value, expected);
    }
    QVERIFY(!properties.Next());

    CAppSettingsClass copy = *loaded.GetClass("Other", false);
    copy.CopyName(*grid);
    copy.RemoveAllProperties();
    QCOMPARE(copy.GetName(), QCString("Grid <1>"));
    QVERIFY(copy.GetProperties().empty() && !copy.IsModified());
    QCOMPARE(loaded.GetClass("Other", false)->GetProperty("ColumnWidth"), QCString("7"));
}

void CAppSettingsTest::WritesChangesAlone()
{
    CAppSettings settings;
    settings.SetValue("Grid", "RowHeight", "1");
    settings.Save(m_path);
    Write("changed");
    settings.SetValue("Grid", "RowHeight", "1");
    settings.SaveIfModified();
    QCOMPARE(QFileInfo(m_path).size(), 7);

    settings.SetValue("Grid", "RowHeight", "2");
    settings.Save(m_folder.filePath("missing/settings.xml"));
    QVERIFY(settings.AnyModified());
    settings.SaveIfModified();
    QVERIFY(!settings.AnyModified());
    QVERIFY(QFileInfo(m_path).size() > 7);
}

void CAppSettingsTest::ReplacesTheFileAtOnce()
{
    Write("old");
    QFile old(m_path);
    QVERIFY(old.open(QFile::ReadOnly));
    CAppSettings settings;
    settings.SetValue("Grid", "a", QStringLiteral(u"é€\u0100<\n"));
    settings.Save(m_path);
    QCOMPARE(old.readAll(), QByteArray("old"));

    QFile saved(m_path);
    QVERIFY(saved.open(QFile::ReadOnly));
    QCOMPARE(saved.readAll(),
        QByteArray("<AppSettings>\r\n<Class><Name>Grid</Name>\r\n<Property><Name>a</Name>\r\n"
                   "  <Value>\xE9\x80&#x100;&lt;&#xa;</Value>\r\n</Property>\r\n</Class>\r\n</AppSettings>\r\n"));
    QCOMPARE(QDir(m_folder.path()).entryList(QDir::Files | QDir::Hidden), QStringList("settings.xml"));
}

void CAppSettingsTest::ReadsAroundStrangers()
{
    Write(
        "<AppSettings><Class><Name>A</Name><New><Name>x</Name></New><Empty/>"
        "<Property><Name>a</Name><Value>1</Value></Property><Property><Name>b</Name></Property></Class></AppSettings>");
    CAppSettings settings;
    settings.Load(m_path);
    const CAppSettingsClass* const found = settings.GetClass("A", false);
    QVERIFY(found);
    QCOMPARE(found->GetProperty("a"), QCString("1"));
    QCOMPARE(found->GetProperties().size(), std::size_t(2));
    QCOMPARE(found->GetProperty("b"), QCString(""));
}

void CAppSettingsTest::ToldOfChanges()
{
    Write("one");
    QTimer receiver;
    receiver.setInterval(1000000);
    CWatchFile watcher;
    QVERIFY(watcher.WatchFile(m_path, &receiver, SLOT(start())));
    Write("another");
    QTRY_VERIFY(receiver.isActive());
    QCOMPARE(watcher.GetFile(), m_path);

    watcher.Stop();
    receiver.stop();
    Write("third");
    QTest::qWait(50);
    QVERIFY(!receiver.isActive() && watcher.GetFile().isEmpty());
}

ZN_TEST(CAppSettingsTest)
#include "CAppSettingsTest.moc"
