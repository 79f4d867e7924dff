#include "report/output/preview/CPrintPreviewDialog.h"

#include "report/output/desktop/PdfFileName.h"
#include "report/output/desktop/PrintLook.h"
#include "report/output/desktop/PrinterDialogs.h"
#include "report/output/preview/CPrintPreviewWidget.h"
#include "report/output/preview/CPrinterPreview.h"
#include "report/output/preview/PreviewControls.h"
#include "widgets/desktop/FitOnScreen.h"

#include <QActionGroup>
#include <QComboBox>
#include <QLabel>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

namespace {

constexpr QSize IconSize(24, 24);
constexpr QSize PreferredSize(1000, 1000);
constexpr int ZoomRepeatMs = 200;
constexpr int ZoomBoxCharacters = 7;
constexpr double ZoomPercentages[] = {12.5, 25, 50, 100, 125, 150, 200, 400, 800};
constexpr QPoint BesideMousePointer(12, 16);

QToolButton* ButtonOf(const QToolBar& toolBar, QAction* action)
{
    return static_cast<QToolButton*>(toolBar.widgetForAction(action));
}

} // namespace

// Guards a call that handles events: it disables the tool bar and postpones the dialog's deletion until the call
// returns.
class CPrintPreviewDialog::CBusyScope
{
public:
    explicit CBusyScope(CPrintPreviewDialog& dialog) : m_dialog(dialog) { Count(1); }
    ~CBusyScope()
    {
        Count(-1);
        if (m_dialog.m_busyCount == 0 && m_dialog.m_isClosed)
            m_dialog.deleteLater();
    }
    Q_DISABLE_COPY(CBusyScope)

private:
    void Count(int step)
    {
        const bool isIdle = (m_dialog.m_busyCount += step) == 0;
        m_dialog.setAttribute(Qt::WA_DeleteOnClose, isIdle);
        m_dialog.m_toolBar->setEnabled(isIdle);
    }

    CPrintPreviewDialog& m_dialog;
};

CPrintPreviewDialog::CPrintPreviewDialog(CPrinterPreview& printer, QWidget* parent)
    : QDialog(parent, Qt::Window), m_printer(printer), m_preview(new CPrintPreviewWidget(printer, this)),
      m_toolBar(new QToolBar(this))
{
    setAttribute(Qt::WA_DeleteOnClose);
    const QString name = printer.docName().trimmed();
    setWindowTitle(name.isEmpty() ? tr("Print Preview") : tr("Print Preview") + QLatin1String(": ") + name);
    setWindowIcon(windowIcon().isNull() ? LoadPrintIcon(QStringLiteral("print")) : windowIcon());
    ApplyPrintLook(*this);

    connect(m_preview, &CPrintPreviewWidget::paintRequested, this, &CPrintPreviewDialog::Paint);
    connect(m_preview, &CPrintPreviewWidget::previewChanged, this, &CPrintPreviewDialog::previewChanged);
    connect(m_preview, &CPrintPreviewWidget::mouseMovedOnPage, this, &CPrintPreviewDialog::onMouseMovedOnPage);

    m_toolBar->setIconSize(IconSize);
    AddFitTools();
    AddZoomTools();
    AddNavigationTools();
    AddModeTools();
    AddPrinterTools();
    // In a narrow window the last tools lie behind this button.
    if (auto* extension = m_toolBar->findChild<QToolButton*>(QStringLiteral("qt_toolbar_ext_button"))) {
        extension->setIcon(LoadPrintIcon(QStringLiteral("more")));
        extension->setFocusPolicy(Qt::TabFocus);
    }

    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->setSpacing(0);
    layout->addWidget(m_toolBar);
    layout->addWidget(m_preview);
    resize(PreferredSize);
    FitOnScreen(*this);
    m_preview->setFocus();
}

QAction* CPrintPreviewDialog::AddAction(QActionGroup* group, const QString& text, const char* name)
{
    QAction* action = m_toolBar->addAction(LoadPrintIcon(QLatin1String(name)), text);
    action->setObjectName(QLatin1String(name));
    action->setActionGroup(group);
    action->setCheckable(group && group->isExclusive());
    ButtonOf(*m_toolBar, action)->setFocusPolicy(Qt::TabFocus);
    return action;
}

void CPrintPreviewDialog::AddFitTools()
{
    m_fitGroup = new QActionGroup(this);
    m_fitWidth = AddAction(m_fitGroup, tr("Fit width"), "fit-width");
    m_fitPage = AddAction(m_fitGroup, tr("Fit page"), "fit-page");
    m_fitPage->setChecked(true);
    connect(m_fitGroup, &QActionGroup::triggered, this, &CPrintPreviewDialog::fit);
    m_toolBar->addSeparator();
}

