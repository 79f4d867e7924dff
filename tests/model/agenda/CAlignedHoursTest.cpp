#include "model/agenda/CAlignedHours.h"
#include "model/agenda/CHour.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

class CAlignedHoursTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void FollowsTheDay()
    {
        FakeAgenda agenda;
        CHours day(CHours::Owning::Yes);
        CAlignedHours rows;
        rows.SetSource(&day);
        QCOMPARE(Describe(rows), QString("0:0"));

        Add(day, FakeAgenda::At(8, 15));
        CHour* const moved = Add(day, FakeAgenda::At(8));
        Add(day, FakeAgenda::At(11));
        Add(day, {});
        QCOMPARE(Describe(rows), QString("0:1 16:2 22:1"));

        moved->SetStart(FakeAgenda::At(12, 59));
        day.Reposition(moved);
        QCOMPARE(Describe(rows), QString("0:1 16:1 22:1 25:1"));
        day.Remove(moved);
        QCOMPARE(Describe(rows), QString("0:1 16:1 22:1 25:0"));
        delete moved;

        // Switching to another day keeps the rows, and no slot gets a second row.
        CHours empty(CHours::Owning::Yes);
        rows.SetSource(&empty);
        QCOMPARE(Describe(rows), QString("0:0 16:0 22:0 25:0"));
        rows.SetSource(&day);
        day.Clear();
        QCOMPARE(Describe(rows), QString("0:0 16:0 22:0 25:0"));
    }

private:
    static CHour* Add(CHours& day, const COleDateTime& time)
    {
        auto* const hour = new CHour(nullptr, time, nullptr);
        day.Add(hour);
        return hour;
    }
    // Describes each row as "slot:number of hours".
    static QString Describe(const CAlignedHours& rows)
    {
        QStringList slots;
        for (int row = 0; row < rows.rowCount(); ++row) {
            const auto* hours = rows.index(row).data(CAlignedHours::ModelData).value<CHours*>();
            slots.append(
                QString("%1:%2").arg(rows.index(row).data(CAlignedHours::AlignIndex).toInt()).arg(hours->rowCount()));
        }
        return slots.join(' ');
    }
};

ZN_TEST(CAlignedHoursTest)

#include "CAlignedHoursTest.moc"
