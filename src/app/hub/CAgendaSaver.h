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
    // The occasion of a save decides whether the user is told of its failure.
    enum class Occasion {
        // The user asked for something that needs the save. Every failure is told.
        Command,
        // The program saves by itself. A failure is told once, and again only after a save has succeeded.
        Background,
        // The program ends or is reset. A failure is left to the caller.
        Ending
    };

    // The store, the state and the messages must outlive the saver.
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
    // Shows the message of a failed save, for a command that failed to write something other than the user's changes.
    void ReportFailure();
    // True when the last save failed.
    bool HasUnsavedChanges() const { return m_hasFailed; }

private:
    void NoteOutcome(bool isSaved, Occasion occasion);

    CAppStore& m_store;
    const CHubState& m_state;
    CUserMessages& m_messages;
    QTimer m_timer;
    bool m_hasFailed = false;
    // True when the user was told of a failure and no save has succeeded since.
    bool m_isFailureKnown = false;
    bool m_isAsking = false;
};
