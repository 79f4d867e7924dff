#include "base/core/CArrayCount.h"
#include "base/core/CClassArraySharedData.h"
#include "base/core/CSBBTree.h"
#include "support/TestMain.h"

#include <QTest>

#include <memory>

class ContainersTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ArraysGrowToTheIndex();
    void SharedArraysDetach();
    void TreesFindNeighbours();
};

void ContainersTest::ArraysGrowToTheIndex()
{
    CArrayCount<int> array;
    QCOMPARE(array.Add(7), 0);
    QCOMPARE(array.Add(8), 1);
    array.SetAt(5, 9);
    array.SetAt(0, 6);
    QCOMPARE(array, (QVector<int>{6, 8, 0, 0, 0, 9}));
}

void ContainersTest::SharedArraysDetach()
{
    using Texts = CClassArraySharedData<QString>;
    Texts::Pointer first;
    Texts::Detach(first).Append("a");
    Texts::Pointer second = first;
    QCOMPARE(Texts::Detach(second).Append("b"), 1);
    QCOMPARE(first->GetCount(), 1);
    QCOMPARE((*second)[0], QString("a"));

    // Elements removed by shrinking must not come back when the array grows again.
    second->SetCount(0);
    second->SetCount(2);
    QVERIFY((*second)[1].isNull());

    using Owned = CClassArraySharedData<std::unique_ptr<int>>;
    Owned::Pointer owner;
    Owned::Detach(owner).Append(std::make_unique<int>(4));
    const Owned::Pointer left = owner;
    QCOMPARE(*Owned::Detach(owner)[0], 4);
    QVERIFY(!(*left)[0]);
}

void ContainersTest::TreesFindNeighbours()
{
    struct ByLength
    {
        bool operator()(const QString& a, const QString& b) const { return a.size() < b.size(); }
    };
    CSBBTree<QString, ByLength> tree;
    QVERIFY(!tree.FindNearest("x") && !tree.GetFirst() && !tree.GetLast());
    for (const char* text : {"ccc", "a", "eeeee"})
        tree.Insert(text);

    QCOMPARE(*tree.Insert("z"), QString("a"));
    QCOMPARE(*tree.Insert("z", true), QString("z"));
    QCOMPARE(tree.GetCount(), 3);
    QVERIFY(!tree.Find("xx"));
    QCOMPARE(*tree.FindNearest("xx"), QString("ccc"));
    QCOMPARE(*tree.FindNearest("xxxxxx"), QString("eeeee"));
    QCOMPARE(tree.Next(tree.GetFirst()), tree.GetAt(1));
    QVERIFY(!tree.Next(tree.GetLast()));
    QVERIFY(!tree.GetAt(3));
}

ZN_TEST(ContainersTest)
#include "ContainersTest.moc"