void CPrintPreviewDialog::AddZoomTools()
{
    m_zoomBox = new QComboBox;
    m_zoomBox->setLineEdit(new PrintPreviewWidget::LineEdit);
    m_zoomBox->setValidator(new ZoomFactorValidator(m_zoomBox));
    m_zoomBox->setCompleter(nullptr);
    m_zoomBox->setInsertPolicy(QComboBox::NoInsert);
    m_zoomBox->setMinimumContentsLength(ZoomBoxCharacters);
    for (const double percentage : ZoomPercentages)
        m_zoomBox->addItem(tr("%1%").arg(percentage));
    m_toolBar->addWidget(m_zoomBox);
    connect(m_zoomBox, qOverload<int>(&QComboBox::activated), this, &CPrintPreviewDialog::zoomFactorChanged);
    connect(m_zoomBox->lineEdit(), &QLineEdit::editingFinished, this, [this] {
        // Walking through the box with the Tab key leaves the page fitted.
        if (m_zoomBox->lineEdit()->isModified())
            zoomFactorChanged();
    });

    const auto addRepeating = [this](const QString& text, const char* name, void (CPrintPreviewDialog::*step)()) {
        QAction* action = AddAction(nullptr, text, name);
        QToolButton* button = ButtonOf(*m_toolBar, action);
        button->setAutoRepeat(true);
        button->setAutoRepeatDelay(ZoomRepeatMs);
        button->setAutoRepeatInterval(ZoomRepeatMs);
        // The button's clicks repeat while it is held, whereas its action is triggered only on release.
        connect(button, &QToolButton::clicked, this, step);
    };
    addRepeating(tr("Zoom out"), "zoom-out", &CPrintPreviewDialog::zoomOut);
    addRepeating(tr("Zoom in"), "zoom-in", &CPrintPreviewDialog::zoomIn);
    m_toolBar->addSeparator();
}

void CPrintPreviewDialog::AddNavigationTools()
{
    m_navigationGroup = new QActionGroup(this);
    m_navigationGroup->setExclusive(false);
    m_firstPage = AddAction(m_navigationGroup, tr("First page"), "go-first");
    m_previousPage = AddAction(m_navigationGroup, tr("Previous page"), "go-previous");

    m_pageEditor = new PrintPreviewWidget::LineEdit;
    m_pageEditor->setObjectName(QStringLiteral("page"));
    m_pageEditor->setAlignment(Qt::AlignRight);
    m_pageEditor->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
    m_toolBar->addWidget(m_pageEditor);
    m_pageCount = new QLabel;
    m_pageCount->setMargin(4);
    m_toolBar->addWidget(m_pageCount);

    m_nextPage = AddAction(m_navigationGroup, tr("Next page"), "go-next");
    m_lastPage = AddAction(m_navigationGroup, tr("Last page"), "go-last");
    connect(m_navigationGroup, &QActionGroup::triggered, this, &CPrintPreviewDialog::navigate);
    connect(m_pageEditor, &QLineEdit::editingFinished, this, &CPrintPreviewDialog::pageNumEdited);
    m_toolBar->addSeparator();
}

void CPrintPreviewDialog::AddModeTools()
{
    auto* group = new QActionGroup(this);
    AddAction(group, tr("Show single page"), "view-page-one")->setChecked(true);
    m_facingMode = AddAction(group, tr("Show facing pages"), "view-page-sided");
    m_overviewMode = AddAction(group, tr("Show overview of all pages"), "view-page-multi");
    connect(group, &QActionGroup::triggered, this, &CPrintPreviewDialog::setMode);
    m_toolBar->addSeparator();
}

void CPrintPreviewDialog::AddPrinterTools()
{
    QAction* setup = AddAction(nullptr, tr("Page setup"), "page-setup");
    setup->setEnabled(m_printer.isValid() && m_printer.outputFormat() == QPrinter::NativeFormat);
    connect(setup, &QAction::triggered, this, &CPrintPreviewDialog::pageSetup);

    QAction* action = AddAction(nullptr, tr("Print"), "print");
    ButtonOf(*m_toolBar, action)->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    connect(action, &QAction::triggered, this, &CPrintPreviewDialog::print);
}

void CPrintPreviewDialog::SetDummyPage(bool on)
{
    m_preview->SetDummyPage(on);
}

void CPrintPreviewDialog::setVisible(bool visible)
{
    if (visible && !m_wasShown) {
        m_wasShown = true;
        m_preview->updatePreview();
    }
    QDialog::setVisible(visible && !m_isClosed);
}

void CPrintPreviewDialog::done(int result)
{
    m_isClosed = true;
    QDialog::done(result);
}

void CPrintPreviewDialog::Paint(QPrinter* printer)
{
    const CBusyScope busy(*this);
    Q_EMIT paintRequested(printer);
}

void CPrintPreviewDialog::SetFitMode(bool on)
{
    if (on && !m_fitGroup->checkedAction())
        m_fitPage->setChecked(true);
    else if (!on && m_fitGroup->checkedAction())
        m_fitGroup->checkedAction()->setChecked(false);
}

void CPrintPreviewDialog::fit(const QAction* action)
{
    if (action == m_fitWidth)
        m_preview->fitToWidth();
    else
        m_preview->fitInView();
}

