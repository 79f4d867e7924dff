#include "agendareport/run/CPrintZadeveDoc.h"

#include "agendareport/CAgendaReportHost.h"
#include "agendareport/data/CZadevePrintDocument.h"
#include "agendareport/fields/CPrintObjectParseEx.h"
#include "agendareport/repeat/CPrintRepeatZadeve.h"
#include "agendareport/wizard/CPropertyChooseStudent.h"
#include "base/system/CModuleVersion.h"
#include "report/definitions/items/CInstantiateContext.h"
#include "report/definitions/items/CRepeat.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizard.h"

#include <QDir>
#include <QFileInfo>

namespace Zadeve {

class CPrintZadeveDoc::CRepeatZadeve : public CPrintDocumentFile::CRepeat
{
public:
    static constexpr int ItemsProperty = 185;

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override
    {
        if (id != ItemsProperty) {
            CRepeat::SetProperty(id, value, document);
            return;
        }
        const int parenthesis = value.indexOf('(');
        m_kind = FindItemKind(parenthesis < 0 ? QString(value) : value.left(parenthesis).trimmed());
    }

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override
    {
        return std::make_unique<CPrintRepeatZadeve>(m_kind,
            static_cast<CPrintZadeveDoc&>(context.document).GetPrintDocument(), context.parent);
    }

private:
    ItemTp m_kind = ItemTp::Unknown;
};

CPrintZadeveDoc::CPrintZadeveDoc(CPrintObjects& root, CZadevePrintDocument& owner, const QString& path)
    : CPrintDocumentGrid(&owner, u"Documents", u"Zadeve", path, &root), m_owner(owner)
{
    CModuleVersion version;
    version.LoadOwnModule();
    GetTextVariables()[QStringLiteral("KwotelReportVersion")] = version.GetFileVersion();
}

void CPrintZadeveDoc::AddWizardPages(CPrintObjects& root)
{
    CPrintDocumentGrid::AddWizardPages(root);
    auto* const wizard = dynamic_cast<CPrintWizard*>(root.GetWizard());
    // Another catalogue may already have added the page.
    if (wizard && !wizard->GetApplicationPageId())
        wizard->AddPage(new CPropertyChooseStudent(m_owner));
}

void CPrintZadeveDoc::InitKeywordTables()
{
    CPrintDocumentGrid::InitKeywordTables();
    GetObjectKinds().Add({{"Repeat", &MakeItem<CRepeatZadeve>}});
    GetProperties().Add({{"Items", CRepeatZadeve::ItemsProperty}});
}

CExpressionHolder CPrintZadeveDoc::CreateExpression(const ZnChar** position, CDefinitionSource& source)
{
    source.SetDocument(this);
    return CPrintObjectParseEx(m_parts, source).ParseText(position);
}

QString GetCatalogueFileName()
{
    return QStringLiteral("PrintZadeve.txt");
}

QStringList FindCatalogueFiles(const CAgendaReportHost& host, const QString& fileName)
{
    QStringList paths;
    for (const QString& folder : {host.GetCommonDataPath(), host.GetUserDataPath()}) {
        if (const QFileInfo file(QDir(folder), fileName); file.isFile())
            paths.append(file.absoluteFilePath());
    }
    return paths;
}

} // namespace Zadeve
