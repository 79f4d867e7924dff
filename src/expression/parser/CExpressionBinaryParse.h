#pragma once

#include "expression/functions/CExpressionFoo.h"
#include "expression/parser/CExpressionParse.h"

// Operators with their precedence, parentheses and calls of the built-in functions. From
// the loosest to the tightest:
//   = += -= *= /= &= |=    ||    &&    |    ^    &    == != < <= > >=    + -    * / %    + - ! ~ before a value
// Operators of one level group from the left, comparisons from the right.
//
// Hosts bind their names by overriding ParseIdentifier: first their own, then the inherited.
class CExpressionBinaryParse : public CExpressionParse
{
public:
    // The next token: a word, one or two characters of an operator, or one of other
    // punctuation. In string mode also a text between double quotes, with \n, \r, \t and
    // \x41, or as it stands after '@'. Elsewhere a backslash takes the next character into
    // the word. end is the position behind the token; false at the end of the text.
    static bool ReadStringLiteral(const ZnChar* position, QCString& token, const ZnChar** end, bool stringMode);

    static bool ReadOperator(const ZnChar** position, ExpressionOperator& op);
    // Skips white space; takes the character when it is the next one.
    static bool TakeMark(const ZnChar** position, ZnChar mark);

    // "(1, 2, 3)" into at most count numbers; the answer is how many there were room for.
    static int ParseIntList(const ZnChar** position, int* numbers, int count);
    // The parts between a pair of parentheses, without commas and inner parentheses. The
    // answer is how many there are, but never more than count + 1.
    static int SplitArguments(const ZnChar** position, QCString* texts, int count);

protected:
    CExpressionHolder ParseOperators(const ZnChar** position) override;

    // A name, a call or a literal. The environment may be null.
    virtual CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment);
    virtual CExpressionHolder ParseNumber(const ZnChar**) { return {}; }

private:
    CExpressionHolder ParseLevel(const ZnChar** position, int loosest);
    CExpressionHolder ParseUnary(const ZnChar** position);
    CExpressionHolder ParsePrimary(const ZnChar** position);
    bool ParseArguments(const ZnChar** position, CExpressionFoo& call);
    CExpressionHolder MakeBinary(CExpressionHolder left, CExpressionHolder right, ExpressionOperator op);
};
