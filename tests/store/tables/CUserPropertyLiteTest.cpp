#include "model/config/CUserConfiguration.h"
#include "model/support/FakeAgenda.h"
#include "store/support/TestDatabase.h"
#include "store/tables/CUserPropertyLite.h"
#include "support/TestMain.h"

namespace {

class Choices : public Zadeve::CUserConfiguration
{
public:
    int GetPropertyID() const override { return 3; }
    void SetDefaults() override { text = "default"; }
    void Serialize(CSafeStringBuilder& out) const override { out.Append(ToZnChars(text)); }
    void Deserialize(const QString& stored) override { text = stored; }

    QString text;
};

} // namespace

class CUserPropertyLiteTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EveryUserHasHisOwn()
    {
        TestDatabase db;
        FakeAgenda agenda;
        CUserPropertyLite table;
        Choices choices;
        choices.text = "1 \"x\"";
        QVERIFY(table.Save(choices));

        agenda.data.login.SetUser({Zadeve::UserType::Teacher, 8, Zadeve::NoID}, 1);
        table.Load(choices);
        QCOMPARE(choices.text, QString("default"));
        choices.text.clear();
        QVERIFY(table.Save(choices));
        QVERIFY(!db.Read("SELECT Value FROM UserProperty WHERE User = 8;").isValid());

        agenda.data.login.SetUser({Zadeve::UserType::Teacher, FakeAgenda::TeacherID, Zadeve::NoID}, 1);
        table.Load(choices);
        QCOMPARE(choices.text, QString("1 \"x\""));

        agenda.data.login.Logout();
        QVERIFY(!table.Save(choices));
    }

    void SavesAllOfTheAgenda()
    {
        TestDatabase db;
        FakeAgenda agenda;
        QVERIFY(CUserPropertyLite().SaveAll(agenda.data));
        QCOMPARE(db.Read("SELECT group_concat(ID) FROM (SELECT ID FROM UserProperty WHERE User = 7 ORDER BY ID);")
                     .toString(),
            QString("0,1,2,3,4"));
        CUserPropertyLite().LoadAll(agenda.data);
    }
};

ZN_TEST(CUserPropertyLiteTest)
#include "CUserPropertyLiteTest.moc"
