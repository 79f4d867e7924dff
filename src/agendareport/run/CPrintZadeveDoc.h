#pragma once

#include "agendareport/fields/CPrintItemParser.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"

#include <QStringList>

class CAgendaReportHost;

namespace Zadeve {

class CZadevePrintDocument;

// One catalogue of the agenda's reports. Its definitions know the agenda: a Repeat takes Items,
// expressions read the objects and &KwotelReportVersion;, and the wizard asks whom to print.
class CPrintZadeveDoc : public CPrintDocumentGrid
{
public:
    class CRepeatZadeve;

    // The owner must outlive the catalogue.
    CPrintZadeveDoc(CPrintObjects& root, CZadevePrintDocument& owner, const QString& path);

    CZadevePrintDocument& GetPrintDocument() const { return m_owner; }

    void AddWizardPages(CPrintObjects& root) override;
    void InitKeywordTables() override;
    CExpressionHolder CreateExpression(const ZnChar** position, CDefinitionSource& source) override;

private:
    CZadevePrintDocument& m_owner;
    const CParts m_parts;
};

QString GetCatalogueFileName();
// Returns the paths of the catalogue files that exist: the school's first, then the user's.
QStringList FindCatalogueFiles(const CAgendaReportHost& host, const QString& fileName);

} // namespace Zadeve
