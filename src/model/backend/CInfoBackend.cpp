#include "model/backend/CInfoBackend.h"

#include "base/core/IsGuiThread.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CInfoColorBackend.h"
#include "model/backend/CInfoLinkBackend.h"
#include "model/backend/CSaveTransaction.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoColor.h"
#include "model/info/CInfos.h"

namespace Zadeve {

namespace {

bool HasSomethingToSave(const CInfo& info)
{
    const CInfoColor* color = info.FindInfoColor();
    const std::vector<CInfoLink>* links = info.FindLinks();
    const auto isModified = [](const CInfoLink& link) { return link.IsModified(); };
    return info.IsModified() || (color && color->IsModified())
           || (links && std::any_of(links->begin(), links->end(), isModified));
}

} // namespace

CInfoBackend::CInfoBackend() = default;
CInfoBackend::~CInfoBackend() = default;

bool CInfoBackend::SaveInfos(CInfos& infos, Saving saving)
{
    // Infos are read back in the order of their rows. Of those that share a key the collection has the newest first, so
    // it is written from its end.
    QList<CInfo*> all;
    for (const auto& entry : infos.GetEntries())
        all.prepend(entry.second);
    return SaveInfos(all, saving);
}

bool CInfoBackend::SaveInfo(CInfo& info, Saving saving)
{
    return SaveInfos({&info}, saving);
}

bool CInfoBackend::SaveInfos(QList<CInfo*> infos, Saving saving)
{
    Q_ASSERT(IsGuiThread());
    const auto isLeftOut = [saving](const CInfo* info) {
        return (saving == Saving::SkipEdited && info->IsEditing()) || !HasSomethingToSave(*info);
    };
    infos.erase(std::remove_if(infos.begin(), infos.end(), isLeftOut), infos.end());
    if (infos.isEmpty())
        return true;
    const std::unique_ptr<CSaveTransaction> transaction = BeginSave();
    // A row that is refused doesn't stop the other rows from being saved.
    bool isSaved = true;
    for (CInfo* info : qAsConst(infos))
        isSaved &= SaveParts(*info);
    return transaction->Commit() && isSaved;
}

bool CInfoBackend::SaveParts(CInfo& info)
{
    bool isSaved = !info.IsModified() || WriteRow(info);
    CInfoColor* const color = info.FindInfoColor();
    if (color && color->IsModified()) {
        if (!m_colorBackend)
            m_colorBackend = CreateInfoColorBackend();
        isSaved &= m_colorBackend->WriteRow(*color);
    }
    return SaveLinks(info) && isSaved;
}

bool CInfoBackend::SaveLinks(CInfo& info)
{
    bool isSaved = true;
    std::vector<CInfoLink>* const links = info.FindLinks() ? info.GetLinks() : nullptr;
    for (std::size_t i = 0; links && i < links->size(); ++i) {
        CInfoLink& link = (*links)[i];
        if (!link.IsModified())
            continue;
        if (!m_linkBackend)
            m_linkBackend = CreateInfoLinkBackend();
        isSaved &= m_linkBackend->WriteRow(link);
    }
    return isSaved;
}

} // namespace Zadeve
