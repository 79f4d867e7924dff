#include "sync/tables/CWebSynchronizerNotifier.h"

namespace {

CWebSynchronizerNotifier* current = nullptr;

} // namespace

CWebSynchronizerNotifier::CWebSynchronizerNotifier(QObject* parent) : QObject(parent)
{
    qRegisterMetaType<QList<CTableStatus::Table>>("QList<CTableStatus::Table>");
}

CWebSynchronizerNotifier::~CWebSynchronizerNotifier()
{
    if (current == this)
        current = nullptr;
}

CWebSynchronizerNotifier* CWebSynchronizerNotifier::GetCurrent()
{
    return current;
}
void CWebSynchronizerNotifier::SetCurrent(CWebSynchronizerNotifier* notifier)
{
    current = notifier;
}
