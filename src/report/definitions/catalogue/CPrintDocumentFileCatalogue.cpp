#include "report/definitions/document/CPrintDocumentFile.h"

#include "base/system/CRegistrySettings.h"
#include "base/text/NumberText.h"
#include "report/definitions/catalogue/CPrintObjectManager.h"
#include "report/definitions/catalogue/CatalogueKey.h"
#include "report/definitions/values/ValueReaders.h"

namespace {

using Output = CPrintOutputSettings;

// The value of the setting ZentaComputer on a developer's computer.
constexpr std::uint32_t DevelopmentMarker = 1;

const CKeywordTable<CatalogueKey>& CatalogueKeys()
{
#define KEY(name)                                                                                                      \
    {                                                                                                                  \
#name, CatalogueKey::name                                                                                      \
    }
    static const CKeywordTable<CatalogueKey> keys{KEY(LParam), KEY(WParam), KEY(Next), KEY(Definition), KEY(Print),
        KEY(Write), KEY(Filename), KEY(ZentaFilename), KEY(AskFilename), KEY(AutoChooseFilename), KEY(Copies),
        KEY(TextFormat), KEY(WriteEncoding), KEY(Module), KEY(HeaderFilter), KEY(Sender), KEY(Destination), KEY(Cc),
        KEY(Bcc), KEY(Subject), KEY(User), KEY(Password), KEY(SendMethod), KEY(HTTPHeaders), KEY(ResultPath),
        KEY(ResultHeader), KEY(ResultFooter), KEY(Printer), KEY(PrinterCount), KEY(ExecuteBeforePrint),
        KEY(ExecuteArgumentsBeforePrint), KEY(ExecuteDirectoryBeforePrint), KEY(ExecuteAfterPrint),
        KEY(ExecuteArgumentsAfterPrint), KEY(ExecuteDirectoryAfterPrint), KEY(MailWith), KEY(PrintPathname),
        KEY(FileDialogExtension), KEY(FileDialogFilename), KEY(FileDialogFilters)};
#undef KEY
    return keys;
}

Output::SendMethod ToSendMethod(const QString& text)
{
    using Method = Output::SendMethod;
    static const CKeywordTable<Method> methods{{"Email", Method::Email}, {"FTP", Method::Ftp}, {"HTTP", Method::Post},
        {"POST", Method::Post}, {"GET", Method::Get}, {"PostOneLine", Method::PostOneLine},
        {"PostFile", Method::PostFile}};
    return methods.Find(text).value_or(Method::None);
}

int ToNumber(const QString& text)
{
    return WideToLong(ToZnChars(text));
}

int ToNamedNumber(const QString& text, const CKeywordTable<int>& names)
{
    return names.Find(text.trimmed()).value_or(ToNumber(text));
}

QString WithLineEnds(QString text)
{
    return text.replace(QLatin1String("\\r"), QLatin1String("\r")).replace(QLatin1String("\\n"), QLatin1String("\n"));
}

bool BeginsWith(const QString& token, const char* word)
{
    return token.startsWith(QLatin1String(word), Qt::CaseInsensitive);
}

} // namespace

// Reads the catalogue's section into entries.
class CPrintDocumentFile::CCatalogueParser
{
public:
    explicit CCatalogueParser(CPrintDocumentFile& document) : m_document(document), m_reader(document.m_reader) {}

    bool FindSection();
    void ParseSection();

private:
    // Returns an empty token at the end of the file.
    QCString NextToken(bool* marked = nullptr);
    QCString RestOfLine();
    // When the line doesn't go on with "=", the rest of it is passed over.
    bool TakeEqualsSign();
    bool ParseStatement(const QCString& word, bool isMarked);
    void BeginEntry(const QCString& word, bool isHidden);
    void EndEntry();
    void ParseConditions();
    bool ParseKey(const QCString& word);
    void ApplyKey(CPrintDocDefinition& entry, CatalogueKey key, const QCString& value) const;

    CPrintDocumentFile& m_document;
    CPrintReadDef& m_reader;
    CPrintDocDefinitionPtr m_entry;
};

