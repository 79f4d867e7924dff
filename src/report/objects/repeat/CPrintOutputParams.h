#pragma once

#include "expression/nodes/CExpression.h"

class CPrintDocumentFile;
class CPrintObject;
struct CPrintOutput;

// The mail that goes with the document of one repetition.
struct CPrintEmail
{
    QCString to;
    QCString from;
    QCString cc;
    QCString bcc;
    QCString subject;
    QCString body;
};

// Where the output of a repeat goes: a file name and the parts of a mail, all expressions. Each
// is compiled on first use; one that is none is reported once and counts as empty. The document
// and the object of the setters outlive this. Used by the thread that lays out or paints.
class CPrintOutputParams
{
public:
    enum Option : unsigned {
        EmailFileAsBody = 0x01,
        EmailHtmlBody = 0x02,
        EmailShowDialog = 0x04,
        EmailFileAsPdf = 0x08,
        // A relative name that can't be opened is tried among the temporary files.
        AutoRedirectFilename = 0x20,
    };
    static constexpr int NoSendMode = -1;

    void SetFilename(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_filename = {text, document, object, line, {}}; }
    void SetEmailTo(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailTo = {text, document, object, line, {}}; }
    void SetEmailFrom(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailFrom = {text, document, object, line, {}}; }
    void SetEmailCc(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailCc = {text, document, object, line, {}}; }
    void SetEmailBcc(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailBcc = {text, document, object, line, {}}; }
    void SetEmailSubject(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailSubject = {text, document, object, line, {}}; }
    void SetEmailBody(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line) { m_emailBody = {text, document, object, line, {}}; }
    int GetSendMode() const { return m_sendMode; }
    void SetSendMode(int mode) { m_sendMode = mode; }
    bool HasOption(Option option) const { return m_options & option; }
    void SetOption(Option option, bool on) { m_options = on ? m_options | option : m_options & ~option; }

    bool HasFilename() const { return !m_filename.text.isEmpty(); }
    // Empty without a value. Folders count as far as the expression begins with them, as a plain
    // text: what it computes can't lead to another folder.
    QCString EvaluateFilename();
    // All empty without an address to send to.
    CPrintEmail EvaluateEmail();

    // Ends the output's file and begins one of that name; a relative one lies beside the report.
    // False for an empty name, and after an error that is reported at the line of Filename.
    bool OpenOutputFile(CPrintOutput& output, const QString& name) const;
    void CloseOutputFile(CPrintOutput& output) const;

private:
    struct Parameter
    {
        QCString text;
        CPrintDocumentFile* document = nullptr;
        CPrintObject* object = nullptr;
        int line = -1;
        CExpressionHolder expression;
    };

    static QCString EvaluateParameter(Parameter& parameter, const QString& errorTitle);
    void ReportFileError(const QString& name, const QString& reason) const;

    Parameter m_filename;
    Parameter m_emailTo;
    Parameter m_emailFrom;
    Parameter m_emailCc;
    Parameter m_emailBcc;
    Parameter m_emailSubject;
    Parameter m_emailBody;
    int m_sendMode = NoSendMode;
    unsigned m_options = AutoRedirectFilename;
};
