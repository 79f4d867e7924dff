#pragma once

#include <QAbstractListModel>

class CLanguageSelection;

// The languages as the settings screen lists them. Ticking one switches to it.
class CLanguageModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Role { Display = Qt::DisplayRole, CheckState = Qt::CheckStateRole };

    // The selection becomes the parent.
    explicit CLanguageModel(CLanguageSelection* selection);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    Qt::ItemFlags flags(const QModelIndex& index) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    CLanguageSelection& m_selection;
};
