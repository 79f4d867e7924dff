#include "expression/parser/CExpressionBinaryParse.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"
#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/nodes/CExpressionBinary.h"

#include <QStringView>

#include <algorithm>

namespace {

// These characters end a word.
constexpr QStringView OperatorCharacters = u".()[] =!<>&|\"+-*/%;,~^";

enum Level { Loosest = 1, ComparisonLevel = 7, Tightest = 9 };

// Returns an operator's precedence, higher for tighter; 0 for an operator that never stands between two operands.
int LevelOf(ExpressionOperator op)
{
    if (IsAssignment(op))
        return Loosest;
    if (IsComparison(op))
        return ComparisonLevel;
    switch (op) {
    case ExpressionOperator::Or: return 2;
    case ExpressionOperator::And: return 3;
    case ExpressionOperator::BitOr: return 4;
    case ExpressionOperator::BitXor: return 5;
    case ExpressionOperator::BitAnd: return 6;
    case ExpressionOperator::Add:
    case ExpressionOperator::Subtract: return 8;
    case ExpressionOperator::Multiply:
    case ExpressionOperator::Divide:
    case ExpressionOperator::Remainder: return Tightest;
    default: return 0;
    }
}

// Decodes an escape inside quotes. The cursor must be behind the backslash, and not at the end of the text.
ZnChar TakeEscape(const ZnChar** cursor)
{
    const ZnChar letter = *(*cursor)++;
    switch (letter) {
    case 'n': return '\n';
    case 'r': return '\r';
    case 't': return '\t';
    case 'x': break;
    default: return letter;
    }
    const ZnChar* const digits = *cursor;
    const int high = HexDigitValue(digits[0]);
    const int low = high < 0 ? -1 : HexDigitValue(digits[1]);
    if (low < 0)
        return letter;
    *cursor += 2;
    return static_cast<ZnChar>(high * 16 + low);
}

// Consumes the text up to and including the closing quote, or up to its end.
void TakeQuoted(const ZnChar** cursor, bool escapes, CSafeStringBuilder& out)
{
    while (**cursor && **cursor != '"') {
        const ZnChar character = *(*cursor)++;
        if (character != '\\' || !escapes)
            out.AppendChar(character);
        else if (**cursor)
            out.AppendChar(TakeEscape(cursor));
    }
    if (**cursor)
        ++*cursor;
}

void TakePunctuation(const ZnChar** cursor, CSafeStringBuilder& out)
{
    const OperatorEntry* const entry = FindOperator(*cursor);
    const int length = entry && entry->text[1] ? 2 : 1;
    out.Append(*cursor, length);
    *cursor += length;
}

} // namespace

bool CExpressionBinaryParse::ReadStringLiteral(const ZnChar* position, QCString& token, const ZnChar** end,
    bool stringMode)
{
    CSafeStringBuilder word;
    bool isQuoted = false;
    const ZnChar* at = position;
    SkipAsciiSpaces(&at);
    if (stringMode && at[0] == '@' && at[1]) {
        isQuoted = at[1] == '"';
        if (!isQuoted)
            word.Append(at, 2);
        at += 2;
        if (isQuoted)
            TakeQuoted(&at, false, word);
    }
    while (!isQuoted && *at) {
        if (stringMode && *at == '"') {
            isQuoted = true;
            TakeQuoted(&++at, true, word);
        } else if (*at == '\\') {
            if (*++at)
                word.AppendChar(*at++);
        } else if (IsWhiteSpace(*at)) {
            ++at;
            break;
        } else if (OperatorCharacters.contains(QChar(*at))) {
            if (word.IsEmpty())
                TakePunctuation(&at, word);
            break;
        } else {
            word.AppendChar(*at++);
        }
    }
    token = word.GetQCString();
    *end = at;
    return isQuoted || !word.IsEmpty();
}

bool CExpressionBinaryParse::ReadOperator(const ZnChar** position, ExpressionOperator& op)
{
    const ZnChar* at = *position;
    SkipAsciiSpaces(&at);
    const OperatorEntry* const entry = FindOperator(at);
    if (!entry)
        return false;
    op = entry->code;
    *position = at + (entry->text[1] ? 2 : 1);
    return true;
}

bool CExpressionBinaryParse::TakeMark(const ZnChar** position, ZnChar mark)
{
    const ZnChar* at = *position;
    if (SkipAsciiSpaces(&at) != mark)
        return false;
    *position = at + 1;
    return true;
}

