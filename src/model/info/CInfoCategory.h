#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A kind of info that the school defines, such as homework or test. Owned by the in-memory store.
class CInfoCategory : public QObject, public CExpressionTypedRoot, public CInfoCategoryRow
{
    Q_OBJECT
    Q_PROPERTY(bool inSurvey READ IsInSurvey CONSTANT)
    Q_PROPERTY(bool isPrivate READ IsPrivate CONSTANT)
    Q_PROPERTY(bool isActivity READ IsActivity CONSTANT)
    Q_PROPERTY(QString name READ GetName CONSTANT)
    Q_PROPERTY(QColor color READ GetColor CONSTANT)
    Q_PROPERTY(bool colorValid READ IsColorValid CONSTANT)
public:
    explicit CInfoCategory(QObject* parent = nullptr) : QObject(parent) {}

    // True when the views show this category unless the user hides it. Other categories are hidden by default.
    bool IsInSurvey() const { return options & InSurvey; }
    bool IsPrivate() const { return options & Private; }
    bool IsActivity() const { return options & Activity; }
    QString GetName() const { return name; }
    QColor GetColor() const { return color; }
    bool IsColorValid() const { return color.isValid(); }
};

} // namespace Zadeve
