#pragma once

#include "base/strings/QCString.h"
#include "expression/nodes/CExpressionSource.h"

// What a host knows at the place where a name stands.
class CExpressionParseEnvironment
{
public:
    virtual ~CExpressionParseEnvironment() = default;
    // Whether an object is asked for its members: then built-ins and constants don't count.
    virtual bool HasObject() const { return false; }
};

// Reads the text of an expression into a tree; this base knows no grammar of its own. A
// parser serves one or more texts on one thread.
//
// A position is the address of a pointer into a terminated text. A step that succeeds moves
// it behind what it read; one that fails gives null and leaves it where it was.
class CExpressionParse
{
public:
    // Either one keeps ParseSource from reporting.
    enum Flag {
        // Set by a host while it parses: the text names something that isn't there yet.
        HasUnknownName = 2,
        Quiet = 4
    };

    virtual ~CExpressionParse() = default;

    // The expression at the position. When it must be complete, only white space may follow,
    // up to the end or a ';', and the position moves over that.
    CExpressionHolder ParseText(const ZnChar** position, bool complete);
    // The same with the text that was read. A failure is reported through IgnoreText.
    CReferencePtr<CExpressionSource> ParseSource(const ZnChar** position, bool complete);
    CReferencePtr<CExpressionSource> ParseSource(const QCString& text, bool complete);

    // One expression, whatever follows it: what stands in a host's own brackets. Too many
    // expressions inside each other, or too many nodes, are no expression.
    CExpressionHolder ParseExpression(const ZnChar** position);

    // Errors are collected, one a line, until FlushErrors hands them to IgnoreText.
    void AppendError(const QCString& text);
    void FlushErrors();

    int GetFlags() const { return m_flags; }
    void SetFlags(int flags) { m_flags = flags; }

protected:
    // Receives the collected errors. Hosts that show them override it.
    virtual void IgnoreText(const QCString&) {}
    // The grammar, from the loosest operators on.
    virtual CExpressionHolder ParseOperators(const ZnChar**) { return {}; }

    // Counts a node of the tree; false when it is one too many.
    bool CountNode();

private:
    static constexpr int MaxNodes = 2000;
    // The outermost expression and 200 inside each other.
    static constexpr int MaxDepth = 201;

    // What errors quote: the first text that was parsed.
    QCString m_sourceText;
    QCString m_errors;
    int m_flags = 0;
    int m_depth = 0;
    int m_nodes = 0;
    bool m_isTooLarge = false;
};
