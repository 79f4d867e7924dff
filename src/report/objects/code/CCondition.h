#pragma once

#include "expression/nodes/CExpression.h"

#include <optional>

class CPrintDocumentFile;
class CPrintObject;

// The condition of a repetition or of a cell's axis. It stays a text until it is first used,
// when the data that it names are there. Document and owner outlive it.
class CCondition
{
public:
    void Assign(const QCString& text, CPrintDocumentFile* document, CPrintObject* owner, int line);

    // Once. One that isn't boolean is reported and dropped. The code tells the parser the axis.
    void Compile(int contextCode = 0);
    // True without a condition.
    bool Holds(int contextCode = 0);
    QCString GetText() const { return m_text; }
    // Whether it reads ".Index", which is only known once all repetitions are.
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
