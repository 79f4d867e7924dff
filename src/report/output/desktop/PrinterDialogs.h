#pragma once

#include <QList>
#include <QPageSize>

class QPrinter;
class QWidget;

// Qt's dialogs for a printer, without the choices that a report overrules. Both return false when the user cancels.

// The report keeps its paper size, unless the user chooses another one.
bool AskForPrinter(QPrinter& printer, QWidget* parent = nullptr);
bool AskForPaperSize(QPrinter& printer, QWidget* parent);

// The print dialog always starts from the queue's default size. So when it leaves that one, nobody chose it, and the
// report's own size is printed if the queue has it.
QPageSize GetSizeAfterDialog(const QPageSize& own, const QPageSize& left, const QPageSize& queueDefault,
    const QList<QPageSize>& supported);
