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

// Reads a definition file as tokens and lines. Inside a definition it is the preprocessor, which handles conditions,
// defines, includes, procedures and blocks of several lines. Elsewhere it is in raw mode and returns lines as they
// stand. The work is limited, so reading ends whatever the file says.
//
// It is also the only way by which errors in a definition reach the user. It is made and read on the GUI thread; errors
// may be reported on any thread while no reading is going on.
class CPrintReadDef : public CIncludeFile
{
    Q_OBJECT
public:
    // Passed as a line number, this means the line on which the reader stands.
    static constexpr int CurrentLine = -1;

    explicit CPrintReadDef(const QmWidgetBase* dialogParent = nullptr);
    ~CPrintReadDef() override;

    // Forgets the catalogue's entries and all that Reset forgets.
    [[nodiscard]] bool Open(const QCString& path);
    bool ReOpen();
    // After closing, the current line is -1.
    bool Close() override;
    // Goes back to the start of the file, but keeps the defines and procedures.
    void Rewind();
    // Enters the entry's section; the next token is the "]" of its header.
    bool GotoDefinition(CPrintDocDefinition& definition);
    // Forgets conditions, calls, procedures and defines.
    void Reset();

    // The catalogue's entries, among which #include looks.
    CPrintDocDefinitions& GetDefinitions() { return m_definitions; }
    const CPrintDocDefinitions& GetDefinitions() const { return m_definitions; }
    // The entry that is being loaded. #ifdef tests its conditions, also in included sections.
    void SetConditionSource(CPrintDocDefinition* entry) { m_conditionSource = entry; }
    CPrintDocDefinition* GetConditionSource() const { return m_conditionSource.get(); }

    // Reads the next line, replacing defines if substitute is set. Returns false at the end of the input.
    bool ReadLine(bool substitute);
    // Reads the next token; false at the end of the input. marked is set to whether ";;>" stood before it on its line.
    bool ReadToken(QCString& token, bool substitute, bool* marked = nullptr);
    // Reads an array's index behind its "[", up to and including the "]" that closes it. Blanks outside quotes are left
    // out, so that two words there are one. Returns false when the line has no such "]".
    bool ReadIndex(QCString& index);
    // Gives what is left of the line, untrimmed. If the line has been used up, it gives the next line, trimmed.
    bool GetRestOfLine(QCString& text);
    void DropRestOfLine() { m_cursor = NoCursor; }
    // True when only white space or a comment is left of the line.
    bool IsLineExhausted() const;
    // True when the input was cut short because the definition expands to too much text or nests its calls too deeply.
    bool HasPassedBound() const { return m_hasPassedBound; }

    const QCString& GetCurrentText() const;
    // The number of the current line. Inside a procedure this is the line of its body, not that of the call.
    int GetCurrentLine() const;
    // Sets the line to which errors are attributed while the file is closed; -1 means none.
    void SetCurrentLine(int line) { m_lineNumber = line; }

    // Messages are plain text, and may be empty.
    void ReportError(const ZnChar* message = nullptr, int line = CurrentLine);
    void ReportErrorText(const QString& message, int line = CurrentLine);
    // Reports an error that belongs to no particular line.
    void ReportFileError(const QString& message);
    // Each error is reported once, and their total number is limited. This starts that bookkeeping afresh.
    void ForgetErrors();
    // A handler receives the errors instead of the error dialog.
    void SetErrorHandler(CDefinitionErrorHandler handler) { m_errorHandler = std::move(handler); }
    // Brings the error dialog before the windows that have opened since, if it has anything to show.
    void BringErrorsToFront();
    // Adds HTML to the error dialog, which stays open after the reader is destroyed.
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
    // For each open include, the procedure calls that go on when it ends.
    using CSuspendedCalls = std::vector<CProcCalls>;

    static constexpr int NoCursor = -1;

    class CProcedureParser;

    // --- Lines
    bool ReadActiveLine(bool substitute);
    bool FetchLine();
    QCString& GetFetchedLine() { return m_calls.empty() ? m_rawLine : m_procedureLine; }
    // Charges work to the allowance. Returns false, after reporting it once, when the allowance is used up.
    bool Spend(qint64 characters);
    void EndInput() { m_allowance = -1; }
    void ReportPassedBound(const QString& message);
    void IndexSections();
    bool EnterSection(const QString& name);

    // --- Directives
    void RunDirective(const QString& line);
    bool IsActive() const { return m_ifLevels.empty() || m_ifLevels.back() == CIfLevel::Active; }
    void OpenCondition(const std::function<bool()>& test);
    void NextBranch(const std::function<bool()>& test);
    bool IsDefined(const QString& text) const;
    bool IsTrue(const QString& expression);
    void Include(const QString& name);

    // --- Procedures
    bool ParseProc(const QString& text, CProcedure::Kind kind);
    bool CallProc(const QString& text);
    bool ExpandProcLine(CProcCall& call);
    std::vector<CDefinitionError::Call> BuildCallChain() const;

    // --- Errors
    bool IsNewError(int line, const QString& message);
    QString ReadSourceLine(int line) const;
    void Deliver(const CDefinitionError& error);

    QCString m_fileName;
    CPrintDocDefinitions m_definitions;
    // The position of each section's header, by name. It is gathered once each time the file is opened.
    std::optional<QHash<QString, CIncludeLine>> m_sections;
    // The entry whose section is being read; null in raw mode.
    CPrintDocDefinitionPtr m_currentDefinition;
    CPrintDocDefinitionPtr m_conditionSource;
    CPrintDocDefinitionStack m_definitionStack;
    CIfLevels m_ifLevels;
    CDefines m_defines;
    // The first procedure of a name wins. The calls in m_calls point into this map.
    std::map<QString, CProcedure> m_procedures;
    CProcCalls m_calls;
    CSuspendedCalls m_suspendedCalls;

    QCString m_procedureLine;
    // The current line when it was joined from a block between "[[[" and "]]]".
    std::optional<QCString> m_assembledLine;
    // The position of the next token in the current text.
    int m_cursor = NoCursor;
    // The number of characters to which the definition may still expand; below 0 the input has ended.
    qint64 m_allowance = 0;
    bool m_hasPassedBound = false;

    const QmWidgetBase* const m_dialogParent;
    QPointer<CDialogErrorReport> m_dialog;
    CDefinitionErrorHandler m_errorHandler;
    QMutex m_errorMutex;
    QSet<QPair<int, QString>> m_reportedErrors;
};