QCString CPrintDocumentFile::CCatalogueParser::NextToken(bool* marked)
{
    QCString token;
    return m_reader.ReadToken(token, false, marked) ? token : QCString();
}

QCString CPrintDocumentFile::CCatalogueParser::RestOfLine()
{
    QCString text;
    return m_reader.GetRestOfLine(text) ? text : QCString();
}

bool CPrintDocumentFile::CCatalogueParser::TakeEqualsSign()
{
    if (!m_reader.IsLineExhausted() && NextToken() == u"=")
        return true;
    m_reader.DropRestOfLine();
    return false;
}

bool CPrintDocumentFile::CCatalogueParser::FindSection()
{
    for (QCString token = NextToken(); !token.isEmpty(); token = NextToken()) {
        if (token == u"[" && NextToken() == m_document.m_catalogueSection)
            return !NextToken().isEmpty();
        m_reader.DropRestOfLine();
    }
    return false;
}

void CPrintDocumentFile::CCatalogueParser::ParseSection()
{
    bool isMarked = false;
    for (QCString word = NextToken(&isMarked); !word.isEmpty() && word != u"["; word = NextToken(&isMarked)) {
        if (!ParseStatement(word, isMarked)) {
            m_reader.ReportError();
            break;
        }
    }
    EndEntry();
}

bool CPrintDocumentFile::CCatalogueParser::ParseStatement(const QCString& word, bool isMarked)
{
    if (BeginsWith(word, "Document")) {
        BeginEntry(word, isMarked);
    } else if (BeginsWith(word, "Version")) {
        if (TakeEqualsSign() && !m_reader.IsLineExhausted())
            m_document.m_catalogueVersion = ToNumber(NextToken());
    } else if (!m_entry) {
        return true;
    } else if (BeginsWith(word, "Condition")) {
        if (!TakeEqualsSign())
            return true;
        if (BeginsWith(word, "ConditionOptional"))
            CPrintDocDefinition::ReadOptionalCondition(m_document, *m_entry);
        else
            ParseConditions();
        return m_entry->conditions.size() < CPrintDocDefinition::MaxConditions;
    } else {
        return ParseKey(word);
    }
    return true;
}

void CPrintDocumentFile::CCatalogueParser::BeginEntry(const QCString& word, bool isHidden)
{
    EndEntry();
    NextToken();
    m_entry = m_document.CreateDocDefinition();
    m_entry->SetTitle(RestOfLine());
    m_entry->definitionNumber = ToNumber(word.mid(TextLength("Document")));
    m_entry->hidden = isHidden;
    m_entry->document = &m_document;
    m_entry->OnCreated();
    m_reader.GetDefinitions().push_back(m_entry);
}

void CPrintDocumentFile::CCatalogueParser::EndEntry()
{
    if (m_entry)
        m_document.OnEntryRead(*m_entry);
}

void CPrintDocumentFile::CCatalogueParser::ParseConditions()
{
    while (!m_reader.IsLineExhausted())
        m_entry->AddConditions(NextToken());
}

bool CPrintDocumentFile::CCatalogueParser::ParseKey(const QCString& word)
{
    const std::optional<CatalogueKey> key = CatalogueKeys().Find(word);
    if (!key || !TakeEqualsSign())
        return false;
    const QCString value = RestOfLine();
    if (!m_document.HandleCatalogueKey(*m_entry, *key, value))
        ApplyKey(*m_entry, *key, value);
    return true;
}

