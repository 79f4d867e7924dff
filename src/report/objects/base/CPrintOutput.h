#pragma once

#include "base/strings/QCString.h"
#include "paint/painter/CPrintContext.h"

class CPrintLayoutArea;
class CPrintOutputFile;
class QPrinter;

// Where and how an object is laid out or painted. A value, used by one thread at a time; it
// owns nothing but its share of the output file.
struct CPrintOutput : CPrintContext
{
    // The bits of flags.
    enum Flag : unsigned {
        BeginningPrinting = 0x1,
        Initializing = 0x2,
        // The page loop passes over pages; objects then ignore their condition sources.
        FormattingUpToPage = 0x4,
        EndingPrinting = 0x8,
        PrintingPage = 0x100,
        // On the formatter's thread.
        FormattingPages = 0x20000,
        // Nothing is placed or painted: the report only computes, or writes to a text file.
        MeasureOnly = 0x40000,
        MeasuringCell = 0x80000,
    };

    CPrintOutput();
    CPrintOutput(const CPrintOutput& other);
    CPrintOutput& operator=(const CPrintOutput& other);
    ~CPrintOutput();

    bool HasFlag(unsigned mask) const { return flags & mask; }
    bool IsMeasuring() const { return HasFlag(MeasureOnly); }

    // The own printer, else the one that the painter prints on; may be null.
    QPrinter* GetPrinter() const;
    // The explicit device, else the one that the painter prints on, else the printer; may be null.
    QPaintDevice* GetDevice() const;

    // Without an area there is no room: the rectangle is null and the area is full.
    QRect GetFreeRect() const;
    bool IsAreaFull() const;
    // A rectangle of the definition in pixels, from the corner of the free rectangle.
    QRect ResolveInArea(const CDimensionalRect& rect) const;

    // Added to every rectangle that is painted.
    QPoint origin;
    // The print run, with the part of the page that is still free.
    CPrintLayoutArea* area = nullptr;
    CReferencePtr<CPrintOutputFile> outputFile;
    // The report's path; relative names of output files lie in its folder.
    QCString documentName;
    int pageNumber = -1;
    // Of the enclosing item block with columns, from 0.
    int columnIndex = 0;
    QPrinter* printer = nullptr;
    // By how much a repeat that fits to the page enlarges its grids.
    float horizontalZoom = 1;
    float verticalZoom = 1;
    // Objects and cells show their definition lines.
    bool debugMarks = false;
};

// Notes the free rectangle and the stop flags of an output's area and puts them back, at the
// latest when it ends. Without an area it does nothing.
class CPrintAreaScope
{
public:
    explicit CPrintAreaScope(const CPrintOutput& output);
    ~CPrintAreaScope() { Restore(); }
    Q_DISABLE_COPY(CPrintAreaScope)

    const QRect& GetFreeRect() const { return m_freeRect; }
    void Restore() const;

private:
    CPrintLayoutArea* m_area;
    QRect m_freeRect;
    unsigned m_stopFlags = 0;
};
