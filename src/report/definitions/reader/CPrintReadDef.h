#pragma once

#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/definitions/reader/CDefines.h"
#include "report/definitions/reader/CDefinitionError.h"
#include "report/definitions/reader/CIncludeFile.h"
#include "report/definitions/reader/CProcedure.h"

#include <QMutex>
#include <QPointer>
#include <QSet>

#include <map>

class CDialogErrorReport;
class QmWidgetBase;

// Reads a definition file as tokens and lines. Inside a definition it is the preprocessor:
// conditions, defines, includes, procedures and blocks of several lines; elsewhere (raw mode)
// lines come as they stand. Whatever the file says, reading ends.
//
// It is also the one way by which errors in a definition reach the user. It is made and read
// on the GUI thread; errors may be reported on any thread while nobody reads.
class CPrintReadDef : public CIncludeFile
{
    Q_OBJECT
public:
    // The line on which the reader stands.
    static constexpr int CurrentLine = -1;

    explicit CPrintReadDef(const QmWidgetBase* dialogParent = nullptr);
    ~CPrintReadDef() override;

    // Forgets the catalogue's entries and all that Reset forgets.
    bool Open(const QCString& path);
    bool ReOpen();
    // From here on the reader stands on no line.
    bool Close() override;
    // Keeps defines and procedures.
    void Rewind();
    // Enters the entry's section; the next token is the "]" of its header.
    bool GotoDefinition(CPrintDocDefinition& definition);
    // Forgets conditions, calls, procedures and defines.
    void Reset();

    // The catalogue's entries, among which #include looks.
    CPrintDocDefinitions& GetDefinitions() { return m_definitions; }
    const CPrintDocDefinitions& GetDefinitions() const { return m_definitions; }
    // The entry whose conditions #ifdef tests, in included sections too: the one that is loaded.
    void SetConditionSource(CPrintDocDefinition* entry) { m_conditionSource = entry; }
    CPrintDocDefinition* GetConditionSource() const { return m_conditionSource.get(); }

    // False at the end of the input. substitute: whether defines are replaced.
    bool ReadLine(bool substitute);
    // marked: whether ";;>" stood before the token on its line.
    bool ReadToken(QCString& token, bool substitute, bool* marked = nullptr);
    // What is left of the line, as it stands; when it was read to its end, the next line, trimmed.
    bool GetRestOfLine(QCString& text);
    void DropRestOfLine() { m_cursor = NoCursor; }
    // Whether only white space or a comment is left of the line.
    bool IsLineExhausted() const;
    // The input was ended because the definition unfolds to too much or nests its calls too deep.
    bool HasPassedBound() const { return m_hasPassedBound; }

    const QCString& GetCurrentText() const;
    // In a procedure's body: where that line stands in the file.
    int GetCurrentLine() const;
    // While the file is closed: the line that is being worked on, or -1.
    void SetCurrentLine(int line) { m_lineNumber = line; }

    // Messages are plain text, and may be empty.
    void ReportError(const ZnChar* message = nullptr, int line = CurrentLine);
    void ReportErrorText(const QString& message, int line = CurrentLine);
    // An error of no line.
    void ReportFileError(const QString& message);
    // Each error is told once, and only so many in all; from here on they are told anew.
    void ForgetErrors();
    // Takes the errors in place of the dialog.
    void SetErrorHandler(CDefinitionErrorHandler handler) { m_errorHandler = std::move(handler); }
    // HTML, into the dialog, which stays open when the reader ends.
    void ShowMessage(const QString& text);

    void PushInclude() override;
    bool PopInclude() override;

Q_SIGNALS:
    void ShowMessageInMainThread(const QString& message);

private Q_SLOTS:
    void ShowSentMessage(const QString& message) { ShowMessage(message); }

private:
    using CIncludeFile::Open;
    using CIncludeFile::ReadLine;

    enum class CIfLevel { Searching, Active, Done };
    using CIfLevels = std::vector<CIfLevel>;
    using CPrintDocDefinitionStack = std::vector<CPrintDocDefinitionPtr>;
    using CProcCalls = std::vector<CProcCall>;
    // An include that a procedure's body asked for: the calls that go on after it.
    using CSuspendedCalls = std::vector<CProcCalls>;

    static constexpr int NoCursor = -1;

    class CProcedureParser;

    // Lines.
    bool ReadActiveLine(bool substitute);
    bool FetchLine();
    QCString& GetFetchedLine() { return m_calls.empty() ? m_rawLine : m_procedureLine; }
    bool Spend(qint64 characters);
    void EndInput() { m_allowance = -1; }
    void ReportPassedBound(const QString& message);
    void IndexSections();
    bool EnterSection(const QString& name);

    // Directives.
    void RunDirective(const QString& line);
    bool IsActive() const { return m_ifLevels.empty() || m_ifLevels.back() == CIfLevel::Active; }
    void OpenCondition(const std::function<bool()>& test);
    void NextBranch(const std::function<bool()>& test);
    bool IsDefined(const QString& text) const;
    bool IsTrue(const QString& expression);
    void Include(const QString& name);

    // Procedures.
    bool ParseProc(const QString& text, CProcedure::Kind kind);
    bool CallProc(const QString& text);
    bool ExpandProcLine(CProcCall& call);
    std::vector<CDefinitionError::Call> BuildCallChain() const;

    // Errors.
    bool IsNewError(int line, const QString& message);
    QString ReadSourceLine(int line) const;
    void Deliver(const CDefinitionError& error);

    QCString m_fileName;
    CPrintDocDefinitions m_definitions;
    // Where their headers begin; gathered once for each time that the file is opened.
    std::optional<QHash<QString, CIncludeLine>> m_sections;
    // Null in raw mode.
    CPrintDocDefinitionPtr m_currentDefinition;
    CPrintDocDefinitionPtr m_conditionSource;
    CPrintDocDefinitionStack m_definitionStack;
    CIfLevels m_ifLevels;
    CDefines m_defines;
    // The first of a name counts. Calls point into it.
    std::map<QString, CProcedure> m_procedures;
    CProcCalls m_calls;
    CSuspendedCalls m_suspendedCalls;

    QCString m_procedureLine;
    // A block of several lines.
    std::optional<QCString> m_assembledLine;
    // Into the current text.
    int m_cursor = NoCursor;
    // Characters that the definition may still unfold to; below 0 the input has ended.
    qint64 m_allowance = 0;
    bool m_hasPassedBound = false;

    const QmWidgetBase* const m_dialogParent;
    QPointer<CDialogErrorReport> m_dialog;
    CDefinitionErrorHandler m_errorHandler;
    QMutex m_errorMutex;
    QSet<QPair<int, QString>> m_reportedErrors;
};
