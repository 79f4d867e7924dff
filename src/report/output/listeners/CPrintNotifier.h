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
};

// Hears what happens in a print run, and may stop it.
class CPrintNotifier : public CReferenceObject
{
public:
    // What the wizard logs; GUI thread.
    virtual void OnPrintKwotel(const QCString& /*catalogue*/) {}
    virtual void OnDocument(const QCString& /*title*/) {}
    virtual void OnBeginSection(const QCString& /*name*/) {}
    virtual void OnEndSection(const QCString& /*name*/) {}
    virtual void OnValue(const QCString& /*name*/, const QCString& /*value*/) {}
    virtual void OnDiscard() {}
    virtual void OnCommit() {}

    // False refuses to load the definition. Both are null when printing begins. GUI thread.
    virtual bool AcceptDocumentEvent(PrintEventKind, const CPrintDocDefinition*, const CPrintDocument*) { return true; }

    // On the formatter's thread, before and after it lays out a page; pages count from 1.
    virtual void OnPageProgress(PrintEventKind, int /*page*/) {}
    virtual void OnPageFormatted(PrintEventKind, int /*page*/) {}
    // Of a repeat right below the root, on either thread; the index counts from 0.
    virtual void OnRepeatProgress(PrintEventKind, int /*index*/, int /*count*/, const QCString& /*text*/) {}

    // These two come on both threads, also at the same time. A run may tell its end more than once.
    virtual void OnPrintEnd(PrintEventKind) {}
    virtual bool IsCancelled() { return false; }
};
