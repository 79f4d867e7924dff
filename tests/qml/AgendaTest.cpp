#include "ScreenWindow.h"
#include "support/TestMain.h"

#include <QtTest>

// What a teacher does most, with the keyboard and the mouse, on Monday 12 January 2026.
class AgendaTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void addsHomework()
    {
        ScreenWindow screen;
        CHour* hour = OpenMonday(screen, 1);
        screen.Run("agenda.day.hourAt(1).forceActiveFocus()");
        Press(screen, {Qt::Key_Return});
        QTRY_VERIFY(screen.Run("customDialog.shows('HourEditorDialog.qml')").toBool());
        screen.Run("customDialog.content.addInfo()");
        // The first category has the focus.
        Press(screen, {Qt::Key_Return});
        QCOMPARE(hour->infos.size(), 1);
        Press(screen, {Qt::Key_P, Qt::Key_1, Qt::Key_2});
        QVERIFY2(hour->infos.first()->editing, "a half-typed text is not to be saved");
        QCOMPARE(hour->infos.first()->text, QString("p12"));
        Press(screen, {Qt::Key_Escape});
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
        QVERIFY(!hour->infos.first()->editing);
    }

    void deletesOnlyWhenSure()
    {
        ScreenWindow screen;
        CInfo* info = OpenMonday(screen, 0)->infos.first();
        const QString ask = "customDialog.show({source: 'HourEditorDialog.qml', hour: agenda.day.hourAt(0).hour});"
                            "customDialog.content.editor.editorAt(0).askDelete()";
        screen.Run(ask);
        Press(screen, {Qt::Key_Escape});
        QVERIFY(!info->deleted);
        screen.Run("customDialog.content.editor.editorAt(0).askDelete()");
        Press(screen, {Qt::Key_Return});
        QVERIFY(info->deleted);
    }

    // While an info is being copied, hours are chosen instead of opened.
    void choosesHoursToCopyTo()
    {
        ScreenWindow screen;
        OpenMonday(screen, 0);
        screen.Run("appData.copyInfo = agenda.day.hourAt(0).hour.infos[0]");
        screen.Settle();
        const QPoint hour = screen.Run("{ const p = agenda.day.hourAt(3).mapToItem(null, 200, 10); Qt.point(p.x, p.y) }").toPointF().toPoint();
        QTest::mouseClick(screen.Window(), Qt::LeftButton, {}, hour);
        QTest::mouseClick(screen.Window(), Qt::LeftButton, {}, hour);
        QVERIFY(!screen.Run("customDialog.inUse").toBool());
        QCOMPARE(screen.hub.calls, QStringList({"addCopyTarget", "removeCopyTarget"}));
    }

    void arrowsOfTheUserSlider_data()
    {
        QTest::addColumn<int>("login");
        QTest::addColumn<int>("ownStudents");
        QTest::addColumn<bool>("ofStudent");
        QTest::addColumn<bool>("arrows");
        QTest::newRow("teacher, own agenda") << 285 << 0 << false << true;
        QTest::newRow("teacher, a student's") << 285 << 0 << true << true;
        QTest::newRow("parent of two") << 262 << 2 << true << true;
        QTest::newRow("parent of one") << 262 << 1 << true << false;
    }
    void arrowsOfTheUserSlider()
    {
        QFETCH(int, login);
        QFETCH(int, ownStudents);
        QFETCH(bool, ofStudent);
        QFETCH(bool, arrows);
        ScreenWindow screen;
        screen.hub.login.type = screen.hub.showed.type = login;
        screen.hub.ownStudents = screen.hub.classes.first()->students.mid(0, ownStudents);
        if (ofStudent)
            screen.hub.ShowStudent(screen.hub.classes.first()->students.first());
        screen.hub.SetReady(true);
        QCOMPARE(screen.Run("agenda.day.slider.arrowsVisible").toBool(), arrows);
    }

    void scaleFactorKeepsTheSettingsInReach_data()
    {
        QTest::addColumn<QString>("typed");
        QTest::addColumn<double>("scale");
        QTest::newRow("too small") << "5" << 1.0;
        QTest::newRow("too large") << "2000" << 1.0;
        QTest::newRow("no number") << "x" << 1.0;
        QTest::newRow("larger") << "150" << 1.5;
    }
    void scaleFactorKeepsTheSettingsInReach()
    {
        QFETCH(QString, typed);
        QFETCH(double, scale);
        ScreenWindow screen;
        screen.Run("mainWindowData.configuration.Trigger()");
        QTRY_VERIFY(screen.Run("customDialog.inUse").toBool());
        screen.Run("customDialog.content.settings.scaleField.edit('" + typed + "')");
        QCOMPARE(screen.hub.properties.scale, scale);
    }

private:
    // The hour of that row in the day view.
    static CHour* OpenMonday(ScreenWindow& screen, int row)
    {
        screen.Play("mainWindowData.day.checked = true; calendar.setDate(new Date(2026, 0, 12))");
        return static_cast<CHour*>(screen.hub.GetDay({2026, 1, 12})->hours.objects.at(row));
    }
    static void Press(ScreenWindow& screen, const QList<Qt::Key>& keys)
    {
        for (Qt::Key key : keys)
            QTest::keyClick(screen.Window(), key);
    }
};

ZN_TEST(AgendaTest)
#include "AgendaTest.moc"
