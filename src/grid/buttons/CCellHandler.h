#pragma once

#include "grid/buttons/CCellButton.h"
#include "grid/lists/CStringGrid.h"

class CCellDropDown;
class CGridCombo;

// What buttons need of the grid that shows them.
class CCellHandlerParent
{
public:
    virtual ~CCellHandlerParent() = default;

    virtual CGridBasic& GetWindow() = 0;
    // A button without an action of its own was pressed.
    virtual CellButtonResult OnCellButton(CGridCell cell) = 0;
    // Once, when the drop-down has made its list.
    virtual void ConnectList(CGridCombo& combo) = 0;
    // The item that a narrowed list offers first.
    virtual void SetValueFromList(const CCellValue& proposal) = 0;
};

enum class HandlerFlag {
    // A list that opens doesn't close those of the other buttons.
    KeepsOtherLists = 0x2,
    // The grid is repainted after an action of the property has run.
    RepaintsAfterAction = 0x10,
};
Q_DECLARE_FLAGS(HandlerFlags, HandlerFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(HandlerFlags)

// The buttons of one grid and the property of its current cell: which buttons that asks for,
// where they lie, and which of them has the mouse. It borrows its parent. GUI thread.
class CCellHandler : public CStringGridSource
{
public:
    explicit CCellHandler(CCellHandlerParent& parent) : m_parent(parent) {}

    CCellHandlerParent& GetParent() const { return m_parent; }
    CCellProperty& GetProperty() { return m_property; }
    const CCellProperty& GetProperty() const { return m_property; }

    // There is one of each kind, from its first use until the handler ends.
    CCellButton* FindButton(CellButtonKind kind) const { return m_buttons[static_cast<int>(kind)].get(); }
    CCellButton& GetButton(CellButtonKind kind);
    CCellDropDown* FindDropDown() const;
    // A grid's own drop-down takes the place of the usual one. Call it before a cell is loaded.
    void SetDropDown(std::unique_ptr<CCellDropDown> dropDown);
    // Whether some button lies in all of these ways; and whether some button is one that opens a list.
    bool AnyButtonHasStyle(ButtonPlaces mask) const;
    bool AnyIsListButton() const;
    // No button is shown until the next cell is loaded. ClearStyles also forgets where each one lies, and
    // DeactivateAll clears the property.
    void ClearStyles();
    void DeactivateAll();
    // To what the property asks for.
    void SyncButtons();
    // An empty rectangle hides them.
    void LayoutButtons(const QRect& cell);
    void DrawAll(QmPainter& painter) const;
    CCellButton* ButtonAt(const QPoint& point) const;

    CellButtonResult MousePress(const QPoint& point);
    // For the button that captured the mouse; false and Nothing without one.
    bool MouseMove(const QPoint& point);
    CellButtonResult MouseRelease();

    // Each asks every button, until one refuses or one completes.
    bool ValidateAll(CCellValue& value, bool fromList);
    bool OnTextChanged(CCellValue& value);
    void CloseAll();
    void ResetAllLists();
    // A button calls these two, and the flags decide whether they do anything.
    void CloseOtherLists(const CCellButton& opening);
    void RepaintAfterAction();

    // The items as the drop-down shows them.
    bool HasItems() const override { return m_property.HasList() && FindDropDown(); }
    int GetItemColumnCount() const override { return m_property.GetColumnCount(); }
    int GetItemRowCount() const override;
    void GetItemValue(CCellValue& value, int row, int column) override;
    bool IsSortedBy(int column) const override;

    HandlerFlags flags = HandlerFlag::RepaintsAfterAction;

private:
    template<class Action> void ForButtons(Action action) const;
    template<class Test> CCellButton* FindIf(Test test) const;

    CCellHandlerParent& m_parent;
    CCellProperty m_property;
    // By kind.
    std::array<std::unique_ptr<CCellButton>, 5> m_buttons;
    CCellButton* m_capturedButton = nullptr;
};
