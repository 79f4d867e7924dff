#include "model/info/CDefaultInfoModel.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QTest>

using namespace Zadeve;

class CDefaultInfoModelTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void AddsOneOfTheSignedInUser()
    {
        FakeAgenda agenda;
        CInfoCategory* const category = agenda.AddCategory(1);
        CDefaultInfoModel model(agenda.data.GetDefaultInfos());
        CDefaultInfo* const info = model.Add(category);
        QCOMPARE(model.rowCount(), 1);
        QCOMPARE(model.index(0).data(CDefaultInfoModel::ModelData).value<CDefaultInfo*>(), info);
        QVERIFY(!info->GetRow().globalID.IsNull());
        QCOMPARE(info->GetRow().creator.id, FakeAgenda::TeacherID);
        QVERIFY(info->IsModified());

        info->SetModified(false);
        info->SetText({});
        info->SetCategory(category);
        info->SetDeleted(false);
        QVERIFY(!info->IsModified());
        info->SetDeleted(true);
        QVERIFY(info->IsModified());
        // A deleted default info keeps its row; hiding it is up to the screen.
        QCOMPARE(model.rowCount(), 1);
    }
};

ZN_TEST(CDefaultInfoModelTest)

#include "CDefaultInfoModelTest.moc"
