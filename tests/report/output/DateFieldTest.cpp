#include "report/output/desktop/PrintLook.h"
#include "support/TestMain.h"

#include <QAbstractButton>
#include <QCalendarWidget>
#include <QDateEdit>
#include <QDialog>
#include <QLineEdit>
#include <QSpinBox>
#include <QTest>
#include <QVBoxLayout>

namespace {

struct Dialog : QDialog
{
    Dialog()
    {
        auto* layout = new QVBoxLayout(this);
        for (QDateEdit* field : {&from, &to}) {
            SetUpDateField(*field);
            layout->addWidget(field);
        }
        ApplyPrintLook(*this);
        show();
    }

    QDateEdit from;
    QDateEdit to;
};

void SendKeys(QDateEdit& field, const QString& typed)
{
    QTest::keyClicks(&field, typed);
}

// Types as some keyboards on the screen do.
void SendTexts(QDateEdit& field, const QString& typed)
{
    for (const QChar character : typed) {
        QInputMethodEvent event;
        if (character == '\b')
            event.setCommitString({}, -1, 1);
        else
            event.setCommitString(character);
        QCoreApplication::sendEvent(&field, &event);
    }
}

} // namespace

class DateFieldTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadsADateAsItIsTyped_data()
    {
        QTest::addColumn<QDate>("shown");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QDate>("read");
        const QDate inFebruary(2026, 2, 27), inApril(2027, 4, 15), inDecember(2026, 12, 31);
        QTest::newRow("two digits") << inDecember << "05/02/2027" << QDate(2027, 2, 5);
        QTest::newRow("one digit that fills its part") << inDecember << "5/2/2027" << QDate(2027, 2, 5);
        QTest::newRow("one digit that doesn't") << inDecember << "1/1/2027" << QDate(2027, 1, 1);
        QTest::newRow("no separators") << inDecember << "15022027" << QDate(2027, 2, 15);
        QTest::newRow("hyphens") << inDecember << "1-2-2027" << QDate(2027, 2, 1);
        QTest::newRow("a day that the shown month hasn't") << inApril << "31/12/2026" << QDate(2026, 12, 31);
        QTest::newRow("the same in February") << inFebruary << "31/12/2026" << QDate(2026, 12, 31);
        QTest::newRow("a day that the shown year hasn't") << inFebruary << "29/2/2028" << QDate(2028, 2, 29);
        QTest::newRow("a short year") << inDecember << "5/2/27" << QDate(2027, 2, 5);
        QTest::newRow("only the day") << inDecember << "7" << QDate(2026, 12, 7);
        QTest::newRow("after deleting") << inDecember << "\b5/2/2027" << QDate(2027, 2, 5);
        QTest::newRow("corrected") << inDecember << "5/2/2026\b7" << QDate(2027, 2, 5);
        QTest::newRow("no such month") << inDecember << "5/13/2027" << QDate(2027, 1, 5);
    }
    void ReadsADateAsItIsTyped()
    {
        QFETCH(QDate, shown);
        QFETCH(QString, typed);
        Dialog dialog;
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        auto* const text = dialog.from.findChild<QLineEdit*>();
        for (const auto type : {SendKeys, SendTexts}) {
            for (const QKeySequence::StandardKey before :
                {QKeySequence::UnknownKey, QKeySequence::SelectAll, QKeySequence::MoveToStartOfLine}) {
                dialog.from.setDate(shown);
                QTest::mouseClick(text, Qt::LeftButton, {}, {8, text->height() / 2});
                dialog.from.setFocus();
                if (before != QKeySequence::UnknownKey)
                    QTest::keySequence(&dialog.from, before);
                type(dialog.from, typed);
                QTest::keyClick(&dialog.from, Qt::Key_Tab);
                QTEST(dialog.from.date(), "read");
            }
        }
    }

    void AWholeDateCountsWhereverTheFieldWasClicked_data()
    {
        // As many characters lie before the click.
        constexpr int Month = 4, Year = 8, Behind = 15;
        QTest::addColumn<int>("clicked");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QDate>("read");
        const QDate date(2027, 2, 15);
        for (const int clicked : {Month, Year, Behind}) {
            for (const char* typed :
                {"15/2/2027", "15/02/27", "15022027", "150227", "\b15/2/2027", "9/9/202615/2/2027", "15/2/20277"})
                QTest::addRow("%s at %d", typed, clicked) << clicked << typed << date;
            QTest::addRow("3/4/2027 at %d", clicked) << clicked << "3/4/2027" << QDate(2027, 4, 3);
            QTest::addRow("31122027 at %d", clicked) << clicked << "31122027" << QDate(2027, 12, 31);
        }
        QTest::newRow("only the month") << Month << "8" << QDate(2026, 8, 28);
        QTest::newRow("month and year") << Month << "8/2027" << QDate(2027, 8, 28);
        QTest::newRow("month and short year") << Month << "12/27" << QDate(2027, 12, 28);
        QTest::newRow("only the year") << Year << "2027/" << QDate(2027, 12, 28);
        QTest::newRow("a digit too many") << Year << "20277" << QDate(2027, 12, 28);
        QTest::newRow("a digit too few") << Year << "202" << QDate(2026, 12, 28);
    }
    void AWholeDateCountsWhereverTheFieldWasClicked()
    {
        QFETCH(int, clicked);
        QFETCH(QString, typed);
        Dialog dialog;
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        dialog.from.setDate({2026, 12, 28});
        auto* const text = dialog.from.findChild<QLineEdit*>();
        const int x = text->fontMetrics().horizontalAdvance(text->text().leftJustified(clicked, '0', true)) + 4;
        QTest::mouseClick(text, Qt::LeftButton, {}, {x, text->height() / 2});
        dialog.from.setFocus();
        QTest::keyClicks(&dialog.from, typed);
        QTest::keyClick(&dialog.from, Qt::Key_Tab);
        QTEST(dialog.from.date(), "read");
    }

    void TheYearOfTheCalendarStaysVisibleWhenItIsClicked()
    {
        Dialog dialog;
        auto* const calendar = dialog.from.calendarWidget();
        calendar->show();
        calendar->findChild<QAbstractButton*>("qt_calendar_yearbutton")->click();
        const QImage year =
            calendar->findChild<QSpinBox*>("qt_calendar_yearedit")->findChild<QLineEdit*>()->grab().toImage();
        int ink = 0;
        for (int x = 0; x < year.width(); ++x)
            ink += qGray(year.pixel(x, year.height() / 2)) < 128;
        QVERIFY(ink > 3);
    }
};

ZN_TEST(DateFieldTest)
#include "DateFieldTest.moc"
