#pragma once

#include "model/base/CListModel.h"

class CLanguageSelection;

// The languages as the settings screen lists them. Ticking one switches to it.
class CLanguageModel : public Zadeve::CListModel
{
    Q_OBJECT
public:
    // The selection becomes the parent.
    explicit CLanguageModel(CLanguageSelection* selection);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    Qt::ItemFlags flags(const QModelIndex& index) const override;

protected:
    int CountRows() const override;

private:
    CLanguageSelection& m_selection;
};
