#pragma once

#include <QList>
#include <QPageSize>

class QPrinter;
class QWidget;

// Qt's dialogs for a printer, without the choices that a report overrules. Both return false when the user cancels.

// The report keeps its paper size, unless the user chooses another one.
bool AskForPrinter(QPrinter& printer, QWidget* parent = nullptr);
bool AskForPaperSize(QPrinter& printer, QWidget* parent);

// Sets up a printer for which no dialog is shown, as its queue prints by default. The report keeps its paper size if
// the queue has it.
void UseQueueDefaults(QPrinter& printer);

// The print dialog starts from the queue's default size, or leaves the report's own when the queue lacks that. Neither
// was chosen by anybody, so the report's own size is printed if the queue has it, and otherwise the default.
QPageSize GetSizeAfterDialog(const QPageSize& own, const QPageSize& left, const QPageSize& queueDefault,
    const QList<QPageSize>& supported);
