#pragma once

#include "base/strings/QCString.h"
#include "widgets/handles/QmDialog.h"

#include <QMutex>
#include <QUrl>

class QTextBrowser;

// A modeless window that lists the errors in a file of report definitions. Messages are HTML; the line numbers in them
// are links ("line:12") that open the definition editor. It is made and shown on the GUI thread.
class CDialogErrorReport : public QmDialog
{
    Q_OBJECT
public:
    explicit CDialogErrorReport(const QmWidgetBase* parent);

    void SetPath(const QString& definitionFile) { m_path = definitionFile; }

    // May be called on any thread. A message that repeats the previous one is dropped.
    void AddMessage(const QCString& message);

Q_SIGNALS:
    void postAddMessage(const QCString& message);

public Q_SLOTS:
    void onUrl(const QUrl& url);
    void ReceiveMessage(const QCString& message);

protected:
    void changeEvent(QEvent* event) override;

private:
    void SetupUi();

    QTextBrowser* m_browser = nullptr;
    QStringList m_messages;
    QCString m_path;
    QMutex m_lastMessageMutex;
    QCString m_lastMessage;
};
