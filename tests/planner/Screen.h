#pragma once

#include <QStringList>
#include <QVariant>

#include <functional>

class QQuickItem;
class QQuickWindow;

// Operates the planner's window, as a person does or through scripts. A step that goes wrong logs a warning.
class Screen
{
public:
    virtual ~Screen() = default;

    // Null while the planner doesn't run.
    virtual QQuickWindow* Window() const = 0;

    // Evaluates JavaScript in the scope of MainWindow.qml.
    QVariant Run(const QString& script);
    // Gives scripts a name for an object.
    void Name(const char* name, QObject* object);
    // Waits until short timers have fired and everything is laid out and painted, however busy the machine is. It
    // doesn't wait for transitions to end.
    void Settle();
    // Handles events until the condition holds. Returns false when it still doesn't after 90 seconds.
    static bool WaitFor(const std::function<bool()>& isReached);

    // Returns the texts of the uppermost dialog or, without one, of the window, also those that are scrolled out of
    // view. An image counts with its tool tip.
    QStringList Texts();
    // True when one of Texts() contains this text.
    bool Shows(const QString& text);
    // Returns the first item with exactly this text, else the first that contains it; null when there is none.
    // `skipped` passes over that many matches.
    QQuickItem* Find(const QString& text, int skipped = 0);

    // Waits for the text, scrolls to it and clicks it.
    void Click(const QString& text, int skipped = 0);
    void Click(QQuickItem* item);
    void Press(Qt::Key key, Qt::KeyboardModifiers modifiers = {});
    // Repeats a key that is held down, as X does: it is released and pressed in the same moment. Qt marks these events
    // as a repetition, but fails to when the planner is busy.
    void Repeat(Qt::Key key, bool isMarked = true);
    void Type(const QString& text);

private:
    QList<QQuickItem*> ItemsInFront();
};
