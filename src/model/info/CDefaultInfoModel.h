#pragma once

#include "model/base/CListModel.h"
#include "model/info/CDefaultInfo.h"

namespace Zadeve {

// The user's default infos, in the order they came; deleted ones keep their row. Used on the GUI thread.
class CDefaultInfoModel : public CListModel
{
    Q_OBJECT
public:
    // The list belongs to the in-memory store and must outlive the model.
    explicit CDefaultInfoModel(CObjectCache<CDefaultInfo, CGuid>& infos, QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    Q_INVOKABLE Zadeve::CDefaultInfo* Add(Zadeve::CInfoCategory* category);

protected:
    int CountRows() const override;

private:
    CObjectCache<CDefaultInfo, CGuid>& m_infos;
};

} // namespace Zadeve
