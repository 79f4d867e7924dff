#include "agendareport/repeat/CPrintDataObjectBase.h"

#include "agendareport/data/CZadevePrintDocument.h"
#include "agendareport/fields/CPrintField.h"
#include "report/objects/repeat/CPrintDataParam.h"
#include "report/objects/repeat/CPrintRepeat.h"

namespace Zadeve {

namespace {

template<class Item, ItemTp... parentKinds> class CPrintDataItem : public CPrintDataObjectBase
{
public:
    explicit CPrintDataItem(const CPrintDataLink& link) : CPrintDataObjectBase(link, {parentKinds...}) {}

    ItemTp GetKind() const override { return Item::Kind; }
    void SetCurrent(const CPrintDataParam& item) override { m_current = ToExpressionObject(Param::GetObject(item)); }

protected:
    void Offer(const Item* item) { m_link.repeat.OfferItem(Param(item)); }

private:
    using Param = CPrintDataParamPtr<Item, static_cast<int>(Item::Kind)>;
};

class CPrintDataStudent : public CPrintDataItem<CPrintedStudent>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        for (const CPrintedStudent* student : m_link.document.GetChoice().students)
            Offer(student);
    }
};

class CPrintDataTeacher : public CPrintDataItem<CPrintedTeacher>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        for (const CPrintedTeacher* teacher : m_link.document.GetChoice().teachers)
            Offer(teacher);
    }
};

class CPrintDataDay : public CPrintDataItem<CPrintedDay, ItemTp::Student, ItemTp::Teacher>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        if (const CPrintedAgenda* agenda = FindAgenda()) {
            for (const CPrintedDay& day : agenda->days)
                Offer(&day);
        }
    }
};

class CPrintDataCourse : public CPrintDataItem<CPrintedCourse, ItemTp::Student, ItemTp::Teacher>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        if (const CPrintedAgenda* agenda = FindAgenda()) {
            for (const CPrintedCourse* course : agenda->courses)
                Offer(course);
        }
    }
};

// Offers the hours of the linked day. When a course is linked too, only that course's hours are offered.
class CPrintDataHour : public CPrintDataItem<CPrintedHour, ItemTp::Day, ItemTp::Course>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        const auto* const day = FindParentObject<CPrintedDay>();
        if (!day)
            return;
        const auto* const course = FindParentObject<CPrintedCourse>();
        for (const CPrintedHour& hour : day->hours) {
            if (!course || (hour.course && hour.course->id == course->id))
                Offer(&hour);
        }
    }
};

class CPrintDataInfo : public CPrintDataItem<CPrintedInfo, ItemTp::Hour>
{
public:
    using CPrintDataItem::CPrintDataItem;

    void RunInitLoop() override
    {
        if (const auto* hour = FindParentObject<CPrintedHour>()) {
            for (const CPrintedInfo& info : hour->infos)
                Offer(&info);
        }
    }
};

} // namespace

CPrintDataObjectBase::CPrintDataObjectBase(const CPrintDataLink& link, std::initializer_list<ItemTp> parentKinds)
    : m_link(link)
{
    for (ItemTp kind : parentKinds)
        m_parents[kind] = nullptr;
}

bool CPrintDataObjectBase::AttachParent(CPrintObject& object)
{
    const auto link = object.IsCollection()
                          ? m_parents.find(static_cast<ItemTp>(object.GetCollection()->GetDataIndex(0)))
                          : m_parents.end();
    if (link != m_parents.end())
        link->second = &object;
    return link != m_parents.end();
}

CPrintObject* CPrintDataObjectBase::GetParentLink(ItemTp kind) const
{
    const auto link = m_parents.find(kind);
    return link == m_parents.end() ? nullptr : link->second;
}

const CExpressionTypedRoot* CPrintDataObjectBase::FindParentObject(ItemTp kind) const
{
    CPrintObject* const parent = GetParentLink(kind);
    const CPrintFoundData found = parent ? parent->FindData(static_cast<int>(kind), {}) : CPrintFoundData();
    return found ? *found.address : nullptr;
}

const CPrintedAgenda* CPrintDataObjectBase::FindAgenda() const
{
    if (const auto* student = FindParentObject<CPrintedStudent>())
        return &m_link.document.GetStudentData(*student);
    const auto* const teacher = FindParentObject<CPrintedTeacher>();
    return teacher ? &m_link.document.GetTeacherData(*teacher) : nullptr;
}

std::unique_ptr<CPrintDataObjectBase> CreatePrintDataProvider(ItemTp kind, const CPrintDataLink& link)
{
    switch (kind) {
    case ItemTp::Student: return std::make_unique<CPrintDataStudent>(link);
    case ItemTp::Teacher: return std::make_unique<CPrintDataTeacher>(link);
    case ItemTp::Day: return std::make_unique<CPrintDataDay>(link);
    case ItemTp::Hour: return std::make_unique<CPrintDataHour>(link);
    case ItemTp::Course: return std::make_unique<CPrintDataCourse>(link);
    case ItemTp::Info: return std::make_unique<CPrintDataInfo>(link);
    default: return nullptr;
    }
}

} // namespace Zadeve
