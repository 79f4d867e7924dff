#pragma once

#include "report/definitions/document/CPrintDocumentFile.h"

// Reads the statements of a definition's section into the document's items. What can't be
// read on is reported and ends the reading; where nothing of the definition may be printed,
// a CUserException is thrown.
class CPrintDocumentFile::CStatementParser
{
public:
    explicit CStatementParser(CPrintDocumentFile& document) : m_document(document), m_reader(document.m_reader) {}

    // The reader stands behind the section's header. False after an error.
    bool ParseTopLevel();

private:
    // Empty at the end of the input.
    QCString NextToken();
    bool ParseObject(CItemBase* parent);
    CItemBase& AddItem(const QCString& kind, CItemBase* parent);
    bool ParseObjectBody(CItemBase& item);
    bool ParseProperty(CItemBase& item, const QCString& name);
    // Nothing, without a message, for a malformed one.
    std::optional<CVariable> ParseDeclaration(const QCString& context);
    [[noreturn]] void AbortLoad(const QString& message);

    CPrintDocumentFile& m_document;
    CPrintReadDef& m_reader;
    int m_depth = 0;
    int m_declarations = 0;
};
