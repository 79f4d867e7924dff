#pragma once

#include "model/absence/CAbsentTypes.h"
#include "model/base/CListModel.h"

namespace Zadeve {

// Lists the kinds of attendance for the screens. Used on the GUI thread.
class CAbsentTypeModel : public CListModel
{
    Q_OBJECT
public:
    // The types aren't owned and must outlive the model.
    explicit CAbsentTypeModel(const CAbsentTypes& types, QObject* parent = nullptr) : CListModel(parent), m_types(types)
    {
    }

    QVariant data(const QModelIndex& index, int role) const override;

protected:
    int CountRows() const override;

private:
    const CAbsentTypes& m_types;
};

} // namespace Zadeve
