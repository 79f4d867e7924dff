#pragma once

#include "report/support/TestReport.h"

#include <QTest>

// Small definitions, in which '|' ends a line. Lengths in them are tenths of a millimetre.
namespace Definitions {

// A page set-up whose free area is 190 by 277 mm and begins 10 mm from the corner of the A4 sheet.
inline const QString Page = "{ PageSetup|Papersize=A4|Margin=100 100 100 100|}|";

inline QString Object(const QString& kind, const QString& body = {})
{
    return "{ " + kind + '|' + body + "|}|";
}

// A text across the free area that is printed on every page.
inline QString Heading(const QString& text, int heightMm = 10, const QString& more = {})
{
    return Object("Edit",
        QString("Formula=%1|Rect=0 0 FromRight 0 %2|Extent=ExtentTop|").arg(text).arg(heightMm * 10) + more);
}

// A text across the free area that is printed once.
inline QString Line(const QString& text, int heightMm = 10, const QString& more = {})
{
    return Heading(text, heightMm, "RepeatIfAny=No|" + more);
}

inline QString Value(const QString& expression, int heightMm = 10, const QString& more = {})
{
    return Object("Edit",
        QString("Expression=%1|Rect=0 0 FromRight 0 %2|Extent=ExtentTop|").arg(expression).arg(heightMm * 10) + more);
}

inline QString Block(const QString& body)
{
    return Object("ItemBlock", "Extent=ExtentTop|" + body);
}

// A piece of running text with one word on each line.
inline QString RunningText(const QStringList& words, const QString& more = {})
{
    return Object("Edit", "Extent=UpdateCursor|Formula=" + words.join("\\n") + '|' + more);
}

inline QString Table(const QString& cells, const QString& more = {})
{
    return Object("Grid", "Extent=ExtentTop|" + more + '|' + Object("Column", "Width=500|" + cells));
}

// A cell that grows with its objects and may go over pages.
inline QString ObjectCell(const QString& objects)
{
    return Object("Cell", "VariableHeight=Yes|AllowSplitCell=Yes|" + objects);
}

inline QString Array(int count, const QString& name)
{
    QString items = "Global <Init> " + name + " = 0|";
    for (int i = 1; i <= count; ++i)
        items += QString("Global <Init> %1[%2] = 1|").arg(name).arg(i);
    return Object("Code", items);
}

// A repeat over the array with this name. The repeat gets the same name.
inline QString RepeatOver(const QString& name, const QString& body)
{
    return Object("Repeat", "Name=" + name + "|RunOverArrayIndices=" + name + '|' + body);
}

inline QString Text(QString definition)
{
    return definition.replace('|', '\n');
}

// Returns the texts of each page in reading order, with a slash between pages, as in "A B / C".
inline QString Read(const TestReport& report)
{
    QStringList pages;
    for (int page = 1; page <= report.PageCount(); ++page)
        pages.append(report.Page(page).Lines().join(' '));
    return pages.join(" / ");
}

} // namespace Definitions

#define VERIFY_RENDERS(report) QVERIFY2((report).Render(), qPrintable((report).Messages().join('\n')))
// Compares two lengths in millimetres, allowing for rounding.
#define COMPARE_NEAR(actual, expected) QVERIFY2(qAbs((actual) - (expected)) < 0.6, qPrintable(QString::number(actual)))
