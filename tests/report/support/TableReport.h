#pragma once

#include "report/support/TestReport.h"

#include <QTest>

// A report on A4 with margins of 10 mm, which leave 190 by 277 mm. In its text " | " ends a line.
//
// It has a data source: { Numbers | Parts=3 | ... } repeats its children for 1, 2 and 3, which expressions read as
// Number. When two of these are nested, the outer number is read as Outer.
class TableReport : public TestReport
{
public:
    explicit TableReport(const QString& text);

    // Returns one text for each page: its lines in reading order, with '/' between them.
    QStringList Pages() const;
    // Every word of every page, in the order of reading.
    QStringList Words() const;
};

// Renders the report. If ZN_TEST_PICTURES names a folder, pictures of the pages are saved there.
bool RenderAndKeep(TestReport& report);

#define RENDER(report) QVERIFY2(RenderAndKeep(report), qPrintable(report.Messages().join('\n')))

// Wraps properties and children in a Column.
QString Column(const QString& body);
QString Grid(const QString& body);
// A cell, a header or a footer with that text and further properties.
QString Cell(const QString& text, const QString& more = {});
QString Header(const QString& text, const QString& more = {});
QString Footer(const QString& text, const QString& more = {});
// Makes one cell for each number, with the texts "r1", "r2", ... for the prefix "r".
QString NumberedCells(const QString& prefix, int count, const QString& more = {});
// Returns "w1", "w2", ... for the prefix "w".
QStringList Numbered(const QString& prefix, int count);