void CPrintDocumentFile::CCatalogueParser::ApplyKey(CPrintDocDefinition& entry, CatalogueKey key,
    const QCString& value) const
{
    using Key = CatalogueKey;
    Output& output = entry.output;
    switch (key) {
    case Key::LParam: entry.lParam = ToNamedNumber(value, m_document.m_lParamNames); break;
    case Key::WParam: entry.wParam = ToNamedNumber(value, m_document.m_wParamNames); break;
    case Key::Next: entry.nextPage = ToNamedNumber(value, m_document.m_pageNames); break;
    case Key::Definition: entry.definitionNumber = ToNumber(value); break;
    case Key::Print: entry.print = ToBoolean(value); break;
    case Key::Write: entry.write = ToBoolean(value); break;
    case Key::Filename: output.filename = value; break;
    case Key::ZentaFilename: output.filename = IsDevelopmentComputer() ? value : output.filename; break;
    case Key::AskFilename: output.askFilename = ToBoolean(value); break;
    case Key::AutoChooseFilename: output.autoChooseFilename = ToBoolean(value); break;
    case Key::Copies: entry.copies = ToNumber(value); break;
    case Key::TextFormat: entry.textFormat = value.trimmed() == u"XML" ? entry.Xml : entry.PlainText; break;
    case Key::WriteEncoding:
        output.writeEncoding = value == u"Utf8" ? Output::Encoding::Utf8 : Output::Encoding::Ansi;
        break;
    case Key::Module: entry.modules += value; break;
    case Key::HeaderFilter: entry.headerFilter = value; break;
    case Key::Sender: output.sender = value; break;
    case Key::Destination: output.destination = value; break;
    case Key::Cc: output.cc = value; break;
    case Key::Bcc: output.bcc = value; break;
    case Key::Subject: output.subject = value; break;
    case Key::User: entry.users.push_back({value.trimmed()}); break;
    case Key::Password: output.password = value; break;
    case Key::SendMethod: output.sendMethod = ToSendMethod(value); break;
    case Key::HTTPHeaders: output.httpHeaders = WithLineEnds(value); break;
    case Key::ResultPath: output.resultPath = value; break;
    case Key::ResultHeader: output.resultHeader = value; break;
    case Key::ResultFooter: output.resultFooter = value; break;
    case Key::Printer: entry.AddPrinter(value); break;
    case Key::PrinterCount: entry.SetPrinterCount(value); break;
    case Key::ExecuteBeforePrint: output.beforePrint.program = value; break;
    case Key::ExecuteArgumentsBeforePrint: output.beforePrint.arguments = value; break;
    case Key::ExecuteDirectoryBeforePrint: output.beforePrint.directory = value; break;
    case Key::ExecuteAfterPrint: output.afterPrint.program = value; break;
    case Key::ExecuteArgumentsAfterPrint: output.afterPrint.arguments = value; break;
    case Key::ExecuteDirectoryAfterPrint: output.afterPrint.directory = value; break;
    case Key::MailWith: output.mailWith = value; break;
    case Key::PrintPathname: output.printPathname = value; break;
    case Key::FileDialogExtension: entry.fileDialogExtension = value; break;
    case Key::FileDialogFilename: entry.fileDialogFilename = value; break;
    case Key::FileDialogFilters: entry.fileDialogFilters = value; break;
    }
}

void CPrintDocumentFile::ReadCatalogue()
{
    if (!m_reader.Open(GetFilePath())) {
        ReportUnreadableFile();
        return;
    }
    CCatalogueParser parser(*this);
    if (parser.FindSection())
        parser.ParseSection();
    m_reader.Close();
}

CPrintDocDefinitionPtr CPrintDocumentFile::CreateDocDefinition()
{
    return new CPrintDocDefinition;
}

CPrintDocDefinitions CPrintDocumentFile::GetOfferedDefinitions(bool printing) const
{
    CPrintDocDefinitions offered;
    for (const CPrintDocDefinitionPtr& entry : GetDefinitions()) {
        if (!entry->hidden && (printing ? entry->print : entry->write)
            && (!m_objectManager || m_objectManager->Accepts(*entry)))
            offered.push_back(entry);
    }
    return offered;
}

bool CPrintDocumentFile::IsDevelopmentComputer()
{
    CRegistrySettings settings;
    std::uint32_t marker = 0;
    return settings.Open(QStringLiteral("Zenta"), QStringLiteral("Zadeve")) == CRegistrySettings::Succeeded
           && settings.ReadDWORD(QStringLiteral("ZentaComputer"), marker) == CRegistrySettings::Succeeded
           && marker == DevelopmentMarker;
}
