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

    // Makes this a pop-up window and gives it its list; it stays hidden. When that fails, it is of no use.
    [[nodiscard]] virtual bool Open();

    // Only after Open.
    CButtonList& GetList() const { return *m_list; }
    // The items changed.
    void RefreshList();
    // The first row that holds the value in that column, made current; GridIndex::NotSet and no
    // current row when there is none.
    int FindRow(const CCellValue& value, int column, bool exact);
    // Numbers of one kind by their values, all else by text. Not exact: whether b begins with a, in any case.
    static bool Equal(const CCellValue& a, const CCellValue& b, bool exact);
    // The same for their order. Not exact: texts compare in any case, and over the length of a only.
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
