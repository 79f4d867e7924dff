#include "Application.h"

#include "report/support/TableReport.h"

#include <QAbstractTextDocumentLayout>
#include <QFile>
#include <QPrinter>
#include <QTemporaryDir>
#include <QTextDocument>

#include <benchmark/benchmark.h>

#include <ctime>
#include <functional>

// Measures printing a definition to a PDF file, and QTextDocument printing the same text for comparison. The argument
// is roughly the number of pages. The counter "ratio" compares the processor times of all threads.

namespace {

constexpr int LinesOnPage = 68;
constexpr int RowsOnPage = 55;
constexpr int ParagraphsOnPage = 17;
constexpr int Resolution = 600;

const QString Line = "Leerling %1 maakt tegen donderdag de oefeningen 4 tot 9 van het werkboek.";
const QString Sentence =
    " Lees het hoofdstuk over de middeleeuwen en beantwoord de vragen in je schrift, met eigen woorden.";
const QString Paragraph = Line + Sentence.repeated(3);
const QString HtmlParagraph = "<div><b>" + Line + "</b>" + Sentence + "<i>" + Sentence + "</i>" + Sentence + "</div>";

// The same content, as a definition in the notation of TableReport and as a text for Qt.
struct Content
{
    QString definition;
    QString text;
    bool isHtml = false;
};

QString Join(const QString& pattern, int count, const QString& separator = {})
{
    QStringList parts;
    for (int number = 1; number <= count; ++number)
        parts += pattern.arg(number);
    return parts.join(separator);
}

QString Edit(const QString& properties)
{
    return "{ Edit | Rect=0 0 FromRight 0 40 | Extent=ExtentTop | FontName=Body | " + properties + " | } | ";
}

QString Repeat(int count, const QString& body)
{
    return QString("{ Numbers | Parts=%1 | ").arg(count) + body + "} | ";
}

QString RepeatedLine(int count)
{
    return Repeat(count, Edit("Expression=Number | Formula=" + Line));
}

Content PlainLines(int pages)
{
    return {RepeatedLine(pages * LinesOnPage), Join(Line, pages * LinesOnPage, "\n")};
}

Content HtmlTexts(int pages)
{
    const int count = pages * ParagraphsOnPage;
    const QString edit = Edit("TextSource=Html | Expression=Number | Formula=" + HtmlParagraph);
    return {Repeat(count, edit), Join(HtmlParagraph, count), true};
}

Content Table(int pages)
{
    const int rows = pages * RowsOnPage;
    QString columns;
    QString row;
    for (const char* word : {"Leerling ", "Klas ", "Lokaal ", "Oefening "}) {
        columns += Column("Width=450 | " + NumberedCells(word, rows, "FontName=Body"));
        row += QLatin1String("<td>") + word + "%1</td>";
    }
    const QString table = "<table width=100% border=1 cellspacing=0>" + Join("<tr>" + row + "</tr>", rows) + "</table>";
    return {Grid("GridLines=Solid | " + columns), table, true};
}

QString LongEdit(const QString& properties)
{
    return Edit("Align=CanGrowHeight | AllowSplitCell=Yes | RepeatIfAny=No | " + properties);
}

Content LongPlainText(int pages)
{
    const int count = pages * ParagraphsOnPage;
    return {LongEdit("Formula=" + Join(Paragraph, count, "\\n")), Join(Paragraph, count, "\n")};
}

Content LongHtmlText(int pages)
{
    const QString html = Join(HtmlParagraph, pages * ParagraphsOnPage);
    return {LongEdit("TextSource=Html | Formula=" + html), html, true};
}

// Returns an empty text on success, and otherwise the reason for the failure.
QString PrintReport(const QString& definition, const QString& path)
{
    TableReport report("{ Font | FontName=Body | Name=Arial | Height=100 | } | " + definition);
    return report.WritePdf(path) ? QString() : "The report failed. " + report.Messages().join(' ');
}

void PrintWithQt(const Content& content, const QString& path)
{
    QPrinter printer(QPrinter::HighResolution);
    printer.setOutputFormat(QPrinter::PdfFormat);
    printer.setOutputFileName(path);
    printer.setResolution(Resolution);
    printer.setPageLayout({QPageSize(QPageSize::A4), QPageLayout::Portrait, {10, 10, 10, 10}, QPageLayout::Millimeter});

    QTextDocument document;
    document.setUndoRedoEnabled(false);
    document.setDefaultFont(QFont("Arial", 10));
    document.setDocumentMargin(0);
    if (content.isHtml)
        document.setHtml(content.text);
    else
        document.setPlainText(content.text);
    // A document that has its pages is printed as it is; any other is copied and laid out again.
    document.documentLayout()->setPaintDevice(&printer);
    document.setPageSize(printer.pageLayout().paintRectPixels(Resolution).size());
    document.print(&printer);
}

int CountPages(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll().count("/Type /Page\n") : 0;
}

double MeasureCpuMs(const std::function<void()>& work)
{
    const std::clock_t start = std::clock();
    work();
    return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// The first print of a process looks for fonts and printers, which neither side should pay for.
void WarmUp(const QString& path)
{
    MakeApplication();
    PrintReport(HtmlTexts(1).definition, path);
    PrintWithQt(HtmlTexts(1), path);
}

// Runs the report and the other work by turns. Both write the file whose path they are given.
void Compare(benchmark::State& state, const QString& definition, const std::function<void(const QString&)>& other)
{
    const QTemporaryDir folder;
    const QString path = folder.filePath("report.pdf");
    const QString otherPath = folder.filePath("other.pdf");
    WarmUp(path);
    double reportMs = 0;
    double otherMs = 0;
    for (auto _ : state) {
        QString failure;
        reportMs += MeasureCpuMs([&] { failure = PrintReport(definition, path); });
        if (!failure.isEmpty())
            return state.SkipWithError(qPrintable(failure));
        state.PauseTiming();
        otherMs += MeasureCpuMs([&] { other(otherPath); });
        state.ResumeTiming();
    }
    state.counters["ratio"] = reportMs / otherMs;
    state.counters["other_ms"] = benchmark::Counter(otherMs, benchmark::Counter::kAvgIterations);
    state.counters["pages"] = CountPages(path);
    state.counters["other_pages"] = CountPages(otherPath);
}

void ReportBesideQt(benchmark::State& state, Content (*make)(int pages))
{
    const Content content = make(static_cast<int>(state.range(0)));
    Compare(state, content.definition, [&](const QString& path) { PrintWithQt(content, path); });
}

QString Array(int count)
{
    return "{ Code | " + Join("Global <Init> Marks[%1] = 1 | ", count) + "} | ";
}

// Compares a repeat in a report that also holds an array of as many items with the same report without that array.
// Reading and filling the array is part of the time.
void ReportWithUntouchedArray(benchmark::State& state)
{
    const int count = static_cast<int>(state.range(0));
    const QString lines = RepeatedLine(count);
    Compare(state, Array(count) + lines, [&](const QString& path) { PrintReport(lines, path); });
}

// Compares a repeat over an array with one over an array of a tenth of the size: a ratio of 10 means linear time.
void ReportOverArray(benchmark::State& state)
{
    const auto over = [](int count) {
        return Array(count) + "{ Repeat | RunOverArrayIndices=Marks | { Code | Global Number += 1 | } | "
               + Edit("Expression=Number | Formula=" + Line) + "} | ";
    };
    const int count = static_cast<int>(state.range(0));
    const QString tenth = "Global Number = 0 | " + over(count / 10);
    Compare(state, "Global Number = 0 | " + over(count), [&](const QString& path) { PrintReport(tenth, path); });
}

void Timing(benchmark::internal::Benchmark* run)
{
    run->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(3);
}

BENCHMARK_CAPTURE(ReportBesideQt, PlainLines, PlainLines)->Arg(10)->Arg(100)->Apply(Timing);
BENCHMARK_CAPTURE(ReportBesideQt, HtmlTexts, HtmlTexts)->Arg(10)->Arg(100)->Apply(Timing);
BENCHMARK_CAPTURE(ReportBesideQt, Table, Table)->Arg(10)->Arg(100)->Apply(Timing);
BENCHMARK_CAPTURE(ReportBesideQt, LongPlainText, LongPlainText)->Arg(10)->Arg(100)->Apply(Timing);
BENCHMARK_CAPTURE(ReportBesideQt, LongHtmlText, LongHtmlText)->Arg(10)->Arg(100)->Apply(Timing);
BENCHMARK(ReportWithUntouchedArray)->Arg(1000)->Apply(Timing);
BENCHMARK(ReportOverArray)->Arg(4000)->Apply(Timing);

} // namespace
