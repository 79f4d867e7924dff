#pragma once

#include "grid/buttons/CCellButton.h"
#include "grid/lists/CStringGrid.h"

class CCellDropDown;
class CGridCombo;

// The interface through which the buttons reach the grid that shows them.
class CCellHandlerParent
{
public:
    virtual ~CCellHandlerParent() = default;

    virtual CGridBasic& GetWindow() = 0;
    // Called when a button that has no action of its own is pressed.
    virtual CellButtonResult OnCellButton(CGridCell cell) = 0;
    // Called once, after the drop-down has created its pop-up.
    virtual void ConnectList(CGridCombo& combo) = 0;
    // Called with the first item of a list that has just been narrowed to the typed text.
    virtual void SetValueFromList(const CCellValue& proposal) = 0;
};

enum class HandlerFlag {
    // Opening one button's list leaves the lists of the other buttons open.
    KeepsOtherLists = 0x2,
    // The grid is repainted after an action of the property has run.
    RepaintsAfterAction = 0x10,
};
Q_DECLARE_FLAGS(HandlerFlags, HandlerFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(HandlerFlags)

// Owns the buttons of one grid and the property of its current cell. It decides which buttons the property asks for,
// where they lie and which of them has the mouse. The parent must outlive it. GUI thread.
class CCellHandler : public CStringGridSource
{
public:
    explicit CCellHandler(CCellHandlerParent& parent) : m_parent(parent) {}

    CCellHandlerParent& GetParent() const { return m_parent; }
    CCellProperty& GetProperty() { return m_property; }
    const CCellProperty& GetProperty() const { return m_property; }

    // The handler keeps one button of each kind. GetButton creates it at first use; FindButton returns null until then.
    CCellButton* FindButton(CellButtonKind kind) const { return m_buttons[static_cast<int>(kind)].get(); }
    CCellButton& GetButton(CellButtonKind kind);
    CCellDropDown* FindDropDown() const;
    // A grid's own drop-down takes the place of the usual one. Call it before a cell is loaded.
    void SetDropDown(std::unique_ptr<CCellDropDown> dropDown);
    // The first is true when some button has all these placement flags, the second when some button opens a list.
    bool AnyButtonHasStyle(ButtonPlaces mask) const;
    bool AnyIsListButton() const;
    // Both hide the buttons until the next cell is loaded. ClearStyles also forgets where each button lies, and
    // DeactivateAll clears the property.
    void ClearStyles();
    void DeactivateAll();
    // Creates and marks as wanted the buttons that the property asks for.
    void SyncButtons();
    // Places the buttons for this cell; an empty rectangle hides them.
    void LayoutButtons(const QRect& cell);
    void DrawAll(QmPainter& painter) const;
    CCellButton* ButtonAt(const QPoint& point) const;

    CellButtonResult MousePress(const QPoint& point);
    // These go to the button that captured the mouse. Without such a button they return false and Nothing.
    bool MouseMove(const QPoint& point);
    CellButtonResult MouseRelease();

    // These ask one button after the other, until a button refuses the value or completes the text.
    bool ValidateAll(CCellValue& value, bool fromList);
    bool OnTextChanged(CCellValue& value);
    void CloseAll();
    void ResetAllLists();
    // A button calls these two, and the flags decide whether they do anything.
    void CloseOtherLists(const CCellButton& opening);
    void RepaintAfterAction();

    // The handler offers the list's items in the order in which the drop-down shows them.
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
    // The index is a CellButtonKind.
    std::array<std::unique_ptr<CCellButton>, 5> m_buttons;
    CCellButton* m_capturedButton = nullptr;
};
