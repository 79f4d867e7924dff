#pragma once

#include "paint/painter/QmPainter.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/run/CRunDocuments.h"
#include "report/output/run/PrintRunResult.h"

#include <QCoreApplication>

class CPrintObjects;
class CPrinterPreview;

// One run of a report on a printer, page by page; reports are painted nowhere else. The printer and the file are not
// touched until the first page has been laid out. It is used on the GUI thread.
class CPageLoop
{
    Q_DECLARE_TR_FUNCTIONS(CPageLoop)

public:
    CPageLoop(CPrintObjects& root, CPrinterPreview& printer, bool debugMarks);
    ~CPageLoop();
    Q_DISABLE_COPY(CPageLoop)

    [[nodiscard]] PrintRunResult Run();

private:
    bool WantsPage() const;
    PrintRunResult GetResultOfPages() const;
    void PrintPages();
    bool StartOutput();
    PrintRunResult EndOutput();
    QString DescribeFailure(PrintRunResult result) const;

    CPrintObjects& m_root;
    CPrinterPreview& m_printer;
    CPrintLayoutArea m_area;
    QmPainter m_painter;
    CRunDocuments m_documents;
    CPrintOutput m_context;
};
