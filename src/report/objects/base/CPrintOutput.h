#pragma once

#include "base/strings/QCString.h"
#include "paint/measures/CPrintContext.h"

class CPrintLayoutArea;
class CPrintOutputFile;
class QPrinter;

// The device, painter, page number and free area with which objects are laid out or painted. It is a value, used by one
// thread at a time, and owns nothing but a share of the output file.
struct CPrintOutput : CPrintContext
{
    // The bits of flags.
    enum Flag : unsigned {
        BeginningPrinting = 0x1,
        Initializing = 0x2,
        // Makes objects ignore their condition sources, for skipping pages. The page loop never sets it.
        FormattingUpToPage = 0x4,
        EndingPrinting = 0x8,
        PrintingPage = 0x100,
        // Set while the formatter's thread lays out a page.
        FormattingPages = 0x20000,
        // Nothing is placed or painted: the report only computes, or writes to a text file. No command of the
        // application starts such a run.
        MeasureOnly = 0x40000,
        MeasuringCell = 0x80000,
    };

    CPrintOutput();
    CPrintOutput(const CPrintOutput& other);
    CPrintOutput& operator=(const CPrintOutput& other);
    ~CPrintOutput();

    bool HasFlag(unsigned mask) const { return flags & mask; }
    bool IsMeasuring() const { return HasFlag(MeasureOnly); }

    // The member printer, or else the printer that the painter paints on; may be null.
    QPrinter* GetPrinter() const;
    // The member device, or else the device that the painter prints on, or else the printer; may be null.
    QPaintDevice* GetDevice() const;

    // Without an area there is no room: the rectangle is null and the area is full.
    QRect GetFreeRect() const;
    bool IsAreaFull() const;
    // Converts a rectangle of the definition into pixels, counted from the corner of the free area.
    QRect ResolveInArea(const CDimensionalRect& rect) const;

    // Added to every rectangle that is painted.
    QPoint origin;
    // The record of the print run, which holds the part of the page that is still free.
    CPrintLayoutArea* area = nullptr;
    CReferencePtr<CPrintOutputFile> outputFile;
    // The report's path; relative names of output files lie in its folder.
    QCString documentName;
    int pageNumber = -1;
    // The current column of the enclosing item block, from 0.
    int columnIndex = 0;
    QPrinter* printer = nullptr;
    // The factors by which a repeat with CanFitToPage enlarges its tables.
    float horizontalZoom = 1;
    float verticalZoom = 1;
    // When set, objects and cells are painted with the numbers of their lines in the definition.
    bool debugMarks = false;
};

// Saves the free rectangle and the stop flags of an output's area, and restores them when it goes out of scope or
// Restore is called. It does nothing for an output without an area.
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
