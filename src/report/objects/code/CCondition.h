#pragma once

#include "expression/nodes/CExpression.h"

#include <optional>

class CPrintDocumentFile;
class CPrintObject;

// The condition that filters the repetitions of a repeat, or the rows or columns of a cell. It is compiled on first
// use, when the data that it names exist. The document and the owner must outlive it.
class CCondition
{
public:
    void Assign(const QCString& text, CPrintDocumentFile* document, CPrintObject* owner, int line);

    // Only the first call compiles. A condition that isn't boolean is reported and dropped. The context code tells the
    // parser which axis of a cell is meant.
    void Compile(int contextCode = 0);
    // Evaluates the condition; true when there is none.
    bool Holds(int contextCode = 0);
    QCString GetText() const { return m_text; }
    // True when the text reads ".Index", which is only known once all repetitions have been gathered and sorted.
    bool MentionsIndex() const;

private:
    CPrintObject* m_owner = nullptr;
    CPrintDocumentFile* m_document = nullptr;
    QCString m_text;
    int m_line = -1;
    bool m_compiled = false;
    CExpressionHolder m_expression;
    mutable std::optional<bool> m_mentionsIndex;
};
