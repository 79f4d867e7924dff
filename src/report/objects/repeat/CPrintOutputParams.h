#pragma once

#include "expression/nodes/CExpression.h"

class CPrintDocumentFile;
class CPrintObject;
struct CPrintOutput;

// The e-mail that a definition describes for the document of one repetition. It is evaluated but never sent.
struct CPrintEmail
{
    QCString to;
    QCString from;
    QCString cc;
    QCString bcc;
    QCString subject;
    QCString body;
};

// Where the output of a repeat goes: a file name and the parts of an e-mail, all given as expressions. Each is compiled
// on first use; an invalid one is reported once and counts as empty. The document and the object that are passed to the
// setters must outlive this object. It is used by whichever thread lays out or paints.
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

    void SetFilename(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_filename = {text, document, object, line, {}};
    }
    void SetEmailTo(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailTo = {text, document, object, line, {}};
    }
    void SetEmailFrom(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailFrom = {text, document, object, line, {}};
    }
    void SetEmailCc(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailCc = {text, document, object, line, {}};
    }
    void SetEmailBcc(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailBcc = {text, document, object, line, {}};
    }
    void SetEmailSubject(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailSubject = {text, document, object, line, {}};
    }
    void SetEmailBody(const QCString& text, CPrintDocumentFile* document, CPrintObject* object, int line)
    {
        m_emailBody = {text, document, object, line, {}};
    }
    int GetSendMode() const { return m_sendMode; }
    void SetSendMode(int mode) { m_sendMode = mode; }
    bool HasOption(Option option) const { return m_options & option; }
    void SetOption(Option option, bool on) { m_options = on ? m_options | option : m_options & ~option; }

    bool HasFilename() const { return !m_filename.text.isEmpty(); }
    // Returns the file name; empty when the expression has no value. Only the folders in a string literal at the start
    // of the expression are kept, so that a value from the data can't lead to another folder.
    QCString EvaluateFilename();
    // All parts are empty when there is no address to send to.
    CPrintEmail EvaluateEmail();

    // Closes the output's file and opens one of this name; a relative name lies beside the report. Returns false for an
    // empty name, and after an error, which is reported at the line of Filename.
    [[nodiscard]] bool OpenOutputFile(CPrintOutput& output, const QString& name) const;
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
