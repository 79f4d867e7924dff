#pragma once

#include "model/absence/CAbsentTypes.h"

#include <QAbstractListModel>

namespace Zadeve {

// The kinds of attendance for the screens. GUI thread.
class CAbsentTypeModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Roles { Display = Qt::DisplayRole, ModelData = Qt::UserRole };

    // Not owned.
    explicit CAbsentTypeModel(const CAbsentTypes& types, QObject* parent = nullptr) : QAbstractListModel(parent), m_types(types) {}

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    const CAbsentTypes& m_types;
};

} // namespace Zadeve
