#pragma once

#include "report/definitions/document/CPrintDocumentFile.h"

// Reads the statements of a definition's section into the document's items. A syntax error that it can't get past is
// reported and ends the reading. If nothing of the definition may be printed, it throws a CUserException by pointer.
class CPrintDocumentFile::CStatementParser
{
public:
    explicit CStatementParser(CPrintDocumentFile& document) : m_document(document), m_reader(document.m_reader) {}

    // The reader must stand behind the section's header. Returns false when an error ended the reading.
    bool ParseTopLevel();

private:
    // Returns an empty token at the end of the input.
    QCString NextToken();
    // Ends a statement at a token that can't belong to it. What is left of its line is dropped, but a token that begins
    // a new line is read again as the next statement.
    void DropStatement(const QCString& token);
    bool ParseObject(CItemBase* parent);
    CItemBase& AddItem(const QCString& kind, CItemBase* parent);
    bool ParseObjectBody(CItemBase& item);
    bool ParseProperty(CItemBase& item, const QCString& name);
    // Returns nothing for a malformed statement, and reports no error.
    std::optional<CVariable> ParseDeclaration(const QCString& context);
    [[noreturn]] void AbortLoad(const QString& message);

    CPrintDocumentFile& m_document;
    CPrintReadDef& m_reader;
    QCString m_unread;
    bool m_beginsLine = false;
    int m_depth = 0;
    int m_declarations = 0;
};
