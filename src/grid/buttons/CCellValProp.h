#pragma once

#include "grid/buttons/CCellProperty.h"

// A cell value together with its property, which it borrows. Numbers take their texts from the property's list, and the
// Set and Add functions give the cell its buttons.
class CCellValProp : public CCellValue
{
public:
    explicit CCellValProp(CCellProperty& property, const CCellValue& value = {})
        : CCellValue(value), m_property(property)
    {
    }

    CCellProperty& GetProperty() const { return m_property; }
    // Clears the property too, unless the parts include OnlyNamed.
    void Clear(CellParts parts = {});
    bool IsListBound() const override { return m_property.flags & ListFlag::ListBound; }

    // The text stays when the list doesn't know the number.
    void SetInteger(int value, int radix = 10) override;
    // These leave the text empty when the list doesn't know the id.
    void SetListValue(int id) { SetFromList(CellKind::ListValue, id); }
    void SetListValueForm1(int id) { SetFromList(CellKind::ListValueForm1, id); }
    void SetUIntegerFromList(unsigned id) { SetFromList(CellKind::UInteger, static_cast<int>(id)); }
    // Call this after setting a check box: item 1 (checked) or 0 of the list becomes its text.
    void TakeCheckTextFromList();
    void SetTextListValue(const CStringTokenizer* texts);
    void SetListObjectValue(const CCellListObject* object);

    // Gives the cell a button with three dots, which lies beside it while it is current.
    void SetEllipsisAction(CCellProperty::EllipsisAction action, const CEllipsisContext& context = {},
        bool show = true);
    // Uses the action that was registered for the whole program, and does nothing without one. GUI thread.
    void SetDefaultEllipsisAction(const QString& title, int data, bool show = true);
    static void RegisterDefaultEllipsisAction(CCellProperty::EllipsisAction action);

    // The cell shows a button in place of a value; the grid's OnCellButton hears of a press.
    // An ellipsis and an image make the cell read-only; a push button doesn't.
    void AddEllipsis() { AddButton(CellButtonKind::Ellipsis, {}); }
    void AddPushButton(const QString& caption, const std::optional<QFont>& font = {});
    void AddImageButton(const QPixmap& image, const QPixmap& pushedImage = {})
    {
        AddButton(CellButtonKind::Image, {{}, image, pushedImage});
    }

private:
    std::optional<QCString> FindText(int value, int form) const;
    void SetFromList(CellKind kind, int id);
    void AddButton(CellButtonKind kind, const CCellButtonFace& face);

    CCellProperty& m_property;
};
