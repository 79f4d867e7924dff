#include "widgets/dialogs/MessageBox.h"

#include "base/core/IsGuiThread.h"
#include "widgets/handles/CWaitCursorScope.h"
#include "widgets/handles/QmWidgetBase.h"

#include <QApplication>
#include <QKeyEvent>
#include <QMessageBox>
#include <QPointer>

namespace {

QPointer<QWidget> mainWidget;
QString defaultCaption;

struct ButtonSet
{
    QMessageBox::StandardButtons buttons;
    // The default button for DefaultFirst, DefaultSecond and DefaultThird. NoButton leaves the choice to Qt.
    QMessageBox::StandardButton defaults[3];
};

const ButtonSet& GetButtonSet(int flags)
{
    using Box = QMessageBox;
    static const ButtonSet sets[] = {
        {Box::Ok, {Box::Ok, Box::Ok, Box::Ok}},
        {Box::Ok | Box::Cancel, {Box::Ok, Box::Cancel, Box::Ok}},
        {Box::Abort | Box::Retry | Box::Ignore, {Box::Abort, Box::Retry, Box::Ignore}},
        {Box::Yes | Box::No | Box::Cancel, {Box::Yes, Box::No, Box::Cancel}},
        {Box::Yes | Box::No, {Box::Yes, Box::No, Box::NoButton}},
        {Box::Retry | Box::Cancel, {Box::Retry, Box::Cancel, Box::NoButton}},
    };
    const int set = flags & 0xf;
    return sets[set < int(std::size(sets)) ? set : 0];
}

QMessageBox::Icon GetIcon(int flags)
{
    switch (flags & 0xf0) {
    case UserHooks::IconStop: return QMessageBox::Critical;
    case UserHooks::IconQuestion: return QMessageBox::Question;
    case UserHooks::IconExclamation: return QMessageBox::Warning;
    case UserHooks::IconInformation: return QMessageBox::Information;
    default: return QMessageBox::NoIcon;
    }
}

// Left to itself, Qt takes Escape and closing the window for a click on a button of its choice.
class CCancellableBox : public QMessageBox
{
public:
    using QMessageBox::QMessageBox;

protected:
    void closeEvent(QCloseEvent*) override { reject(); }
    void keyPressEvent(QKeyEvent* event) override
    {
        if (event->matches(QKeySequence::Cancel))
            reject();
        else
            QMessageBox::keyPressEvent(event);
    }
};

} // namespace

void PrepareMessageBox(QMessageBox& box, const QString& text, const QString& caption, int flags, int helpId)
{
    const ButtonSet& set = GetButtonSet(flags);
    box.setStandardButtons(set.buttons);
    const int choice = flags >> 8 & 0xf;
    if (choice < 3 && set.defaults[choice] != QMessageBox::NoButton)
        box.setDefaultButton(set.defaults[choice]);
    box.setIcon(GetIcon(flags));
    box.setWindowTitle(caption);
    box.setText(text);
    if (helpId == 0)
        box.setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    box.setWindowModality(Qt::WindowModal);
}

int StandardButtonToId(int button)
{
    switch (button) {
    case QMessageBox::Ok: return UserHooks::Ok;
    case QMessageBox::Yes: return UserHooks::Yes;
    case QMessageBox::No: return UserHooks::No;
    case QMessageBox::Abort: return UserHooks::Abort;
    case QMessageBox::Retry: return UserHooks::Retry;
    case QMessageBox::Ignore: return UserHooks::Ignore;
    default: return UserHooks::Cancel;
    }
}

int ShowMessageBox(const QString& text, const QString& caption, int flags, int helpId, QWidget* parent)
{
    Q_ASSERT(IsGuiThread());
    const CWaitCursorPause pause;
    CCancellableBox box(parent);
    PrepareMessageBox(box, text, caption, flags, helpId);
    // The planner's own window is no widget, so it can't be the parent. A click there would leave the box behind it,
    // and nothing could be printed until somebody finds the box.
    if (!parent)
        box.setWindowModality(Qt::ApplicationModal);
    box.exec();
    const QAbstractButton* clicked = box.clickedButton();
    return clicked ? StandardButtonToId(box.standardButton(const_cast<QAbstractButton*>(clicked))) : UserHooks::Cancel;
}

int MessageBoxText(const QString& text, int flags, int helpId)
{
    return ShowMessageBox(text, GetDefaultCaption(), flags, helpId, GetMessageBoxParent());
}

int MessageBoxCaption(const QString& text, const QString& caption, int flags, int helpId)
{
    return ShowMessageBox(text, caption, flags, helpId, GetMessageBoxParent());
}

int MessageBoxCaptionOwned(const QString& text, const QString& caption, int flags, int helpId,
    const QmWidgetBase* owner)
{
    return ShowMessageBox(text, caption, flags, helpId, QmWidgetBase::GetWidget(owner));
}

int MessageBoxOwned(QWidget* parent, const QString& text, const QString& caption, int flags)
{
    return ShowMessageBox(text, caption, flags, 0, parent);
}

int MessageBoxOwned(QWidget* parent, const QString& text, int flags)
{
    return ShowMessageBox(text, {}, flags, 0, parent);
}

int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, const QString& caption, int flags)
{
    return ShowMessageBox(text, caption, flags, 0, QmWidgetBase::GetWidget(owner));
}

int MessageBoxOwned(const QmWidgetBase* owner, const QString& text, int flags)
{
    return ShowMessageBox(text, {}, flags, 0, QmWidgetBase::GetWidget(owner));
}

QWidget* GetMessageBoxParent()
{
    if (mainWidget)
        return mainWidget;
    QWidget* focus = QApplication::focusWidget();
    return focus ? focus->window() : nullptr;
}

void SetMessageBoxParent(QWidget* widget)
{
    mainWidget = widget;
}

QString GetDefaultCaption()
{
    return defaultCaption.isEmpty() ? QCoreApplication::applicationName() : defaultCaption;
}

void SetDefaultCaption(const QString& caption)
{
    defaultCaption = caption;
}
