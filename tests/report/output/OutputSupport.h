#pragma once

#include "report/output/listeners/CPrintNotifier.h"

#include <QApplication>
#include <QDialog>
#include <QMutex>
#include <QTimer>

#include <atomic>
#include <functional>

// A listener that records every event as one line of text.
class Listener : public CPrintNotifier
{
public:
    QStringList Heard() const
    {
        const QMutexLocker locker(&m_mutex);
        return m_heard;
    }

    void OnPrintKwotel(const QCString&) override { Note("catalogue"); }
    void OnBeginSection(const QCString& name) override { Note("begin " + name); }
    void OnEndSection(const QCString& name) override { Note("end " + name); }
    void OnDiscard() override { Note("discard"); }
    void OnCommit() override { Note("commit"); }
    bool AcceptDocumentEvent(PrintEventKind kind, const CPrintDocDefinition*, const CPrintDocument*) override
    {
        Note(QStringLiteral("document %1").arg(static_cast<int>(kind)));
        return accepts;
    }
    void OnPageProgress(PrintEventKind kind, int page) override
    {
        if (kind == PrintEventKind::Sending)
            return Note("sending");
        Note(QStringLiteral("page %1").arg(page));
        if (beforePage)
            beforePage(page);
    }
    void OnRepeatProgress(PrintEventKind, int index, int, const QCString&) override
    {
        Note(QStringLiteral("item %1").arg(index));
    }
    void OnPrintEnd(PrintEventKind) override { Note("done"); }
    bool IsCancelled() override { return cancels; }

    bool accepts = true;
    std::atomic<bool> cancels{false};
    // This is called on the formatter's thread.
    std::function<void(int page)> beforePage;

private:
    void Note(const QString& line)
    {
        const QMutexLocker locker(&m_mutex);
        m_heard.append(line);
    }

    mutable QMutex m_mutex;
    QStringList m_heard;
};

// Acts as the user in the next modal dialog of that class, and cancels it if it is still open then.
template<class Dialog> class InDialog
{
public:
    explicit InDialog(std::function<void(Dialog&)> act)
    {
        QObject::connect(&m_timer, &QTimer::timeout, [this, act] {
            auto* dialog = qobject_cast<Dialog*>(QApplication::activeModalWidget());
            if (!dialog)
                return;
            m_timer.stop();
            m_wasShown = true;
            act(*dialog);
            if (dialog->isVisible())
                static_cast<QDialog*>(dialog)->reject();
        });
        m_timer.start(1);
    }

    bool WasShown() const { return m_wasShown; }

private:
    QTimer m_timer;
    bool m_wasShown = false;
};
