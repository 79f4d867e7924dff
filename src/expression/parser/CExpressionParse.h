#pragma once

#include "base/strings/QCString.h"
#include "expression/nodes/CExpressionSource.h"

// Tells the parser what its host knows about the place where a name stands.
class CExpressionParseEnvironment
{
public:
    virtual ~CExpressionParseEnvironment() = default;
    // True when the name must be a member of an object. Built-in functions and literals aren't tried then.
    virtual bool HasObject() const { return false; }
};

// Base of the parsers that turn the text of an expression into a tree; the subclasses supply the grammar. A parser can
// read several texts, but isn't thread-safe.
//
// A position is the address of a pointer into a terminated text. A step that succeeds moves
// it behind what it read; one that fails gives null and leaves it where it was.
class CExpressionParse
{
public:
    // Either flag stops ParseSource from reporting a failure.
    enum Flag {
        // Set by a host while it parses: the text names something that isn't there yet.
        HasUnknownName = 2,
        Quiet = 4
    };

    virtual ~CExpressionParse() = default;

    // Parses the expression at the position. With complete, only white space may follow before the end of the text or a
    // ';', and the position moves over that white space.
    CExpressionHolder ParseText(const ZnChar** position, bool complete);
    // Like ParseText, but the result also keeps the text that was read. A failure is reported through IgnoreText.
    CReferencePtr<CExpressionSource> ParseSource(const ZnChar** position, bool complete);
    CReferencePtr<CExpressionSource> ParseSource(const QCString& text, bool complete);

    // Parses one expression and ignores what follows; hosts use it inside their own brackets. Fails when the expression
    // exceeds MaxDepth or MaxNodes.
    CExpressionHolder ParseExpression(const ZnChar** position);

    // Errors are collected, one a line, until FlushErrors hands them to IgnoreText.
    void AppendError(const QCString& text);
    void FlushErrors();

    int GetFlags() const { return m_flags; }
    void SetFlags(int flags) { m_flags = flags; }

protected:
    // Receives the collected errors. Hosts that show them override it.
    virtual void IgnoreText(const QCString&) {}
    // The entry point of the grammar, which starts at the loosest operators.
    virtual CExpressionHolder ParseOperators(const ZnChar**) { return {}; }

    // Counts a new node of the tree. Returns false when the tree has become too large.
    bool CountNode();

private:
    static constexpr int MaxNodes = 2000;
    // This allows 200 levels of nesting inside the outermost expression.
    static constexpr int MaxDepth = 201;

    // The first text that this parser was given. Error messages quote it.
    QCString m_sourceText;
    QCString m_errors;
    int m_flags = 0;
    int m_depth = 0;
    int m_nodes = 0;
    bool m_isTooLarge = false;
};
