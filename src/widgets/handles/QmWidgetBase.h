#pragma once

#include "base/core/CCheckClassDerivates.h"

#include <QPointer>
#include <QWidget>

// The base of all handles. A handle wraps a Qt widget, which it doesn't own, and has a class that can be asked for at
// run time. Handles are used on the GUI thread, and their operations need the widget to exist unless they say
// otherwise.
class QmWidgetBase : public CCheckClassDerivates
{
public:
    ZN_OBJECT_CLASS(QmWidgetBase, CCheckClassDerivates)

    explicit QmWidgetBase(QWidget* widget = nullptr) : m_widget(widget) {}

    // Returns null when no widget is attached or it has been destroyed.
    QWidget* GetWidget() const { return m_widget; }
    // This form also accepts a null handle.
    static QWidget* GetWidget(const QmWidgetBase* handle) { return handle ? handle->GetWidget() : nullptr; }
    void AttachWidget(QWidget* widget) { m_widget = widget; }

    // A dialog or wizard page fills its controls here. It is called once, before the dialog or wizard opens.
    virtual int OnInitDialog() { return 1; }
    // Lets the widget set itself up when it is a QmView; does nothing for any other.
    void SendInitialUpdate();

    QObject* GetParent() const { return m_widget->parent(); }
    void SetEnabled(bool enabled) { m_widget->setEnabled(enabled); }
    bool IsEnabled() const { return m_widget->isEnabled(); }
    bool IsVisible() const { return m_widget->isVisible(); }
    bool HasFocus() const { return m_widget->hasFocus(); }
    void SetToolTip(const QString& text) { m_widget->setToolTip(text); }
    QString GetWindowTitle() const { return m_widget->windowTitle(); }
    void SetWindowTitle(const QString& title) { m_widget->setWindowTitle(title); }

    void SetGeometry(const QRect& rect) { m_widget->setGeometry(rect); }
    // Sets position and size. Of the flags only ShowWindowFlag counts, which also shows the widget.
    void SetWindowPos(const QRect& rect, unsigned flags);
    static constexpr unsigned ShowWindowFlag = 0x40;
    QRect GetClientRect() const { return m_widget->rect(); }
    QRect GetWindowRect() const { return MapRectToGlobal(m_widget->rect()); }
    QPoint MapPointToGlobal(const QPoint& point) const { return m_widget->mapToGlobal(point); }
    QPoint MapPointFromGlobal(const QPoint& point) const { return m_widget->mapFromGlobal(point); }
    QRect MapRectToGlobal(const QRect& rect) const { return {MapPointToGlobal(rect.topLeft()), rect.size()}; }
    QRect MapRectFromGlobal(const QRect& rect) const { return {MapPointFromGlobal(rect.topLeft()), rect.size()}; }

    // These schedule a repaint of the rectangle; an empty rectangle means the whole widget.
    void UpdateRect(const QRect& rect) { rect.isEmpty() ? m_widget->update() : m_widget->update(rect); }
    void InvalidateRect(const QRect& rect = {}) { UpdateRect(rect); }

    void GrabMouse() { m_widget->grabMouse(); }
    void ReleaseMouse() { m_widget->releaseMouse(); }
    void BringToFront();
    void ShowOrHide(bool visible);
    // Returns the former colour.
    QRgb SetBackgroundColor(QRgb color);

    // The commands of ShowWindow. Several of them simply show the widget.
    enum class Show : int {
        Hide = 0,
        Normal = 1,
        ShowMinimized = 2,
        ShowMaximized = 3,
        NoActivate = 4,
        Show = 5,
        // Unlike ShowMinimized, this doesn't show a hidden window.
        Minimize = 6,
        MinimizedNoActivate = 7,
        NotActive = 8,
        Restore = 9,
        Default = 10,
        ForceMinimize = 11,
    };
    void ShowWindow(Show command);

private:
    QPointer<QWidget> m_widget;
};

// Returns the handle that stands for the whole screen. It has no widget.
QmWidgetBase* GetDesktopWidgetBase();
