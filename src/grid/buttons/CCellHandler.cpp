#include "grid/buttons/CCellHandler.h"

#include "grid/dropdown/CCellDropDown.h"

namespace {

std::unique_ptr<CCellButton> MakeButton(CCellHandler& handler, CellButtonKind kind)
{
    switch (kind) {
    case CellButtonKind::DropDown: return std::make_unique<CCellDropDown>(handler);
    case CellButtonKind::Ellipsis: return std::make_unique<CCellEllipsisButton>(handler);
    case CellButtonKind::ArrowDown: return std::make_unique<CCellArrowDown>(handler);
    default: return std::make_unique<CCellButton>(handler, kind);
    }
}

} // namespace

template<class Action> void CCellHandler::ForButtons(Action action) const
{
    for (const auto& button : m_buttons) {
        if (button)
            action(*button);
    }
}

template<class Test> CCellButton* CCellHandler::FindIf(Test test) const
{
    for (const auto& button : m_buttons) {
        if (button && test(*button))
            return button.get();
    }
    return nullptr;
}

CCellButton& CCellHandler::GetButton(CellButtonKind kind)
{
    auto& button = m_buttons[static_cast<int>(kind)];
    if (!button)
        button = MakeButton(*this, kind);
    return *button;
}

CCellDropDown* CCellHandler::FindDropDown() const
{
    return static_cast<CCellDropDown*>(FindButton(CellButtonKind::DropDown));
}

void CCellHandler::SetDropDown(std::unique_ptr<CCellDropDown> dropDown)
{
    CloseAll();
    m_capturedButton = nullptr;
    m_buttons[static_cast<int>(CellButtonKind::DropDown)] = std::move(dropDown);
}

bool CCellHandler::AnyButtonHasStyle(ButtonPlaces mask) const
{
    return FindIf([mask](const CCellButton& button) { return (button.place & mask) == mask; }) != nullptr;
}

bool CCellHandler::AnyIsListButton() const
{
    return FindIf([](const CCellButton& button) { return button.IsListButton(); }) != nullptr;
}

void CCellHandler::ClearStyles()
{
    ForButtons([](CCellButton& button) {
        button.place = {};
        button.isWanted = false;
    });
}

void CCellHandler::DeactivateAll()
{
    CloseAll();
    m_property.Clear();
    SyncButtons();
}

void CCellHandler::SyncButtons()
{
    m_capturedButton = nullptr;
    for (int index = 0; index < static_cast<int>(m_buttons.size()); ++index) {
        const auto kind = static_cast<CellButtonKind>(index);
        const bool isWanted = m_property.HasFeature(kind);
        if (!isWanted && !FindButton(kind))
            continue;
        CCellButton& button = GetButton(kind);
        button.isWanted = isWanted;
        button.place =
            GetCellButtonPlace(kind, m_property.cellButton == kind) | (button.place & ButtonPlace::HalfWidth);
    }
}

void CCellHandler::LayoutButtons(const QRect& cell)
{
    ForButtons([&](CCellButton& button) { button.Place(m_property.flags & ListFlag::HideButtons ? QRect() : cell); });
}

void CCellHandler::DrawAll(QmPainter& painter) const
{
    ForButtons([&](const CCellButton& button) { button.Draw(painter); });
}

CCellButton* CCellHandler::ButtonAt(const QPoint& point) const
{
    return FindIf([&](const CCellButton& button) { return button.ContainsPoint(point); });
}

CellButtonResult CCellHandler::MousePress(const QPoint& point)
{
    CCellButton* button = ButtonAt(point);
    const CellButtonResult result = button ? button->MousePress() : CellButtonResult::Nothing;
    if (result == CellButtonResult::Captured)
        m_capturedButton = button;
    return result;
}

bool CCellHandler::MouseMove(const QPoint& point)
{
    if (m_capturedButton)
        m_capturedButton->MouseMove(point);
    return m_capturedButton != nullptr;
}

CellButtonResult CCellHandler::MouseRelease()
{
    CCellButton* button = std::exchange(m_capturedButton, nullptr);
    return button ? button->MouseRelease() : CellButtonResult::Nothing;
}

bool CCellHandler::ValidateAll(CCellValue& value, bool fromList)
{
    return std::all_of(m_buttons.begin(), m_buttons.end(),
        [&](const auto& button) { return !button || button->Validate(value, fromList); });
}

bool CCellHandler::OnTextChanged(CCellValue& value)
{
    return std::any_of(m_buttons.begin(), m_buttons.end(),
        [&](const auto& button) { return button && button->OnTextChanged(value); });
}

void CCellHandler::CloseAll()
{
    ForButtons([](CCellButton& button) { button.Close(); });
}

void CCellHandler::ResetAllLists()
{
    ForButtons([](CCellButton& button) { button.ResetList(); });
}

void CCellHandler::CloseOtherLists(const CCellButton& opening)
{
    ForButtons([&](CCellButton& button) {
        if (&button != &opening && !flags.testFlag(HandlerFlag::KeepsOtherLists))
            button.Close();
    });
}

void CCellHandler::RepaintAfterAction()
{
    if (flags & HandlerFlag::RepaintsAfterAction)
        m_parent.GetWindow().InvalidatePixels(m_parent.GetWindow().rect());
}

bool CCellHandler::IsSortedBy(int column) const
{
    return m_property.flags & (ListFlag::Sorted | ListFlag::SourceSorted) && column == m_property.GetList().valueColumn;
}

int CCellHandler::GetItemRowCount() const
{
    return HasItems() ? FindDropDown()->GetItems().GetCount() : 0;
}

void CCellHandler::GetItemValue(CCellValue& value, int row, int column)
{
    if (HasItems() && FindDropDown()->GetItems().GetItemAt(row, column, value))
        value.flags |= CellFlag::ReadOnly;
}
