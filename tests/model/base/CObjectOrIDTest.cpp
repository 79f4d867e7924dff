#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

class CObjectOrIDTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void FindsTheStoresObject()
    {
        FakeAgenda agenda;
        CStudentRow row;
        row.id = 4;
        agenda.tables.students.append(row);

        CStudentOrID student(4);
        QVERIFY(student.Get());
        QCOMPARE(student.Get(), agenda.data.GetStudent(4));
        student.SetID(5);
        QVERIFY(!student.Get());
        QVERIFY(!CStudentOrID().Get());
    }

    // The row goes back as it came, though the store doesn't know the student.
    void KeepsAnUnknownID()
    {
        FakeAgenda agenda;
        const CStudentOrID student(5);
        QVERIFY(!student.Get());
        QCOMPARE(student.GetID(), 5);
    }

    void ForgetsAnObjectThatEnded()
    {
        FakeAgenda agenda;
        CStudentOrID student;
        {
            CStudent gone;
            gone.id = 6;
            student.SetObject(&gone);
            QCOMPARE(student.Get(), &gone);
        }
        QVERIFY(!student.Get());
    }
};

ZN_TEST(CObjectOrIDTest)

#include "CObjectOrIDTest.moc"
