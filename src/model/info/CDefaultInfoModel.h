#pragma once

#include "model/info/CDefaultInfo.h"

#include <QAbstractListModel>

namespace Zadeve {

// The user's default infos, in the order they came; deleted ones keep their row. GUI
// thread.
class CDefaultInfoModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Roles { Display = Qt::DisplayRole, ModelData = Qt::UserRole };

    // The store's list. Not owned.
    explicit CDefaultInfoModel(CObjectCache<CDefaultInfo, CGuid>& infos, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    Q_INVOKABLE Zadeve::CDefaultInfo* Add(Zadeve::CInfoCategory* category);

private:
    CObjectCache<CDefaultInfo, CGuid>& m_infos;
};

} // namespace Zadeve
