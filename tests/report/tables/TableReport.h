#pragma once

#include "report/support/TestReport.h"

#include <QTest>

// A report on A4 with margins of 10 mm, which leaves 190 by 277. In its text " | " ends a line.
//
// It has a source of data: { Numbers | Parts=3 | ... } repeats its children for 1, 2 and 3, which
// expressions read as Number. Inside another one, that of the outer is Outer.
class TableReport : public TestReport
{
public:
    explicit TableReport(const QString& text);

    // As one reads them; the lines of a page with '/' between.
    QStringList Pages() const;
    // Every word of every page, in the order of reading.
    QStringList Words() const;
};

// With ZN_TEST_PICTURES naming a folder, the pages are left there to be looked at.
bool RenderAndKeep(TestReport& report);

#define RENDER(report) QVERIFY2(RenderAndKeep(report), qPrintable(report.Messages().join('\n')))

// "{ Column | properties | children | }"
QString Column(const QString& body);
QString Grid(const QString& body);
// A cell, a header or a footer with that text and further properties.
QString Cell(const QString& text, const QString& more = {});
QString Header(const QString& text, const QString& more = {});
QString Footer(const QString& text, const QString& more = {});
// One cell for each number: "r1", "r2", ...
QString NumberedCells(const QString& prefix, int count, const QString& more = {});
// "w1", "w2", ...
QStringList Numbered(const QString& prefix, int count);
