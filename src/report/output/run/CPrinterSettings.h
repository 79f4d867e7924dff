#pragma once

#include <QPageLayout>
#include <QPrinter>

#include <optional>

// What the user chose for a printer, except the copies and the page range, which hold for one job only.
struct CPrinterSettings
{
    static CPrinterSettings ReadFrom(const QPrinter& printer);
    void WriteTo(QPrinter& printer) const;

    QPrinter::OutputFormat outputFormat;
    QString printerName;
    QString outputFileName;
    QString printProgram;
    QString documentName;
    QString creator;
    QPageLayout pageLayout;
    QPrinter::PageOrder pageOrder;
    int resolution;
    QPrinter::ColorMode colorMode;
    bool isFullPage;
    QPrinter::PaperSource paperSource;
    QPrinter::DuplexMode duplex;
    bool embedsFonts;
    QString printerSelectionOption;
};

// Carries the settings from one printer object to the next.
class CPrinterSettingsSnapshot
{
public:
    void Save(const QPrinter& printer) { m_settings = CPrinterSettings::ReadFrom(printer); }
    // Does nothing before the first Save.
    void Restore(QPrinter& printer) const;
    void Clear() { m_settings.reset(); }

private:
    std::optional<CPrinterSettings> m_settings;
};

// The properties of a printer on which a layout depends. Pages that were laid out for equal metrics can be painted
// again.
class CPrinterMetrics
{
public:
    void Capture(const QPrinter& printer);
    void Reset() { *this = {}; }
    // Returns false as long as nothing has been captured.
    bool Matches(const QPrinter& printer) const;

private:
    int m_devicePixelRatio = -1;
    QSize m_size{-1, -1};
    QSize m_dpi{-1, -1};
    QRect m_fullRect;
};
