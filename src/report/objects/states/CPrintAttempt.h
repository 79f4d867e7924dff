#pragma once

#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/states/CPrintBackupScope.h"
#include "report/output/pages/CPrintPage.h"

#include <optional>

struct CPrintFormatRequest;

// An attempt to lay an object out that can be taken back. It notes how far the page's items, the running text and the
// CPrintPageContent had come when it began. It lives on the stack of a Format call; destroying it keeps the layout.
class CPrintAttempt
{
public:
    CPrintAttempt(CPrintObject& object, CPrintFormatRequest& request);

    // Makes TakeBack restore the states and variables too, to their values at this call. It costs a copy of each state.
    void SaveStates() { m_backup.emplace(m_object); }
    // Removes what the attempt put on the page, but leaves the states alone. The caller restores the free area.
    void RemoveFromPage();
    // Like RemoveFromPage, but keeps the items of children that move no edge of the free area.
    void RemoveWhatTakesRoom();
    // Does RemoveFromPage and restores the request's flags, and whatever SaveStates has saved.
    void TakeBack();
    // Like TakeBack, but the variables keep their new values.
    void TakeBackLayout();

    bool HasAssignments() const { return m_backup && m_backup->HasAssignments(); }
    // True when an object waits only because of a heading that this attempt has placed.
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
