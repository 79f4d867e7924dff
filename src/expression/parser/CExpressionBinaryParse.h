#pragma once

#include "expression/functions/CExpressionFoo.h"
#include "expression/parser/CExpressionParse.h"

// Operators with their precedence, parentheses and calls of the built-in functions. From
// the loosest to the tightest:
//   = += -= *= /= &= |=    ||    &&    |    ^    &    == != < <= > >=    + -    * / %    + - ! ~ before a value
// Operators of one level group from the left, comparisons from the right.
//
// A host binds its own names by overriding ParseIdentifier, trying its names first and then calling the inherited
// function.
class CExpressionBinaryParse : public CExpressionParse
{
public:
    // Reads the next token: a word, an operator, or one other punctuation character. With stringMode it also reads a
    // text in double quotes, with the escapes \n, \r, \t and \x41 unless '@' precedes it. Outside quotes a backslash
    // makes the next character part of the word. end receives the position behind the token. Returns false at the end
    // of the text.
    static bool ReadStringLiteral(const ZnChar* position, QCString& token, const ZnChar** end, bool stringMode);

    static bool ReadOperator(const ZnChar** position, ExpressionOperator& op);
    // Consumes mark, and the white space before it, when mark is the next character. Otherwise it returns false.
    static bool TakeMark(const ZnChar** position, ZnChar mark);

    // Reads a list such as "(1, 2, 3)". Stores at most count numbers and returns how many it stored.
    static int ParseIntList(const ZnChar** position, int* numbers, int count);
    // Splits the text between a pair of parentheses at its outer commas; inner parentheses and commas are dropped.
    // Stores at most count parts and returns their number, or count + 1 when there are more.
    static int SplitArguments(const ZnChar** position, QCString* texts, int count);

protected:
    CExpressionHolder ParseOperators(const ZnChar** position) override;

    // Parses a name, a call or a literal. The environment may be null.
    virtual CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment);
    virtual CExpressionHolder ParseNumber(const ZnChar**) { return {}; }

private:
    CExpressionHolder ParseLevel(const ZnChar** position, int loosest);
    CExpressionHolder ParseUnary(const ZnChar** position);
    CExpressionHolder ParsePrimary(const ZnChar** position);
    bool ParseArguments(const ZnChar** position, CExpressionFoo& call);
    CExpressionHolder MakeBinary(CExpressionHolder left, CExpressionHolder right, ExpressionOperator op);
};
