#pragma once

#include "model/base/CObjectCache.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

class CUser;

// A text with its category that a user keeps ready for new infos. Owned by the in-memory store; a deleted one stays
// there until the store is cleared. Used on the GUI thread.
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
    // The creator as an object for screens, created on first use. C++ code reads the identity from the row.
    CUser* GetCreator();

    const CDefaultInfoRow& GetRow() const { return m_row; }
    // Lets a backend fill the row directly. This emits no signal and doesn't mark the object as modified.
    CDefaultInfoRow& RawRow() { return m_row; }

Q_SIGNALS:
    void TextChanged();
    void CategoryChanged();
    void DeletedChanged();

private:
    void Mark();

    CDefaultInfoRow m_row;
    // The creator is a child of this object.
    CUser* m_creator = nullptr;
};

// Creates a default info of the signed-in user and appends it to the list, which owns it.
CDefaultInfo* CreateDefaultInfo(CObjectCache<CDefaultInfo, CGuid>& infos, CInfoCategory* category);

} // namespace Zadeve
