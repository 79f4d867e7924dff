#include "base/core/CException.h"
#include "report/definitions/document/CStatementParser.h"
#include "report/definitions/items/CEdit.h"
#include "report/definitions/items/CItemBlock.h"
#include "report/definitions/items/CQFont.h"
#include "report/definitions/items/CRepeat.h"
#include "report/definitions/items/ImageItems.h"
#include "report/definitions/items/PageItems.h"
#include "report/definitions/items/ShapeItems.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"
#include "report/definitions/values/Keywords.h"
#include "report/output/run/CPrintObjects.h"

#include <QCoreApplication>
#include <QRegularExpression>
#include <QScopeGuard>

void CPrintDocumentFile::InitKeywordTables()
{
    // clang-format off
    static const CKeywordTable<CItemFactory> kinds{
        {"PageSetup", MakeItem<CPageSetup>}, {"PageBreak", MakeItem<CPageBreak>}, {"Font", MakeItem<CQFont>},
        {"Collection", MakeItem<CCollection>}, {"Repeat", MakeItem<CRepeat>}, {"ItemBlock", MakeItem<CItemBlock>},
        {"Code", MakeItem<CCode>}, {"If", MakeItem<CIf>}, {"Else", MakeItem<CElse>},
        {"Edit", MakeItem<CEdit>}, {"EditField", MakeItem<CEditField>}, {"EditFieldAsk", MakeItem<CEditFieldAsk>},
        {"Graph", MakeItem<CGraph>}, {"Circle", MakeItem<CCircle>},
        {"MetaFile", MakeItem<CMetaFile>}, {"Bitmap", MakeItem<QmBitmap>},
        {"Picture", MakeItem<CPicture>}, {"Svg", MakeItem<CSvg>},
    };
    // clang-format on
    m_objectKinds = kinds;
    m_properties = Keywords::Properties();
}

bool CPrintDocumentFile::Load(CPrintObjects& root, CPrintDocDefinition& entry, int argument)
{
    m_root = &root;
    SetName(entry.title);
    CPrintOutputSettings& output = root.GetOutputSettings();
    output = entry.output;
    output.filename = MapOutputFileName(output.filename);
    output.resultPath = MapOutputFileName(output.resultPath);

    RegisterModules(entry);
    if (!ParseDefinition(entry)) {
        m_reader.ReportFileError(QCoreApplication::translate("CPrintDocumentFile",
            "Het rapport kan niet worden geladen. Er werd niets afgedrukt."));
        return false;
    }

    CInstantiateContext context{*this, &root, &root, argument};
    AttachObjects(context, m_topItems);
    ResolveReferences();

    root.SetCopies(entry.copies);
    // A printer that a page set-up has listed already isn't added again, unless the entry itself names it twice.
    QStringList printers = entry.printers;
    for (const QString& name : root.GetPrinterNames())
        printers.removeOne(name);
    root.SetPrinterNames(printers);
    root.SetJobCount(entry.printerCount);
    return true;
}

void CPrintDocumentFile::ForgetDefinition()
{
    m_references.Clear();
    if (m_root)
        m_references.AddObject(QStringLiteral("Global"), *m_root);
    m_topItems.clear();
    m_items.clear();
    m_fontCount = 0;
    m_fonts.clear();
}

bool CPrintDocumentFile::ParseDefinition(CPrintDocDefinition& entry)
{
    InitKeywordTables();
    ForgetDefinition();
    m_reader.ForgetErrors();
    m_reader.SetConditionSource(&entry);
    if (!m_reader.ReOpen()) {
        ReportUnreadableFile();
        return false;
    }

    const auto endReading = qScopeGuard([this] {
        m_reader.Close();
        OnEndRead();
    });
    OnBeginRead(entry);
    return ParseSection(entry);
}

bool CPrintDocumentFile::ParseSection(CPrintDocDefinition& entry)
{
    if (!m_reader.GotoDefinition(entry)) {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile",
            "De sectie [Document%s] ontbreekt in het afdruk definitie document.");
        m_reader.ReportFileError(FillInMessage(pattern, {QString::number(entry.definitionNumber)}));
        return false;
    }
    try {
        if (QCString bracket; m_reader.ReadToken(bracket, true))
            CStatementParser(*this).ParseTopLevel();
        return !m_reader.HasPassedBound();
    } catch (ZentaException::CUserException* exception) {
        delete exception;
        return false;
    }
}

bool CPrintDocumentFile::AttachObjects(CInstantiateContext& context, const CItems& items)
{
    if (!items.empty() && context.owner && context.owner->IsCollection())
        context.currentText = nullptr;

    // Errors without a line of their own fall to the item that is being instantiated.
    const auto backToOwner = qScopeGuard([this, line = GetCurrentLine()] { m_reader.SetCurrentLine(line); });
    for (CItemBase* item : items) {
        m_reader.SetCurrentLine(item->line);
        ++context.count;
        if (!item->Instantiate(context)) {
            ReportError(QCoreApplication::translate("CPrintDocumentFile",
                "Dit object kan hier niet worden afgedrukt; wat erop volgt, valt weg."));
            return false;
        }
    }
    return true;
}

void CPrintDocumentFile::ResolveReferences()
{
    m_references.ResolveLinks(*this);
    m_references.ResolvePrintIfNonEmpty();
    m_references.ResolvePrintIfEmpty();
    m_references.ResolveJoins(*this);
    m_root->RunDeferredItems();
}

bool CPrintDocumentFile::RegisterModules(const CPrintDocDefinition& entry)
{
    for (const QString& declaration : entry.modules)
        RegisterModule(declaration);
    return true;
}

// The declaration looks like "Name(Marks) Path(2021)". A module with a GUID is no plug-in of this kind and is ignored.
void CPrintDocumentFile::RegisterModule(const QString& declaration)
{
    static const QRegularExpression group(QStringLiteral(R"(([^\s(]*+)\s*+(?:\(([^)]*+)\)?)?)"));
    QHash<QString, QString> values;
    for (auto groups = group.globalMatch(declaration); groups.hasNext();) {
        const QRegularExpressionMatch match = groups.next();
        values.insert(match.captured(1), match.captured(2));
    }
    if (values.value(QStringLiteral("GUID")).isEmpty())
        m_libraries->AddLibrary(values.value(QStringLiteral("Name")), values.value(QStringLiteral("Path")));
}
