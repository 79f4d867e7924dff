#pragma once

#include "model/base/CObjectCache.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

class CUser;

// A text with its category that a user keeps ready for new infos. Owned by the
// in-memory store; a deleted one stays there until the store is cleared. GUI thread.
class CDefaultInfo : public QObject, public CModifiedItem
{
    Q_OBJECT
    Q_PROPERTY(QString text READ GetText WRITE SetText NOTIFY TextChanged)
    Q_PROPERTY(Zadeve::CInfoCategory* category READ GetCategory WRITE SetCategory NOTIFY CategoryChanged)
    Q_PROPERTY(bool deleted READ IsDeleted WRITE SetDeleted NOTIFY DeletedChanged)
    Q_PROPERTY(Zadeve::CUser* creator READ GetCreator CONSTANT)
public:
    explicit CDefaultInfo(QObject* parent = nullptr) : QObject(parent) {}

    QString GetText() const { return m_row.text; }
    void SetText(const QString& text);
    CInfoCategory* GetCategory() const;
    void SetCategory(Zadeve::CInfoCategory* category);
    bool IsDeleted() const { return !m_row.deleted.IsNull(); }
    void SetDeleted(bool deleted);
    // For screens; the identity is in the row.
    CUser* GetCreator();

    const CDefaultInfoRow& GetRow() const { return m_row; }
    // For backends: what is written there tells nobody and marks nothing.
    CDefaultInfoRow& RawRow() { return m_row; }

Q_SIGNALS:
    void TextChanged();
    void CategoryChanged();
    void DeletedChanged();

private:
    void Mark();

    CDefaultInfoRow m_row;
    // A child of this object.
    CUser* m_creator = nullptr;
};

// A new one of the signed-in user, at the end of the list.
CDefaultInfo* CreateDefaultInfo(CObjectCache<CDefaultInfo, CGuid>& infos, CInfoCategory* category);

} // namespace Zadeve
