#include "report/output/desktop/PrinterDialogs.h"

#include <QComboBox>
#include <QPageSetupDialog>
#include <QPrintDialog>
#include <QPrinterInfo>

#include <algorithm>

namespace {

void HideParts(const QDialog& dialog, std::initializer_list<const char*> names)
{
    for (const char* name : names) {
        if (auto* part = dialog.findChild<QWidget*>(QLatin1String(name)))
            part->hide();
    }
}

void SelectPageSize(const QDialog& dialog, const QPageSize& size)
{
    auto* sizes = dialog.findChild<QComboBox*>(QStringLiteral("pageSizeCombo"));
    for (int i = 0; sizes && i < sizes->count(); ++i) {
        if (sizes->itemData(i).value<QPageSize>() == size)
            return sizes->setCurrentIndex(i);
    }
}

void ChoosePageSize(QPrinter& printer, const QPageSize& own)
{
    const QPrinterInfo queue(printer);
    printer.setPageSize(
        GetSizeAfterDialog(own, printer.pageLayout().pageSize(), queue.defaultPageSize(), queue.supportedPageSizes()));
}

} // namespace

QPageSize GetSizeAfterDialog(const QPageSize& own, const QPageSize& left, const QPageSize& queueDefault,
    const QList<QPageSize>& supported)
{
    const bool isAvailable = std::any_of(supported.begin(), supported.end(),
        [&own](const QPageSize& size) { return size.isEquivalentTo(own); });
    if (isAvailable)
        return left.isEquivalentTo(queueDefault) ? own : left;
    return left.isEquivalentTo(own) && queueDefault.isValid() ? queueDefault : left;
}

bool AskForPrinter(QPrinter& printer, QWidget* parent)
{
    const QPageSize own = printer.pageLayout().pageSize();
    QPrintDialog dialog(&printer, parent);
    HideParts(dialog, {"reverse"});
    if (dialog.exec() != QDialog::Accepted)
        return false;
    if (printer.outputFormat() == QPrinter::NativeFormat)
        ChoosePageSize(printer, own);
    return true;
}

void UseQueueDefaults(QPrinter& printer)
{
    printer.setDuplex(QPrinterInfo(printer).defaultDuplexMode());
    ChoosePageSize(printer, printer.pageLayout().pageSize());
}

bool AskForPaperSize(QPrinter& printer, QWidget* parent)
{
    QPageSetupDialog dialog(&printer, parent);
    SelectPageSize(dialog, printer.pageLayout().pageSize());
    // Only the size lasts: the report sets its own orientation and margins, and the print dialog the pages on a sheet.
    HideParts(dialog, {"groupBox_3", "groupBox", "pagesPerSheetButtonGroup", "preview"});
    return dialog.exec() == QDialog::Accepted;
}
