#pragma once

#include <QObject>

// Something that the user can do or switch on, as tool bar and menus show it.
class CAction : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString text READ GetText WRITE SetText NOTIFY NameChanged)
    Q_PROPERTY(QString icon READ GetIcon WRITE SetIcon NOTIFY IconChanged)
    Q_PROPERTY(bool separator READ IsSeparator WRITE SetSeparator NOTIFY SeparatorChanged)
    Q_PROPERTY(bool checkable READ IsCheckable WRITE SetCheckable NOTIFY CheckableChanged)
    Q_PROPERTY(bool checked READ IsChecked WRITE SetChecked NOTIFY CheckedChanged)
    Q_PROPERTY(bool visible READ IsVisible WRITE SetVisible NOTIFY VisibleChanged)
    Q_PROPERTY(bool enabled READ IsEnabled WRITE SetEnabled NOTIFY EnabledChanged)
public:
    explicit CAction(QObject* parent = nullptr) : QObject(parent) {}
    CAction(const QString& text, const QString& icon, QObject* parent = nullptr)
        : QObject(parent), m_text(text), m_icon(icon)
    {
    }
    explicit CAction(bool separator, QObject* parent = nullptr) : QObject(parent), m_isSeparator(separator) {}

    const QString& GetText() const { return m_text; }
    // The path of an image without its extension, relative to the folder of the screens.
    const QString& GetIcon() const { return m_icon; }
    bool IsSeparator() const { return m_isSeparator; }
    bool IsCheckable() const { return m_isCheckable; }
    bool IsChecked() const { return m_isChecked; }
    bool IsVisible() const { return m_isVisible; }
    bool IsEnabled() const { return m_isEnabled; }

    void SetText(const QString& text) { Set(m_text, text, &CAction::NameChanged); }
    void SetIcon(const QString& icon) { Set(m_icon, icon, &CAction::IconChanged); }
    void SetSeparator(bool separator) { Set(m_isSeparator, separator, &CAction::SeparatorChanged); }
    void SetCheckable(bool checkable) { Set(m_isCheckable, checkable, &CAction::CheckableChanged); }
    void SetChecked(bool checked);
    void SetVisible(bool visible) { Set(m_isVisible, visible, &CAction::VisibleChanged); }
    void SetEnabled(bool enabled) { Set(m_isEnabled, enabled, &CAction::EnabledChanged); }

    // Actions that are given the same pointer form a group, of which only one is checked. The pointer holds that
    // action, and belongs to whoever made the group.
    void SetGroup(CAction** group) { m_group = group; }

public Q_SLOTS:
    // Emits triggered once the current event has been handled. A checkable action is checked, never unchecked.
    void Trigger();

Q_SIGNALS:
    void NameChanged();
    void IconChanged();
    void SeparatorChanged();
    void CheckableChanged();
    void CheckedChanged();
    void VisibleChanged();
    void EnabledChanged();
    void triggered();

private:
    template<class Value> void Set(Value& field, const Value& value, void (CAction::*changed)())
    {
        if (field == value)
            return;
        field = value;
        Q_EMIT(this->*changed)();
    }

    QString m_text;
    QString m_icon;
    bool m_isSeparator = false;
    bool m_isCheckable = false;
    bool m_isChecked = false;
    bool m_isVisible = true;
    bool m_isEnabled = true;
    CAction** m_group = nullptr;
};
