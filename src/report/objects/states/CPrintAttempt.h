#pragma once

#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/states/CPrintBackupScope.h"
#include "report/output/pages/CPrintPage.h"

#include <optional>

struct CPrintFormatRequest;

// An attempt to lay an object out, with all that it leaves behind on the page: items, running
// text, and what the page notes of its content. On the stack of the formatting call.
class CPrintAttempt
{
public:
    CPrintAttempt(CPrintObject& object, CPrintFormatRequest& request);

    // From now on TakeBack also restores states and variables. That costs a copy of each state.
    void SaveStates() { m_backup.emplace(m_object); }
    // Only from the page. The free area is the caller's to restore.
    void RemoveFromPage();
    // The same, but the items of children that move no edge of the free area stay.
    void RemoveWhatTakesRoom();
    void TakeBack();
    // As TakeBack, but the variables keep their new values.
    void TakeBackLayout();

    bool HasAssignments() const { return m_backup && m_backup->HasAssignments(); }
    // An object waits only because of a heading that this attempt has placed.
    bool HoldsReasonToWait() const;

private:
    void ForgetContent();

    CPrintObject& m_object;
    CPrintFormatRequest& m_request;
    std::optional<CPrintBackupScope> m_backup;
    CPrintPage::Position m_position;
    int m_fragmentCount;
    unsigned m_requestFlags;
    CPrintPageContent::Position m_content;
};
