#include "report/output/run/CPrinterSettings.h"

#include "paint/printer/CQPrinter.h"

CPrinterSettings CPrinterSettings::ReadFrom(const QPrinter& printer)
{
    return {printer.outputFormat(), printer.printerName(), printer.outputFileName(), printer.printProgram(),
        printer.docName(), printer.creator(), printer.pageLayout(), printer.pageOrder(), printer.resolution(),
        printer.colorMode(), printer.fullPage(), printer.paperSource(), printer.duplex(),
        printer.fontEmbeddingEnabled(), printer.printerSelectionOption()};
}

void CPrinterSettings::WriteTo(QPrinter& printer) const
{
    // These three choose Qt's print engine, so they must come before the other settings.
    printer.setOutputFormat(outputFormat);
    printer.setPrinterName(printerName);
    printer.setOutputFileName(outputFileName);

    printer.setPrintProgram(printProgram);
    printer.setDocName(documentName);
    printer.setCreator(creator);
    printer.setPageOrientation(pageLayout.orientation());
    printer.setPageSize(pageLayout.pageSize());
    printer.setPageOrder(pageOrder);
    printer.setResolution(resolution);
    printer.setColorMode(colorMode);
    printer.setFullPage(isFullPage);
    printer.setPaperSource(paperSource);
    printer.setDuplex(duplex);
    printer.setFontEmbeddingEnabled(embedsFonts);
    printer.setPageMargins(pageLayout.margins(), pageLayout.units());
    printer.setPrinterSelectionOption(printerSelectionOption);
}

void CPrinterSettingsSnapshot::Restore(QPrinter& printer) const
{
    if (m_settings)
        m_settings->WriteTo(printer);
}

void CPrinterMetrics::Capture(const QPrinter& printer)
{
    m_devicePixelRatio = printer.devicePixelRatio();
    m_size = {printer.width(), printer.height()};
    m_dpi = {printer.logicalDpiX(), printer.logicalDpiY()};
    m_fullRect = CQPrinter::GetFullRectPixels(printer);
}

bool CPrinterMetrics::Matches(const QPrinter& printer) const
{
    CPrinterMetrics other;
    other.Capture(printer);
    return m_devicePixelRatio == other.m_devicePixelRatio && m_size == other.m_size && m_dpi == other.m_dpi
           && m_fullRect == other.m_fullRect;
}
