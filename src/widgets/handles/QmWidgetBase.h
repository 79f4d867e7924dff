#pragma once

#include "base/core/CCheckClassDerivates.h"

#include <QPointer>
#include <QWidget>

// A handle on a widget, with a class that can be asked for at run time. It doesn't own the
// widget. GUI thread; but for GetWidget, the widget must be there.
class QmWidgetBase : public CCheckClassDerivates
{
public:
    ZN_OBJECT_CLASS(QmWidgetBase, CCheckClassDerivates)

    explicit QmWidgetBase(QWidget* widget = nullptr) : m_widget(widget) {}

    // Null when there is none, or no longer one.
    QWidget* GetWidget() const { return m_widget; }
    // Of a handle that may be null itself.
    static QWidget* GetWidget(const QmWidgetBase* handle) { return handle ? handle->GetWidget() : nullptr; }
    void AttachWidget(QWidget* widget) { m_widget = widget; }

    // Called once before a dialog, or the wizard of a page, opens: fills the controls.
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

    // Schedule a repaint of the rectangle; an empty one means the whole widget.
    void UpdateRect(const QRect& rect) { rect.isEmpty() ? m_widget->update() : m_widget->update(rect); }
    void InvalidateRect(const QRect& rect = {}) { UpdateRect(rect); }

    void GrabMouse() { m_widget->grabMouse(); }
    void ReleaseMouse() { m_widget->releaseMouse(); }
    void BringToFront();
    void ShowOrHide(bool visible);
    // Returns the former colour.
    QRgb SetBackgroundColor(QRgb color);

    // The numbers are those that callers store.
    enum class Show : int {
        Hide = 0,
        Normal = 1,
        ShowMinimized = 2,
        ShowMaximized = 3,
        NoActivate = 4,
        Show = 5,
        // Visibility stays as it is.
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

// The handle for the whole screen, which has no widget.
QmWidgetBase* GetDesktopWidgetBase();
