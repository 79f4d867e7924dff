#include "grid/buttons/CCellValProp.h"

#include "grid/buttons/CCellButton.h"

#include <QCoreApplication>

namespace {

CCellProperty::EllipsisAction& DefaultEllipsisAction()
{
    static CCellProperty::EllipsisAction action;
    return action;
}

} // namespace

void CCellValProp::Clear(CellParts parts)
{
    if (!parts.testFlag(CellPart::OnlyNamed))
        m_property.Clear();
    CCellValue::Clear(parts);
}

std::optional<QCString> CCellValProp::FindText(int value, int form) const
{
    CCellValue found;
    if (!m_property.GetList().Lookup(value, GridIndex::NotSet, form, found))
        return {};
    return found.text;
}

void CCellValProp::SetInteger(int value, int radix)
{
    if (!m_property.HasList()) {
        CCellValue::SetInteger(value, radix);
        return;
    }
    SetIntegerValue(value, radix);
    text = FindText(value, 0).value_or(text);
}

void CCellValProp::SetFromList(CellKind kind, int id)
{
    SetKind(kind);
    SetValue(id);
    text = FindText(id, ListSelection().form).value_or(QCString());
    flags.setFlag(CellFlag::DecimalAlignment, false);
}

void CCellValProp::TakeCheckTextFromList()
{
    if (const auto found = FindText(IsChecked(), 0); found && !found->isEmpty())
        text = *found;
}

void CCellValProp::SetTextListValue(const CStringTokenizer* texts)
{
    m_property.SetTextList(texts);
    SetKind(CellKind::UInteger);
}

void CCellValProp::SetListObjectValue(const CCellListObject* object)
{
    m_property.SetListObject(object);
    if (object)
        SetKind(object->GetValueKind());
}

void CCellValProp::SetEllipsisAction(CCellProperty::EllipsisAction action, const CEllipsisContext& context, bool show)
{
    m_property.ellipsisAction = std::move(action);
    m_property.ellipsisContext = context;
    flags.setFlag(CellFlag::ShowEllipsis, show);
}

void CCellValProp::SetDefaultEllipsisAction(const QString& title, int data, bool show)
{
    if (DefaultEllipsisAction())
        SetEllipsisAction(DefaultEllipsisAction(),
            {title.isEmpty() ? QCoreApplication::applicationName() : title, data}, show);
}

void CCellValProp::RegisterDefaultEllipsisAction(CCellProperty::EllipsisAction action)
{
    DefaultEllipsisAction() = std::move(action);
}

void CCellValProp::AddPushButton(const QString& caption, const std::optional<QFont>& font)
{
    AddButton(CellButtonKind::Push, {caption, {}, {}, font});
}

void CCellValProp::AddButton(CellButtonKind kind, const CCellButtonFace& face)
{
    m_property.cellButton = kind;
    m_property.face = face;
    flags |= CellFlag::NoDrag;
    if (kind != CellButtonKind::Push)
        flags |= CellFlag::ReadOnly;
    SetCallback([kind, face](const CCellDrawContext& context) {
        DrawCellButton(context.painter, kind, PlaceCellButton(context.rect, GetCellButtonPlace(kind, true)), face,
            false);
        return 1;
    });
}
