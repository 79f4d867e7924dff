#include "widgets/dialogs/CDialogErrorReport.h"

#include "base/core/IsGuiThread.h"
#include "widgets/editor/EditorLink.h"

#include <QCoreApplication>
#include <QLabel>
#include <QPushButton>
#include <QTextBrowser>
#include <QVBoxLayout>

CDialogErrorReport::CDialogErrorReport(const QmWidgetBase* parent) : QmDialog(parent)
{
    SetupUi();
    connect(m_browser, &QTextBrowser::anchorClicked, this, &CDialogErrorReport::onUrl);
    qRegisterMetaType<QCString>();
    // Qt queues this connection when a message comes from another thread.
    connect(this, &CDialogErrorReport::postAddMessage, this, &CDialogErrorReport::ReceiveMessage);
    setWindowModality(Qt::NonModal);
}

void CDialogErrorReport::SetupUi()
{
    Q_ASSERT(IsGuiThread());
    setObjectName(QStringLiteral("PRINTDEF_ERROR"));
    resize(460, 337);
    setWindowTitle(QCoreApplication::translate("PRINTDEF_ERROR", "Foutenoverzicht"));

    auto* label = new QLabel(
        QCoreApplication::translate("PRINTDEF_ERROR", "Er zijn fouten gevonden in de afdrukdefinities"), this);
    label->setObjectName(QStringLiteral("ErrorsFound"));
    m_browser = new QTextBrowser(this);
    m_browser->setObjectName(QStringLiteral("text"));
    m_browser->setOpenLinks(false);
    auto* close = new QPushButton(QCoreApplication::translate("PRINTDEF_ERROR", "&Sluit"), this);
    close->setObjectName(QStringLiteral("Close"));
    connect(close, &QPushButton::clicked, this, &QDialog::accept);

    auto* layout = new QVBoxLayout(this);
    layout->setObjectName(QStringLiteral("verticalLayout"));
    layout->addWidget(label);
    layout->addWidget(m_browser);
    layout->addWidget(close);
}

void CDialogErrorReport::AddMessage(const QCString& message)
{
    {
        const QMutexLocker lock(&m_lastMessageMutex);
        if (message == m_lastMessage)
            return;
        m_lastMessage = message;
    }
    Q_EMIT postAddMessage(message);
}

void CDialogErrorReport::ReceiveMessage(const QCString& message)
{
    Q_ASSERT(IsGuiThread());
    m_messages += message;
    m_browser->append(message);
}

void CDialogErrorReport::changeEvent(QEvent* event)
{
    QmDialog::changeEvent(event);
    if (event->type() != QEvent::PaletteChange)
        return;
    // A link gets its colour when its text is read, and by default that of the application's palette.
    m_browser->document()->setDefaultStyleSheet(QStringLiteral("a { color: %1 }").arg(palette().link().color().name()));
    m_browser->clear();
    for (const QString& message : qAsConst(m_messages))
        m_browser->append(message);
}

void CDialogErrorReport::onUrl(const QUrl& url)
{
    // Where the editor isn't installed, the message still names the line.
    static_cast<void>(OpenInEditor(m_path, url.toString()));
}