void CPrintPreviewDialog::zoomIn()
{
    SetFitMode(false);
    m_preview->zoomIn();
}

void CPrintPreviewDialog::zoomOut()
{
    SetFitMode(false);
    m_preview->zoomOut();
}

void CPrintPreviewDialog::zoomFactorChanged()
{
    const QString text = m_zoomBox->currentText().remove('%');
    bool isNumber = false;
    double percentage = text.toDouble(&isNumber);
    if (!isNumber)
        percentage = QLocale().toDouble(text, &isNumber);
    if (!isNumber)
        return;
    percentage = qBound(ZoomFactorValidator::Lowest, percentage, ZoomFactorValidator::Highest);
    SetFitMode(false);
    m_preview->setZoomFactor(percentage / 100);
    m_zoomBox->setEditText(tr("%1%").arg(percentage));
}

void CPrintPreviewDialog::navigate(const QAction* action)
{
    if (action == m_firstPage)
        m_preview->setCurrentPage(1);
    else if (action == m_lastPage)
        m_preview->setCurrentPage(m_preview->GetPageCount());
    else
        m_preview->setCurrentPage(m_preview->GetCurrentPage() + (action == m_nextPage ? 1 : -1));
}

void CPrintPreviewDialog::pageNumEdited()
{
    m_preview->setCurrentPage(m_pageEditor->text().toInt());
}

void CPrintPreviewDialog::setMode(const QAction* action)
{
    const bool showsPages = action != m_overviewMode;
    m_fitGroup->setEnabled(showsPages);
    m_navigationGroup->setEnabled(showsPages);
    m_pageEditor->setEnabled(showsPages);
    m_pageCount->setEnabled(showsPages);
    SetFitMode(showsPages);

    if (action == m_overviewMode)
        m_preview->setAllPagesViewMode();
    else if (action == m_facingMode)
        m_preview->setFacingPagesViewMode();
    else
        m_preview->setSinglePageViewMode();
}

void CPrintPreviewDialog::pageSetup()
{
    const CBusyScope busy(*this);
    if (!AskForPaperSize(m_printer, this))
        return;
    // The last page may have left the printer in another orientation than the first one needs.
    m_printer.setPageOrientation(m_documentOrientation);
    m_preview->updatePreview();
}

void CPrintPreviewDialog::print()
{
    const CBusyScope busy(*this);
    m_printer.setPageOrientation(m_documentOrientation);
    if (m_printer.outputFormat() != QPrinter::NativeFormat) {
        if (AskExportFile())
            m_preview->print();
        accept();
    } else if (AskForPrinter(m_printer, this)) {
        m_preview->print();
        accept();
    }
}

bool CPrintPreviewDialog::AskExportFile()
{
    const QString former = m_printer.outputFileName();
    const QString proposal = former.isEmpty() ? ProposePdfFileName(m_printer.docName()) : former;
    const QString chosen = AskForPdfFile(this, tr("Export to PDF"), proposal, QStringLiteral("*.pdf"));
    if (!chosen.isEmpty())
        m_printer.setOutputFileName(chosen);
    return !chosen.isEmpty();
}

void CPrintPreviewDialog::onMouseMovedOnPage(int page, const QPointF& percentPos, const QPoint& mousePos)
{
    if (m_forwardsMouse && m_busyCount == 0)
        Q_EMIT mouseMovedOnPage(page, percentPos, mousePos);
}

void CPrintPreviewDialog::ShowToolTip(const QPoint& position, const QString& text)
{
    if (!m_toolInfo)
        m_toolInfo = new CToolInfo(this);
    m_toolInfo->ShowText(m_preview->mapToGlobal(position) + BesideMousePointer, text);
}

void CPrintPreviewDialog::previewChanged()
{
    UpdateNavigation();
    UpdatePageCount();
    ShowZoomFactor();
}

void CPrintPreviewDialog::UpdateNavigation()
{
    const int page = m_preview->GetCurrentPage();
    m_firstPage->setEnabled(page > 1);
    m_previousPage->setEnabled(page > 1);
    m_nextPage->setEnabled(page < m_preview->GetPageCount());
    m_lastPage->setEnabled(page < m_preview->GetPageCount());
    m_pageEditor->setText(QString::number(page));
}

void CPrintPreviewDialog::UpdatePageCount()
{
    const int count = m_preview->GetPageCount();
    const QString text = QStringLiteral("/ %1").arg(count);
    if (text == m_pageCount->text())
        return;
    m_pageCount->setText(text);
    const QString widest(QString::number(count).size(), '8');
    m_pageEditor->setFixedWidth(m_pageEditor->minimumSizeHint().width() + fontMetrics().horizontalAdvance(widest));
    delete m_pageEditor->validator();
    m_pageEditor->setValidator(new QIntValidator(1, count, m_pageEditor));
}

void CPrintPreviewDialog::ShowZoomFactor()
{
    m_zoomBox->setEditText(QStringLiteral("%L1%").arg(m_preview->GetZoomFactor() * 100, 0, 'f', 1));
}
