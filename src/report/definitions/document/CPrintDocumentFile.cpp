#include "report/definitions/document/CPrintDocumentFile.h"

#include "base/system/CRegistrySettings.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"
#include "report/definitions/items/CItemBase.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/wizard/CPrintWizardBase.h"

#include <QCoreApplication>
#include <QDir>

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

// Like FindFileInFolder, but where a part of the name doesn't exist, one with other capitals will do.
std::optional<QString> FindFileInAnyCase(const QString& folder, const QString& name)
{
    if (folder.isEmpty())
        return std::nullopt;
    QString path = ToLocalPath(folder);
    for (const QString& part : ToLocalPath(name).split('/', Qt::SkipEmptyParts)) {
        const QDir parent(path);
        const QStringList entries = parent.exists(part) ? QStringList(part) : parent.entryList();
        const auto isMeant = [&](const QString& entry) { return entry.compare(part, Qt::CaseInsensitive) == 0; };
        const auto entry = std::find_if(entries.begin(), entries.end(), isMeant);
        if (entry == entries.end())
            return std::nullopt;
        path = parent.filePath(*entry);
    }
    return IsRegularFile(path) ? std::optional(path) : std::nullopt;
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
    return SearchFile(fileName, &FindFileInFolder).value_or(fileName);
}

QCString CPrintDocumentFile::ResolvePicture(const QCString& fileName) const
{
    const std::optional<QString> exact = SearchFile(fileName, &FindFileInFolder);
    return exact ? *exact : SearchFile(fileName, &FindFileInAnyCase).value_or(fileName);
}

std::optional<QString> CPrintDocumentFile::SearchFile(const QString& fileName, FileFinder find) const
{
    for (const auto open : {&CRegistrySettings::Open, &CRegistrySettings::OpenMachine}) {
        CRegistrySettings settings;
        if ((settings.*open)(QStringLiteral("Zenta"), m_settingsApplication) != CRegistrySettings::Succeeded)
            continue;
        if (std::optional<QString> path = find(ReadPrintPath(settings), fileName))
            return path;
    }
    const QString path = ToLocalPath(fileName);
    if (path.contains('/') && IsRegularFile(path))
        return path;
    std::optional<QString> found = path.startsWith('/') ? find("/", path) : std::nullopt;
    return found ? found : find(QCoreApplication::applicationDirPath(), fileName);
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
