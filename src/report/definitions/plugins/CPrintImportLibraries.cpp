#include "report/definitions/plugins/CPrintImportLibraries.h"

#include "platform/folders/MachineFolders.h"

#include <QFileInfo>
#include <QLibrary>
#include <QRegularExpression>

namespace {

// Returns the path of the plug-in's file; empty when the name isn't a plain file name.
QString FindPlugIn(const QString& folder, QString name)
{
    static const QRegularExpression suffix(QStringLiteral("\\.(dll|so)$"), QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression plainName(QStringLiteral("\\A\\w[\\w .+-]*\\z"));
    name = name.trimmed().remove(suffix);
    return plainName.match(name).hasMatch() ? QStringLiteral("%1/%2.so").arg(folder, name) : QString();
}

} // namespace

bool CPrintImportTable::Seek(const CImportKeySource& key, unsigned flags)
{
    bool isReady = false;
    ImportKeyForm form = ImportKeyForm::None;
    if (!m_table || !m_table->IsReady(&isReady) || !m_table->GetKeyForm(&form))
        return false;
    switch (form) {
    case ImportKeyForm::Integer: return m_table->SeekInteger(key.GetInteger(), flags);
    case ImportKeyForm::Text: return m_table->SeekText(key.GetText().GetWideBuffer(), flags);
    case ImportKeyForm::Integer2: return m_table->SeekInteger2(key.GetInteger2(), flags);
    case ImportKeyForm::Range: return m_table->SeekRange(key.GetRange().first, key.GetRange().second, flags);
    case ImportKeyForm::Text2: return m_table->SeekText2(key.GetText2().GetWideBuffer(), flags);
    default: return false;
    }
}

int CPrintImportTable::CountRecords(const CImportKeySource& key)
{
    int count = 0;
    for (bool isAtRecord = Seek(key, 0); isAtRecord; isAtRecord = m_table->Next())
        ++count;
    return count;
}

QCString CPrintImportTable::GetFieldName(unsigned index) const
{
    return m_table ? QCString(m_table->GetFieldName(index)) : QCString();
}

CImportLibrary::CImportLibrary(QString path, QCString parameter)
    : m_path(std::move(path)), m_parameter(std::move(parameter))
{
}

CImportLibrary::~CImportLibrary()
{
    m_parser.reset();
    m_fields.clear();
    m_tables.clear();
    if (m_library)
        m_library->unload();
}

bool CImportLibrary::EnsureLoaded()
{
    if (!m_loadResult)
        m_loadResult = Load();
    return *m_loadResult;
}

bool CImportLibrary::Load()
{
    // Given the absolute path of a file that exists, the loader searches no other folders.
    const QFileInfo file(m_path);
    if (!file.isFile())
        return false;
    m_library = std::make_unique<QLibrary>(file.absoluteFilePath());
    // Resolving alone wouldn't count as a use of a library that another entry has loaded.
    if (!m_library->load())
        return false;
    const auto create = reinterpret_cast<CFieldParser* (*)()>(m_library->resolve("CreateFieldParser"));
    m_parser.reset(create ? create() : nullptr);
    return m_parser && m_parser->Init(m_parameter.GetWideBuffer());
}

CImportedField* CImportLibrary::FindFieldIn(const ZnChar** position, unsigned flags)
{
    int consumed = 0;
    CImportedField* const field = EnsureLoaded() ? m_parser->FindField(*position, &consumed, flags) : nullptr;
    if (!field)
        return nullptr;
    m_fields.emplace_back(field);
    *position += qBound(0, consumed, static_cast<int>(TextLength(*position)));
    return field;
}

CPrintImportTable* CImportLibrary::GetTable(unsigned index)
{
    if (!EnsureLoaded() || index >= m_parser->GetTableCount())
        return nullptr;
    if (m_tables.count(index) == 0)
        m_tables.try_emplace(index, CImportedPtr<CImportedTable>(m_parser->GetTable(index)));
    return &m_tables.at(index);
}

void CImportLibrary::LoadAll()
{
    for (unsigned index = 0; GetTable(index); ++index) {
    }
}

CPrintImportLibraries::CPrintImportLibraries() : CPrintImportLibraries(ConfigFolder() + QLatin1String("/plugins")) {}

void CPrintImportLibraries::AddLibrary(const QCString& name, const QCString& parameter)
{
    m_libraries.push_back(std::make_shared<CImportLibrary>(FindPlugIn(m_folder, name), parameter));
}

CImportedFieldPtr CPrintImportLibraries::FindField(const ZnChar** position, unsigned flags)
{
    for (const std::shared_ptr<CImportLibrary>& library : m_libraries) {
        if (CImportedField* const field = library->FindFieldIn(position, flags))
            return {library, field};
    }
    return {};
}

CPrintImportTable* CPrintImportLibraries::GetTableByIndex(unsigned index)
{
    for (const std::shared_ptr<CImportLibrary>& library : m_libraries) {
        if (CPrintImportTable* const table = library->IsLoaded() ? library->GetTable(index) : nullptr)
            return table;
    }
    return nullptr;
}
