#include "Scenes.h"
#include "app/ui/CMainWindow.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QDir>
#include <QDirIterator>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QTest>
#include <QUrl>

class ScreensTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { m_planner->FailAtWarnings(); }
    void cleanupTestCase() { m_planner.reset(); }

    // Every screen opens, and changes look, language and size while it is open.
    void Scenes_data()
    {
        QTest::addColumn<int>("index");
        int index = 0;
        for (const Scene& scene : AllScenes())
            QTest::newRow(scene.name) << index++;
    }
    void Scenes()
    {
        QFETCH(int, index);
        const Scene& scene = AllScenes().at(index);
        QVERIFY(StartFor(scene));
        QVERIFY(scene.Play(*m_planner));
        if (m_planner->Run("customDialog.inUse").toBool())
            QVERIFY2(DoPartsFit(), "the buttons lie over a part of the dialog");
        Change("S_BLACK", 1.5, "fr", {400, 700});
        m_planner->Run(
            "customDialog.clear(); messages.clear(); closeWorkingMessage(); appData.copyInfo = null; showOwnZadeve()");
        Change("S_WHITE", 1, "nl", m_planner->size);
    }

    // Every QML file compiles, also those that no scene opens.
    void AllFilesLoad()
    {
        QVERIFY(StartFor(AllScenes().back()));
        QDirIterator files(":/QML", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            // The browser engine has a test program of its own.
            if (files.next().endsWith("/WebViewLogin.qml"))
                continue;
            const QQmlComponent component(qmlEngine(m_planner->Window()), QUrl("qrc" + files.filePath()));
            QVERIFY2(component.isReady(), qPrintable(component.errorString()));
        }
    }

    void TheWindowHasAnIcon()
    {
        QVERIFY(StartFor(AllScenes().back()));
        QVERIFY(!m_planner->Window()->icon().pixmap(32).isNull());
    }

    void ACourseWithoutSubjectGoesByItsClasses()
    {
        m_planner.reset();
        m_planner = std::make_unique<RunningPlanner>();
        QVERIFY(m_planner->school.Command("fail 500@13"));
        // The lesson can be one of a school year that is only read now. That fails too, and is told some seconds later.
        m_planner->Confirming([this] {
            QVERIFY(m_planner->Start() && m_planner->ShowLesson());
            QVERIFY(m_planner->Run("lesson.course.subject === null").toBool());
            m_planner->Run("appData.courseViewConfiguration.activeCourseID = lesson.course.id");
            m_planner->Click("Cursus");
            const QString classes = m_planner->Run("lesson.course.classNames").toString();
            QTRY_VERIFY(m_planner->Texts().contains(classes));
        });
    }

private:
    // Scenes of one account share a planner.
    bool StartFor(const Scene& scene)
    {
        if (m_planner && m_start == scene.start)
            return true;
        m_start = scene.start;
        m_planner.reset();
        m_planner = std::make_unique<RunningPlanner>();
        return scene.StartPlanner(*m_planner);
    }
    // Looks at the dialog in large type and a low window.
    bool DoPartsFit()
    {
        m_planner->Run("globalProperty.scaleFactor = 2; width = 1024; height = 600");
        m_planner->Settle();
        return m_planner
            ->Run("Array.from(customDialog.content.body)"
                  ".every(part => !(part.y + part.height > part.parent.height + 1))")
            .toBool();
    }
    void Change(const char* style, double scale, const char* language, const QSize& size)
    {
        m_planner->Run(
            QString("globalProperty.style = CProperty.%1; globalProperty.scaleFactor = %2").arg(style).arg(scale));
        m_planner->Hub().SetLanguage(QString(":/Translate/Zadeve_%1.qm").arg(language));
        m_planner->Window()->resize(size);
        m_planner->Settle();
    }

    std::unique_ptr<RunningPlanner> m_planner;
    Scene::Start m_start = Scene::Start::Window;
};

ZN_TEST(ScreensTest)
#include "ScreensTest.moc"
