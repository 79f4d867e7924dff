#pragma once

#include <QObject>
#include <QTimer>

class CAppStore;
class CHubState;
class CUserMessages;

// Writes the user's changes into the local database, and is the one place that tells of a
// save that failed. It runs on the GUI thread and never waits for a worker, so a web service
// that hangs doesn't keep anything from being saved.
class CAgendaSaver : public QObject
{
    Q_OBJECT
public:
    // Who wants a save decides how its failure is told.
    enum class Occasion {
        // The user asked for something that needs the save: told every time.
        Command,
        // The program's own idea: told once, until a save succeeds again.
        Background,
        // The program ends or is reset: not told.
        Ending
    };

    // All three outlive it.
    CAgendaSaver(CAppStore& store, const CHubState& state, CUserMessages& messages);

    // Saves everything, also what the user is typing, because the data may be dropped next.
    // When that fails they must be kept.
    [[nodiscard]] bool SaveEverything(Occasion occasion);
    // Saves all but the info that is being typed. Does nothing while the program closes.
    void SaveInBackground();
    // Saves everything before the window closes, and asks the user when that fails. False
    // when the window has to stay open.
    [[nodiscard]] bool SaveOrAskToClose();

    // From now on no more than an upload interval passes between two saves.
    void StartTimer();
    // For a command that failed to write something else than the user's changes.
    void ReportFailure();
    // The last save failed.
    bool HasUnsavedChanges() const { return m_hasFailed; }

private:
    void NoteOutcome(bool isSaved, Occasion occasion);

    CAppStore& m_store;
    const CHubState& m_state;
    CUserMessages& m_messages;
    QTimer m_timer;
    bool m_hasFailed = false;
    // The user heard of a failure, and no save succeeded since.
    bool m_isFailureKnown = false;
    bool m_isAsking = false;
};
