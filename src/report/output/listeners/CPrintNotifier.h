#pragma once

#include "base/core/CReferenceObject.h"
#include "base/strings/QCString.h"

class CPrintDocDefinition;
class CPrintDocument;

// The step of a print run that an event belongs to.
enum class PrintEventKind {
    BeginPrinting = 1,
    Initializing = 2,
    Formatting = 3,
    // A definition was chosen, to be printed or to be written into a file.
    LoadForPrinting = 4,
    LoadForWriting = 5,
    // The finished jobs go to the printer's queue.
    Sending = 6,
};

// A listener that is told what happens in a print run, and may cancel the run.
class CPrintNotifier : public CReferenceObject
{
public:
    // These pass on what the wizard logs (see CPrintLog). They are called on the GUI thread.
    virtual void OnPrintKwotel(const QCString& /*catalogue*/) {}
    virtual void OnDocument(const QCString& /*title*/) {}
    virtual void OnBeginSection(const QCString& /*name*/) {}
    virtual void OnEndSection(const QCString& /*name*/) {}
    virtual void OnValue(const QCString& /*name*/, const QCString& /*value*/) {}
    virtual void OnDiscard() {}
    virtual void OnCommit() {}

    // Called on the GUI thread. Returning false prevents the definition from being loaded. For BeginPrinting both
    // pointers are null and the result is ignored.
    virtual bool AcceptDocumentEvent(PrintEventKind, const CPrintDocDefinition*, const CPrintDocument*) { return true; }

    // These are called on the formatter's thread, before and after it lays out a page. Pages count from 1. The first is
    // also called on the GUI thread, with the last page, when sending begins.
    virtual void OnPageProgress(PrintEventKind, int /*page*/) {}
    virtual void OnPageFormatted(PrintEventKind, int /*page*/) {}
    // Reports the progress of a top-level repeat, on the GUI thread or the formatter's. The index counts from 0.
    virtual void OnRepeatProgress(PrintEventKind, int /*index*/, int /*count*/, const QCString& /*text*/) {}

    // These two may be called on both threads at the same time. OnPrintEnd may be called more than once for a run.
    virtual void OnPrintEnd(PrintEventKind) {}
    virtual bool IsCancelled() { return false; }
};