int CExpressionBinaryParse::ParseIntList(const ZnChar** position, int* numbers, int count)
{
    const ZnChar* at = *position;
    if (!TakeMark(&at, '('))
        return 0;
    int found = 0;
    do {
        const ZnChar* const start = at;
        const int number = WideToLong(start, &at);
        if (at != start && found < count)
            numbers[found++] = number;
    } while (TakeMark(&at, ','));
    if (!TakeMark(&at, ')'))
        return 0;
    *position = at;
    return found;
}

int CExpressionBinaryParse::SplitArguments(const ZnChar** position, QCString* texts, int count)
{
    const ZnChar* at = *position;
    if (!TakeMark(&at, '('))
        return 0;
    CSafeStringBuilder text;
    int parts = 0;
    for (int depth = 1; depth > 0; ++at) {
        if (!*at)
            return 0;
        depth += *at == '(' ? 1 : *at == ')' ? -1 : 0;
        if (depth == 0 || (depth == 1 && *at == ',')) {
            if (parts < count) {
                texts[parts] = text.GetQCString();
                text.Clear();
            }
            ++parts;
        } else if (*at != '(' && *at != ')' && *at != ',') {
            text.AppendChar(*at);
        }
    }
    *position = at;
    return std::min(parts, count + 1);
}

CExpressionHolder CExpressionBinaryParse::ParseOperators(const ZnChar** position)
{
    return ParseLevel(position, Loosest);
}

CExpressionHolder CExpressionBinaryParse::MakeBinary(CExpressionHolder left, CExpressionHolder right,
    ExpressionOperator op)
{
    return CountNode() ? new CExpressionBinary(std::move(left), std::move(right), op) : nullptr;
}

// Parses operands that are joined by operators of the level loosest or tighter. When an operator has no right operand,
// the expression ends before that operator.
CExpressionHolder CExpressionBinaryParse::ParseLevel(const ZnChar** position, int loosest)
{
    CExpressionHolder left = ParseUnary(position);
    // A tighter operator at which the right operand stopped isn't tried again here, because such retries would take
    // exponential time in nested texts.
    int tightest = Tightest;
    while (left) {
        const ZnChar* at = *position;
        ExpressionOperator op;
        if (!ReadOperator(&at, op))
            break;
        const int level = LevelOf(op);
        if (level < loosest || level > tightest)
            break;
        // Comparisons group from the right, so the right operand takes all further comparisons.
        const bool isRightGrouped = level == ComparisonLevel;
        CExpressionHolder right = ParseLevel(&at, isRightGrouped ? level : level + 1);
        if (!right)
            break;
        left = MakeBinary(std::move(left), std::move(right), op);
        tightest = isRightGrouped ? level - 1 : level;
        *position = at;
    }
    return left;
}

CExpressionHolder CExpressionBinaryParse::ParseUnary(const ZnChar** position)
{
    const ZnChar* at = *position;
    ExpressionOperator op;
    const bool isPrefix = ReadOperator(&at, op)
                          && (op == ExpressionOperator::Add || op == ExpressionOperator::Subtract
                              || op == ExpressionOperator::Not || op == ExpressionOperator::Complement);
    if (!isPrefix)
        return ParsePrimary(position);
    if (op == ExpressionOperator::Subtract) {
        if (CExpressionHolder literal = ParseNumber(position))
            return CountNode() ? literal : nullptr;
    }
    CExpressionHolder operand = ParsePrimary(&at);
    if (!operand)
        return {};
    *position = at;
    return MakeBinary(std::move(operand), nullptr, op);
}

CExpressionHolder CExpressionBinaryParse::ParsePrimary(const ZnChar** position)
{
    const ZnChar* at = *position;
    if (!TakeMark(&at, '(')) {
        CExpressionHolder node = ParseIdentifier(position, nullptr);
        return node && CountNode() ? node : nullptr;
    }
    CExpressionHolder inner = ParseExpression(&at);
    if (!inner || !TakeMark(&at, ')'))
        return {};
    *position = at;
    return inner;
}

CExpressionHolder CExpressionBinaryParse::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    QCString name;
    const ZnChar* at = nullptr;
    if ((environment && environment->HasObject()) || !ReadStringLiteral(*position, name, &at, true))
        return {};
    const CReferencePtr<CExpressionFoo> call = CExpressionBinaryFoos::GetBuiltins().CreateCall(name);
    if (!call || !ParseArguments(&at, *call))
        return {};
    *position = at;
    return call;
}

bool CExpressionBinaryParse::ParseArguments(const ZnChar** position, CExpressionFoo& call)
{
    if (!TakeMark(position, '('))
        return false;
    if (TakeMark(position, ')'))
        return true;
    do {
        const CExpressionHolder argument = ParseExpression(position);
        if (!argument)
            return false;
        call.GetArguments().Add(argument);
    } while (TakeMark(position, ','));
    return TakeMark(position, ')');
}
