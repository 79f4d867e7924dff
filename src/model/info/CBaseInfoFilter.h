#pragma once

#include <QObject>

namespace Zadeve {

class CInfo;

// Decides which infos a view shows; this one lets all pass. GUI thread.
class CBaseInfoFilter : public QObject
{
    Q_OBJECT
    // Always true: a binding that reads it is evaluated again when the filter changes.
    Q_PROPERTY(bool changed READ IsChanged NOTIFY FilterChanged)
public:
    explicit CBaseInfoFilter(QObject* parent = nullptr) : QObject(parent) {}

    Q_INVOKABLE virtual bool IsVisible(Zadeve::CInfo* info);
    bool IsChanged() const { return true; }

Q_SIGNALS:
    void FilterChanged();
};

} // namespace Zadeve
