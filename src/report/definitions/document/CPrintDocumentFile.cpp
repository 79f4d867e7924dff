#include "report/definitions/document/CPrintDocumentFile.h"

#include "base/system/CRegistrySettings.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"
#include "report/definitions/items/CItemBase.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizardBase.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

// Returns an empty text when the settings name no folder.
QString ReadPrintPath(const CRegistrySettings& settings)
{
    QString folder;
    return settings.ReadString(QStringLiteral("PrintPath"), folder) == CRegistrySettings::Succeeded ? folder
                                                                                                    : QString();
}

std::optional<QString> FindFileInFolder(const QString& folder, const QString& name)
{
    const QString start = ToLocalPath(folder);
    const QString path = start + (start.endsWith('/') ? "" : "/") + ToLocalPath(name);
    return !folder.isEmpty() && IsRegularFile(path) ? std::optional(path) : std::nullopt;
}

} // namespace

CPrintDocumentFile::CPrintDocumentFile(CPrintBaseDocument* owner, const QCString& catalogueSection,
    const QCString& settingsApplication, const QCString& fileName, CPrintObjects* root)
    : CPrintDocument(owner), m_pageNames{{"Finish", CPrintDocDefinition::FinishPage}},
      m_catalogueSection(catalogueSection), m_settingsApplication(settingsApplication), m_root(root),
      m_libraries(std::make_unique<CPrintImportLibraries>()), m_parentInfo(std::make_unique<CPrintParentInfo>())
{
    SetDefinitionFile(fileName);
}

CPrintDocumentFile::~CPrintDocumentFile()
{
    // The entries are shared, and may outlive the document.
    for (const CPrintDocDefinitionPtr& entry : GetDefinitions())
        entry->document = nullptr;
}

void CPrintDocumentFile::SetDefinitionFile(const QCString& fileName)
{
    m_path = ResolveDefinitionFile(fileName);
    m_fileName = ToLocalPath(m_path).section('/', -1);
}

QCString CPrintDocumentFile::ResolveDefinitionFile(const QCString& fileName) const
{
    for (const auto open : {&CRegistrySettings::Open, &CRegistrySettings::OpenMachine}) {
        CRegistrySettings settings;
        if ((settings.*open)(QStringLiteral("Zenta"), m_settingsApplication) != CRegistrySettings::Succeeded)
            continue;
        if (const std::optional<QString> path = FindFileInFolder(ReadPrintPath(settings), fileName))
            return *path;
    }
    const QString path = ToLocalPath(fileName);
    if (path.contains('/') && IsRegularFile(path))
        return path;
    return FindFileInFolder(QCoreApplication::applicationDirPath(), fileName).value_or(fileName);
}

void CPrintDocumentFile::ReportUnreadableFile()
{
    const QString pattern =
        QCoreApplication::translate("CPrintDocumentFile", "Failed to open print definition file `%s`");
    m_reader.ReportFileError(FillInMessage(pattern, {GetFilePath()}));
}

void CPrintDocumentFile::AddWizardPages(CPrintObjects& root)
{
    if (CPrintWizardBase* wizard = root.GetWizard()) {
        for (const CPrintDocDefinitionPtr& entry : GetOfferedDefinitions(wizard->IsPrintMode()))
            wizard->AddDefinition(entry.get());
    }
}

CPrintObject* CPrintDocumentFile::FindVariableContext(const QString& name) const
{
    if (CPrintObject* object = m_references.FindObject(name))
        return object;
    return name == QLatin1String("Global") ? m_root : nullptr;
}

CPrintObject* CPrintDocumentFile::FindReferencedObject(const QString& name, CPrintObject& object) const
{
    CPrintObject* start = name == QLatin1String("Parent") ? object.GetParent() : &object;
    if (start && start->IsCollection() && (name == QLatin1String("This") || name == QLatin1String("Parent")))
        return start;
    for (CPrintObject* each = start; each; each = each->GetParent()) {
        if (name == QLatin1String("DocParam") ? !each->GetParent()
                                              : each->IsCollection() && each->GetObjectName() == name)
            return each;
    }
    return nullptr;
}

std::unique_ptr<CPrintParentInfo> CPrintDocumentFile::SwapParentInfo(std::unique_ptr<CPrintParentInfo> info)
{
    return std::exchange(m_parentInfo, std::move(info));
}

CFontElementPtr CPrintDocumentFile::FindFont(const QString& name) const
{
    const auto font =
        std::find_if(m_fonts.begin(), m_fonts.end(), [&](const CFontIDName& each) { return each.name == name; });
    return name.isEmpty() || font == m_fonts.end() ? nullptr : font->element;
}

void CPrintDocumentFile::ApplyFontById(const QString& name, CFontElementPtr& element) const
{
    if (const CFontElementPtr font = FindFont(name))
        element = font;
}
