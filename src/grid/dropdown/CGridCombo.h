#pragma once

#include "grid/scrolling/CGridBasicFrame.h"

class CButtonList;
class CCellValue;

// The pop-up window of a drop-down, with its list. A click outside it cancels. GUI thread.
class CGridCombo : public CGridBasicFrame
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGridCombo, CGridBasicFrame)

    explicit CGridCombo(QWidget* parent);

    // Makes this a pop-up window and gives it its list; it stays hidden. After a failure the object can't be used.
    [[nodiscard]] virtual bool Open();

    // The list exists only after Open has succeeded.
    CButtonList& GetList() const { return *m_list; }
    // Call this after the items have changed.
    void RefreshList();
    // Makes the first row that holds the value in this column current, and returns it. When there is none, it returns
    // GridIndex::NotSet and leaves no row current.
    int FindRow(const CCellValue& value, int column, bool exact);
    // Compares two numbers of the same kind by value, and everything else by text. Unless `exact` is set, texts are
    // equal when b begins with a, ignoring case.
    static bool Equal(const CCellValue& a, const CCellValue& b, bool exact);
    // Orders two values by the rules of Equal. Unless `exact` is set, texts compare over the length of a, ignoring
    // case.
    static bool LessOrEqual(const CCellValue& a, const CCellValue& b, bool exact);

Q_SIGNALS:
    void DropDownHide();

protected:
    [[nodiscard]] virtual bool CreateList();
    // A pop-up with a list of its own kind makes it here. The frame owns it.
    virtual CButtonList* NewList(CGridBasicFrame& frame);

    bool event(QEvent* event) override;
    void hideEvent(QHideEvent* event) override;
    void scrollContentsBy(int dx, int dy) override;

private:
    CCellValue ReadItem(int row, int column) const;
    int FindInOrder(const CCellValue& value, int column, bool exact) const;
    int FindByScan(const CCellValue& value, int column, bool exact) const;

    CButtonList* m_list = nullptr;
};
