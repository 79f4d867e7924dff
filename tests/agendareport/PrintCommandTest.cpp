#include "agendareport/PrintedSchool.h"
#include "agendareport/run/CPrintViewApp.h"
#include "agendareport/wizard/CPropertyChooseStudent.h"
#include "model/people/CShowedUser.h"
#include "report/output/OutputSupport.h"
#include "report/output/preview/CPrintPreviewDialog.h"
#include "report/output/wizard/CPrintWizard.h"
#include "support/ChoosePeople.h"
#include "support/TestMain.h"

#include <QApplication>
#include <QDateEdit>
#include <QFileDialog>
#include <QLineEdit>
#include <QListWidget>
#include <QPushButton>
#include <QTcpServer>
#include <QTimer>

#include <cups/cups.h>

using namespace Zadeve;

namespace {

// Describes the tree in the form "course[class[student, student]], teacher".
QString Describe(const QTreeWidgetItem& parent)
{
    QStringList items;
    for (int i = 0; i < parent.childCount(); ++i) {
        const QTreeWidgetItem& item = *parent.child(i);
        items.append(item.text(0) + (item.childCount() ? '[' + Describe(item) + ']' : QString()));
    }
    return items.join(", ");
}

void WriteCatalogue(const QTemporaryDir& folder, const QByteArray& title)
{
    QFile file(folder.filePath("PrintZadeve.txt"));
    QVERIFY(file.open(QIODevice::WriteOnly));
    file.write("[Documents]\nDocument1=" + title
               + "\n[Document1]\n"
                 "{ Repeat\nItems=Teacher\n{ Repeat\nItems=Day\nJoin=Parent\n"
                 "{ Edit\nRect=0 0 900 90\nExpression=Day.Date\n}\n}\n}\n");
}

void InWizard(std::function<void(CPrintWizard&)> act)
{
    QTimer::singleShot(0, [act] { act(*qobject_cast<CPrintWizard*>(QApplication::activeModalWidget())); });
}

void ChooseAnn(CPrintWizard& wizard)
{
    wizard.next();
    ChoosePeople(*wizard.currentPage(), {"Ann"}, {2024, 10, 7}, {2024, 10, 7});
    wizard.button(QWizard::FinishButton)->click();
}

} // namespace

class PrintCommandTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void Tree_data()
    {
        QTest::addColumn<int>("type");
        QTest::addColumn<int>("id");
        QTest::addColumn<int>("secondID");
        QTest::addColumn<QString>("tree");
        const QString ann =
            "Wiskunde (4A)[Aerts An, Baert Bert], Statistiek (4A, 4B)[4A[Aerts An, Baert Bert], 4B[Denis Dirk]], Ann";
        QTest::newRow("teacher") << UserType::Teacher << 7 << 70 << ann;
        QTest::newRow("teacher of an older login") << UserType::OldTeacher << 70 << 7 << ann;
        QTest::newRow("student") << UserType::Student << 2 << NoID << "Baert Bert";
        QTest::newRow("student whom the store lacks") << UserType::Student << 99 << NoID << "";
        QTest::newRow("parent") << UserType::User << 1 << NoID << "";
    }
    void Tree()
    {
        QFETCH(int, type);
        QFETCH(int, id);
        QFETCH(int, secondID);
        PrintedSchool school;
        school.SignIn({type, id, secondID});
        CZadevePrintDocument document(school.reportHost, *school.data.GetShowedUser());
        QWizard wizard;
        wizard.addPage(new CPropertyChooseStudent(document));
        wizard.restart();
        QTEST(Describe(*wizard.findChild<QTreeWidget*>("TREE")->invisibleRootItem()), "tree");
    }

    void Choice()
    {
        PrintedSchool school;
        CZadevePrintDocument document(school.reportHost, *school.data.GetShowedUser());
        QWizard wizard;
        auto* const page = new CPropertyChooseStudent(document);
        wizard.addPage(page);
        page->OnInitDialog();
        wizard.restart();
        const QAbstractButton& finish = *wizard.button(QWizard::FinishButton);
        QVERIFY(!finish.isEnabled());
        page->findChild<QPushButton*>("ALL")->click();
        QVERIFY(finish.isEnabled());
        QVERIFY(page->validatePage());
        QCOMPARE(document.GetChoice().students.size(), 3u);
        QCOMPARE(document.GetChoice().teachers.size(), 1u);
        QCOMPARE(document.GetChoice().to, QDate(2024, 10, 7));

        page->findChild<QPushButton*>("NOTHING")->click();
        QVERIFY(!finish.isEnabled());
        QVERIFY(!page->validatePage());
    }

    void TypingReplacesTheClickedPartOfADate()
    {
        PrintedSchool school;
        CZadevePrintDocument document(school.reportHost, *school.data.GetShowedUser());
        CPropertyChooseStudent page(document);
        page.OnInitDialog();
        page.show();
        auto* const from = page.findChild<QDateEdit*>("FROM");
        auto* const text = from->findChild<QLineEdit*>();
        QTest::mouseClick(text, Qt::LeftButton, {}, {text->fontMetrics().horizontalAdvance('0'), text->height() / 2});
        QTest::keyClicks(text, "14");
        QCOMPARE(from->date(), QDate(2024, 10, 14));
    }

    void OffersBothCatalogues()
    {
        PrintedSchool school;
        WriteCatalogue(school.reportHost.common, "School");
        WriteCatalogue(school.reportHost.own, "Eigen");
        int offered = 0;
        InWizard([&](CPrintWizard& wizard) {
            offered = wizard.findChild<QListWidget*>("Document")->count();
            wizard.reject();
        });
        const QPointer<CPrintViewApp> command = new CPrintViewApp(school.reportHost, *school.data.GetShowedUser());
        QVERIFY(!command->RunPreview());
        QCOMPARE(offered, 2);
        QTRY_VERIFY(!command);
    }

    void PreviewEnds_data()
    {
        QTest::addColumn<bool>("byUser");
        QTest::newRow("closed by the user") << true;
        QTest::newRow("the store goes") << false;
    }
    void PreviewEnds()
    {
        QFETCH(bool, byUser);
        PrintedSchool school;
        WriteCatalogue(school.reportHost.own, "Eigen");
        InWizard(ChooseAnn);
        const QPointer<CPrintViewApp> command = new CPrintViewApp(school.reportHost, *school.data.GetShowedUser());
        QVERIFY(command->RunPreview());
        QVERIFY(command->GetPreviewDialog()->isVisible());
        if (byUser)
            command->GetPreviewDialog()->close();
        else
            command->Abandon();
        QTRY_VERIFY(!command);
    }

    void AbandonedWhileAnAgendaIsFetched()
    {
        PrintedSchool school;
        WriteCatalogue(school.reportHost.own, "Eigen");
        InWizard(ChooseAnn);
        const QPointer<CPrintViewApp> command = new CPrintViewApp(school.reportHost, *school.data.GetShowedUser());
        school.reportHost.download = [&] {
            command->Abandon();
            school.data.ResetAll();
            return Download::Failed;
        };
        command->RunPreview();
        QVERIFY(!command->GetPreviewDialog() || !command->GetPreviewDialog()->isVisible());
        QTRY_VERIFY(!command);
        QCOMPARE(school.reportHost.synchronized.size(), 1);
        QCOMPARE(school.reportHost.notices, QStringList());
    }

    void TellsOfAFailedDownloadBeforeThePreviewShows()
    {
        PrintedSchool school;
        WriteCatalogue(school.reportHost.own, "Eigen");
        InWizard(ChooseAnn);
        auto* const command = new CPrintViewApp(school.reportHost, *school.data.GetShowedUser());
        school.reportHost.download = [] { return Download::Failed; };
        school.reportHost.whileNotifying = [&] {
            QVERIFY(!command->GetPreviewDialog()->isVisible());
            // The working message with its cancel button must be closed before the notice is shown.
            QCOMPARE(school.reportHost.messages.last(), "closed");
        };
        QVERIFY(command->RunPreview());
        QCOMPARE(school.reportHost.notices, QStringList("failed"));
        QVERIFY(command->GetPreviewDialog()->isVisible());
        delete command;
    }

    void APdfAsksNoPrintServer()
    {
        PrintedSchool school;
        WriteCatalogue(school.reportHost.own, "Eigen");
        // Like the school's print server when the laptop is at home, this one never answers.
        QTcpServer silent;
        QVERIFY(silent.listen(QHostAddress::LocalHost));
        cupsSetServer("127.0.0.1:" + QByteArray::number(silent.serverPort()));

        InWizard(ChooseAnn);
        const QString pdfFile = school.reportHost.own.filePath("Ann.pdf");
        const InDialog<QFileDialog> user([&](QFileDialog& files) {
            files.findChild<QLineEdit*>()->setText(pdfFile);
            static_cast<QDialog&>(files).accept();
        });
        CPrintViewApp command(school.reportHost, *school.data.GetShowedUser());
        command.RunPrintToPdf();
        QCOMPARE(command.GetOutputFiles(), QStringList(pdfFile));
        QCoreApplication::processEvents();
        QVERIFY(!silent.hasPendingConnections());
    }

    void AbandonedInTheWizard()
    {
        PrintedSchool school;
        WriteCatalogue(school.reportHost.own, "Eigen");
        CPrintViewApp command(school.reportHost, *school.data.GetShowedUser());
        QVERIFY(!command.parent());
        InWizard([&](CPrintWizard&) { Q_EMIT school.reportHost.AbandonRequested(); });
        command.RunPrintToPdf();
        QVERIFY(command.GetOutputFiles().isEmpty());
    }
};

ZN_TEST(PrintCommandTest)

#include "PrintCommandTest.moc"
