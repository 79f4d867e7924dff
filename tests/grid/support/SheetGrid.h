#pragma once

#include "grid/core/CGrid.h"
#include "grid/scrolling/CGridBasicFrame.h"

#include <QApplication>
#include <QTest>

#include <map>

// A grid that stores its own cells, 50 by 20 pixels each, and records its messages instead of showing them.
template<class Grid> class TestGrid : public Grid
{
public:
    template<class... Arguments>
    TestGrid(int columnCount, int rowCount, Arguments... arguments)
        : Grid(nullptr, arguments...), columns(columnCount), rows(rowCount)
    {
        this->SetColumnWidth({50, MeasureUnit::Pixels}, GridIndex::Default);
        this->SetRowHeight({20, MeasureUnit::Pixels}, GridIndex::Default);
        this->SetRangeSelection(true, true);
    }

    int GetColumnCount() const override { return columns; }
    int GetRowCount() const override { return rows; }

    bool StoreCellValue(const CCellValue& value, int row, int column) override
    {
        At(column, row) = value;
        return true;
    }

    int ShowMessageBox(const QString& text, int) override
    {
        messages.append(text);
        return 1;
    }

    CCellValue& At(int column, int row) { return m_cells[{column, row}]; }

    // Fills the grid from a text in which "/" separates the rows and "," the cells.
    void Fill(const QString& table)
    {
        int row = 0;
        for (const QString& line : table.split('/')) {
            int column = 0;
            for (const QString& text : line.split(','))
                At(column++, row).AssignText(text);
            ++row;
        }
    }

    QString Dump()
    {
        QStringList lines;
        for (int row = 0; row < rows; ++row) {
            QStringList texts;
            for (int column = 0; column < columns; ++column)
                texts.append(At(column, row).text);
            lines.append(texts.join(','));
        }
        return lines.join('/');
    }

    // Shows the grid with the focus. `room` is its size without the scroll bars.
    [[nodiscard]] bool Open(const QSize& room = {400, 200})
    {
        CGridBasicFrame* frame = this->GetFrame();
        frame->setFrameShape(QFrame::NoFrame);
        frame->resize(room);
        frame->show();
        frame->activateWindow();
        this->setFocus();
        if (!QTest::qWaitForWindowActive(frame))
            return false;
        frame->resize(frame->size() + room - this->size());
        QCoreApplication::processEvents();
        return this->size() == room;
    }

    QPoint CenterOf(CGridCell cell) const
    {
        return this->RedrawCells(CGridInterRect::Of(cell), Grid::RangeEnd::Included).center();
    }
    void Click(CGridCell cell, Qt::KeyboardModifiers modifiers = {})
    {
        QTest::mouseClick(this, Qt::LeftButton, modifiers, CenterOf(cell));
    }
    void MoveMouse(const QPoint& to)
    {
        QMouseEvent move(QEvent::MouseMove, to, Qt::NoButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(this, &move);
    }
    void Drag(const QPoint& from, const QPoint& to, Qt::KeyboardModifiers modifiers = {})
    {
        QTest::mousePress(this, Qt::LeftButton, modifiers, from);
        MoveMouse(to);
        QTest::mouseRelease(this, Qt::LeftButton, modifiers, to);
    }

    int columns;
    int rows;
    QStringList messages;

private:
    std::map<std::pair<int, int>, CCellValue> m_cells;
};

// A test grid with letters above its columns and numbers before its rows.
class SheetGrid : public TestGrid<CGrid>
{
public:
    using TestGrid::TestGrid;

    bool GetCellValue(CCellValue& value, int row, int column, CellParts) override
    {
        ++readCount;
        value = At(column, row);
        if (row < 0 && column >= 0)
            value.AssignTextChar(QChar('A' + column % 26));
        else if (column < 0 && row >= 0)
            value.SetInteger(row + 1);
        return true;
    }

    int readCount = 0;
};

// Returns the widget that gets the keys: the grid, its editor or its open list.
inline QWidget* GetKeyTarget()
{
    return QApplication::activePopupWidget() ? QApplication::activePopupWidget()->focusWidget()
                                             : QApplication::focusWidget();
}

inline void Press(Qt::Key key, Qt::KeyboardModifiers modifiers = {})
{
    QTest::keyClick(GetKeyTarget(), key, modifiers);
}

inline void Type(const QString& text)
{
    for (const QChar character : text)
        QTest::keyClicks(GetKeyTarget(), QString(character));
}

inline char* toString(const CGridCell& cell)
{
    return qstrdup(qPrintable(QStringLiteral("column %1, row %2").arg(cell.column).arg(cell.row)));
}

inline char* toString(const CGridInterRect& rect)
{
    return qstrdup(
        qPrintable(QStringLiteral("%1, %2 to %3, %4").arg(rect.left).arg(rect.top).arg(rect.right).arg(rect.bottom)));
}

// Saves the picture for a person to look at, if ZN_TEST_PICTURES names a folder.
inline QImage KeepPicture(const QImage& picture, const char* name)
{
    const QString folder = qEnvironmentVariable("ZN_TEST_PICTURES");
    if (!folder.isEmpty())
        picture.save(folder + '/' + QLatin1String(name) + QLatin1String(".png"));
    return picture;
}
