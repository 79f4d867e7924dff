#pragma once

#include "report/objects/states/CPrintBackupScope.h"
#include "report/output/pages/CPrintPage.h"

struct CPrintFormatRequest;

// An attempt to lay an object out, with all that it leaves behind on the page: items, running
// text, and that the page has content. On the stack of the formatting call.
class CPrintAttempt
{
public:
    CPrintAttempt(CPrintObject& object, CPrintFormatRequest& request);

    // From now on TakeBack also restores states and variables. That costs a copy of each.
    void SaveStates() { m_backup.Begin(m_object, true); }
    // Only from the page. The free area is the caller's to restore.
    void RemoveFromPage();
    void TakeBack();

    bool PageHadContent() const { return m_pageHadContent; }

private:
    CPrintObject& m_object;
    CPrintFormatRequest& m_request;
    CPrintBackupScope m_backup;
    CPrintPage::Position m_position;
    int m_fragmentCount;
    unsigned m_requestFlags;
    bool m_pageHadContent;
};
