#include "model/agenda/CHours.h"

#include "model/agenda/CHour.h"

namespace Zadeve {

CHours::CHours(Owning owning, QObject* parent) : QAbstractListModel(parent), m_owning(owning) {}

CHours::~CHours() { Clear(); }

int CHours::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : m_hours.size(); }

QVariant CHours::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

QHash<int, QByteArray> CHours::roleNames() const { return {{Display, "display"}, {ModelData, "modelData"}}; }

void CHours::Clear()
{
    // BODY
}

void CHours::Fill(const CCourseDay&, CDay*)
{
    // BODY
}

void CHours::Add(CHour*)
{
    // BODY
}

void CHours::Append(CHour*)
{
    // BODY
}

void CHours::Remove(CHour*)
{
    // BODY
}

int CHours::InsertPosition(CHour*) const
{
    // BODY
    return 0;
}

bool CHours::Reposition(CHour*)
{
    // BODY
    return false;
}

} // namespace Zadeve
