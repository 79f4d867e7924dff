#include "support/TestMain.h"
#include "widgets/trees/CTreeCheck.h"

#include <QFile>
#include <QHeaderView>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

namespace {

// A class of three pupils, unselected.
struct ClassTree
{
    explicit ClassTree(bool usesImages)
    {
        if (usesImages)
            handle.SetImageList(&icons);
        parent = Insert(QStringLiteral("3B"), CTreeIndex::Root);
        for (const char* name : {"Anna", "Bert", "Carl"})
            pupils.append(Insert(QString::fromLatin1(name), parent));
    }

    CTreeIndex Insert(const QString& text, const CTreeIndex& under)
    {
        const CTreeIndex index = handle.InsertItemQuiet(text, 0, 0, under, CTreeIndex::Last);
        const CTreeCheck::QuietScope quiet(tree);
        if (!handle.GetTree()->GetImageList())
            index.item->setCheckState(0, Qt::Unchecked);
        return index;
    }
    QString GetStates() const
    {
        QString states = QString::number(tree.GetItemCheckState(parent));
        for (const CTreeIndex& pupil : pupils)
            states += QString::number(tree.GetItemCheckState(pupil));
        return states;
    }

    CIconList icons;
    CTreeCheck tree;
    CTreeCheckPtr handle{&tree};
    CTreeIndex parent;
    QVector<CTreeIndex> pupils;
};

} // namespace

class TreesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ItemsFindTheirPlace_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<int>("after");
        QTest::addColumn<QString>("expected");
        QTest::newRow("sorted") << "Bert" << int(CTreeIndex::Sorted) << "Anna,Bert,Carl,Dirk";
        QTest::newRow("sorted last") << "Zoe" << int(CTreeIndex::Sorted) << "Anna,Carl,Dirk,Zoe";
        QTest::newRow("sorted first") << "Aad" << int(CTreeIndex::Sorted) << "Aad,Anna,Carl,Dirk";
        QTest::newRow("last") << "Bert" << int(CTreeIndex::Last) << "Anna,Carl,Dirk,Bert";
        QTest::newRow("after the first") << "Bert" << int(CTreeIndex::First) << "Anna,Bert,Carl,Dirk";
        QTest::newRow("after the root") << "Bert" << int(CTreeIndex::Root) << "Bert,Anna,Carl,Dirk";
    }
    void ItemsFindTheirPlace()
    {
        QFETCH(QString, text);
        QFETCH(int, after);
        CZnTreeImageCtrl tree;
        for (const char* name : {"Anna", "Carl", "Dirk"})
            tree.InsertItem(QString::fromLatin1(name), CTreeIndex::Root, CTreeIndex::Last);
        tree.InsertItem(text, CTreeIndex::Root, CTreeIndex::Kind(after));
        QStringList texts;
        for (CTreeIndex item = tree.GetRootItem(); item; item = tree.GetNextSiblingItem(item))
            texts += tree.GetItemText(item);
        QTEST(texts.join(','), "expected");
        QCOMPARE(tree.GetParentItem(tree.GetRootItem()), CTreeIndex(CTreeIndex::Root));
        QCOMPARE(tree.GetParentItem(CTreeIndex::Root), CTreeIndex());
    }

    void ATreeServesAsAList()
    {
        QTreeWidget widget;
        QmTreeListCtrlPtr list(&widget);
        const CTreeIndex carl = list.InsertRow(5, QStringLiteral("Carl"));
        const CTreeIndex anna = list.InsertRow(0, QStringLiteral("Anna"));
        const CTreeIndex bert = list.InsertAfter(anna, QStringLiteral("Bert"));
        QCOMPARE(list.GetRootItem(), anna);
        QCOMPARE(list.GetNextSiblingItem(bert), carl);

        QVERIFY(list.SetRowText(1, 1, QStringLiteral("3B")));
        QCOMPARE(bert.item->text(1), QStringLiteral("3B"));
        QVERIFY(!list.SetRowText(3, 0, QString()));
        QVERIFY(list.SetCurrentRow(2));
        QVERIFY(!list.SetCurrentRow(-1));
        QVERIFY(list.IsRowSelected(2) && !list.IsRowSelected(1) && !list.IsRowSelected(3));

        widget.header()->setFixedHeight(33);
        QCOMPARE(list.GetHeaderHeight(), 33);
    }

    void AnItemGetsAllItsAttributesQuietly()
    {
        ClassTree tree(true);
        QSignalSpy changed(&tree.tree, &CTreeCheck::ItemStateChanged);
        const CTreeIndex item = tree.handle.InsertItemQuiet({"Ben", tree.parent, CTreeIndex::Sorted, 0, 1, 2, 77});
        QCOMPARE(tree.handle.GetNextSiblingItem(tree.pupils[0]), item);
        int state = -1;
        int selectedImage = -1;
        QVERIFY(tree.handle.GetItemImage(item, state, selectedImage));
        QCOMPARE(state, 2);
        QCOMPARE(selectedImage, 1);
        QCOMPARE(item.GetItemData(), 77);

        QVERIFY(tree.handle.SetItemPointerQuiet(item, &state));
        QCOMPARE(item.GetItemPointer<int>(), &state);
        QVERIFY(!tree.parent.GetItemPointer<int>());
        QCOMPARE(changed.count(), 0);
    }

    void IconsAreMadeOnce()
    {
        QTemporaryDir folder;
        QPixmap red(16, 16);
        red.fill(Qt::red);
        const QString prefix = folder.filePath(QStringLiteral("image"));
        QVERIFY(red.save(prefix + '5', "PNG"));

        CIconList icons;
        icons.SetSource(prefix, 16);
        QVERIFY(!icons.GetIcon(5).isNull());
        QCOMPARE(icons.GetCount(), 6);
        QVERIFY(QFile::remove(prefix + '5'));
        QVERIFY(!icons.GetIcon(5, 2).isNull());
    }

    void SelectionSpreadsUpAndDown_data()
    {
        QTest::addColumn<bool>("usesImages");
        QTest::newRow("images") << true;
        QTest::newRow("check boxes") << false;
    }
    void SelectionSpreadsUpAndDown()
    {
        QFETCH(bool, usesImages);
        ClassTree tree(usesImages);
        QSignalSpy changed(&tree.tree, &CTreeCheck::ItemStateChanged);
        QSignalSpy inherited(&tree.tree, &CTreeCheck::ItemStateChangedInherited);
        // The item is toggled as the user would do it, by a click on the item or on its check box.
        const auto toggle = [&](const CTreeIndex& index) {
            if (usesImages)
                Q_EMIT tree.tree.itemClicked(index.item, 0);
            else
                index.item->setCheckState(0, index.GetCheckState() == Qt::Checked ? Qt::Unchecked : Qt::Checked);
        };
        QCOMPARE(tree.GetStates(), QStringLiteral("0000"));
        QCOMPARE(changed.count(), 0);

        toggle(tree.pupils[1]);
        QCOMPARE(tree.GetStates(), QStringLiteral("1020"));
        QCOMPARE(changed.count(), 1);
        QCOMPARE(changed.last().at(0).value<CTreeIndex>(), tree.pupils[1]);
        QCOMPARE(inherited.last().at(0).value<CTreeIndex>(), tree.parent);

        toggle(tree.pupils[0]);
        toggle(tree.pupils[2]);
        QCOMPARE(tree.GetStates(), QStringLiteral("2222"));
        toggle(tree.parent);
        QCOMPARE(tree.GetStates(), QStringLiteral("0000"));
        toggle(tree.parent);
        QCOMPARE(tree.GetStates(), QStringLiteral("2222"));
        QCOMPARE(changed.count(), 5);
    }

    void AnAttachedTreeFollowsItsCheckBoxes()
    {
        QTreeWidgetWithImageList other;
        auto* group = new QTreeWidgetItem(&other);
        auto* pupil = new QTreeWidgetItem(group);
        CTreeCheck states;
        states.AttachTree(&other);
        pupil->setCheckState(0, Qt::Checked);
        QCOMPARE(group->checkState(0), Qt::Checked);
        QCOMPARE(states.GetRootItem(), CTreeIndex(group));
    }

    void ThePreOrderWalkVisitsParentsFirst()
    {
        ClassTree tree(true);
        QVector<CTreeIndex> seen;
        const auto noteUpToBert = [&](const CTreeIndex& index) {
            seen.append(index);
            return index != tree.pupils[1];
        };
        QVERIFY(!tree.tree.ForEachItemPreOrder(noteUpToBert));
        QCOMPARE(seen, (QVector<CTreeIndex>{tree.parent, tree.pupils[0], tree.pupils[1]}));
        QVERIFY(tree.tree.ForEachItemPreOrder(noteUpToBert, tree.pupils[0]));
    }

    void AMemberOfTheTreeVisitsItsLeaves()
    {
        struct NumberedTree : CTreeCheck
        {
            bool Number(const CTreeIndex& leaf, int number) { return leaf.SetItemData(number); }
        } tree;
        const CTreeIndex parent = tree.InsertItem(QStringLiteral("3B"), CTreeIndex::Root, CTreeIndex::Last);
        const CTreeIndex leaf = tree.InsertItem(QStringLiteral("Anna"), parent, CTreeIndex::Last);
        QVERIFY(tree.ForEachItemMember(&NumberedTree::Number, 7));
        QCOMPARE(leaf.GetItemData(), 7);
        QCOMPARE(parent.GetItemData(), 0);
    }

    void WalksVisitLeaves()
    {
        ClassTree tree(true);
        const CTreeIndex empty = tree.Insert(QStringLiteral("4A"), CTreeIndex::Root);
        tree.handle.SetItemDataQuiet(tree.pupils[0], 0xffffffff);
        QCOMPARE(tree.pupils[0].GetItemData(), -1);

        QVector<CTreeIndex> seen;
        const auto note = [&](const CTreeIndex& index) {
            seen.append(index);
            return true;
        };
        QVERIFY(tree.handle.ForEachItem(note));
        QCOMPARE(seen, tree.pupils + QVector<CTreeIndex>{empty});
        seen.clear();
        QVERIFY(tree.handle.ForEachItem(note, tree.pupils[2]));
        QCOMPARE(seen, QVector<CTreeIndex>{tree.pupils[2]});
        QVERIFY(!tree.handle.ForEachItem([](const CTreeIndex&) { return false; }));

        tree.tree.SetAllItemsCheckState(CTreeCheck::Checked);
        QCOMPARE(tree.GetStates(), QStringLiteral("2222"));
        tree.handle.DeleteAllItems();
        QVERIFY(!tree.handle.ForEachItem(note));
    }
};

ZN_TEST(TreesTest)
#include "TreesTest.moc"
