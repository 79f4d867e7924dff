#pragma once

#include "base/strings/QCString.h"
#include "report/definitions/values/CKeywordTable.h"

#include <QStringList>

#include <limits>
#include <optional>

class QRect;
enum class FractionMode;
struct CDefinitionSource;
template<class T> class CPrintValueSpec;

// Readers of the plain values of properties and catalogue keys. Each takes a position in a
// terminated text and returns the one behind what it read, so that they can be chained. None
// reports: what doesn't fit is not consumed and leaves the target alone, unless told otherwise.

// After white space, up to the next; empty at the end of the text.
const ZnChar* ReadDefinitionWord(const ZnChar* text, QString& word);
QString FirstWord(const QString& text);
QStringList SplitWords(const QString& text);

// A word of the table.
template<class Value, class Target> const ZnChar* ParseKeyword(const ZnChar* text, const CKeywordTable<Value>& table, Target& target)
{
    QString word;
    const ZnChar* end = ReadDefinitionWord(text, word);
    return table.Read(word, target) ? end : text;
}

// True, Yes, False, No, or a number; any other word is consumed and false.
const ZnChar* ParseBoolean(const ZnChar* text, bool& value);
bool ToBoolean(const QString& text);
// Nothing for what is neither one of those words nor a whole number.
std::optional<bool> ToStrictBoolean(const QString& text);
// Sets the mask for a true value, or for a false one when inverted; else clears it.
const ZnChar* ParseFlag(const ZnChar* text, unsigned mask, unsigned& flags, bool inverted = false);

// 0 without a digit.
unsigned ParseUnsigned(const ZnChar* text, int base = 10);
// In thousandths: up to three decimals count, after ".", "," or the user's separator.
constexpr int NoFixedValue = std::numeric_limits<int>::min();
bool ParseFixed(const ZnChar* text, int& thousandths, int base = 10);
// 0 for an empty text.
ZnChar ParseFirstChar(const ZnChar* text);
// The name in "ArrayIndex(name)".
bool ParseArrayIndex(const ZnChar* text, QString& name);

const ZnChar* ParseCharset(const ZnChar* text, quint8& charSet);
const ZnChar* ParsePhase(const ZnChar* text, unsigned& phase);
const ZnChar* ParseMailProgram(const ZnChar* text, int& program);
// The whole text is a pattern's name, else its number.
int ParseCurrencyOrder(const ZnChar* text);
// A format's name, and "Simplify" or not.
const ZnChar* ParseFractionFormat(const ZnChar* text, FractionMode& format, bool& simplify);

// Lists of words. Options change the flags that are there; unknown words are passed over.
const ZnChar* ParseOptions(const ZnChar* text, unsigned& options);
// Up to a ";"; unknown words are passed over.
unsigned ParseAlignFlags(const QString& text);
// Up to the first unknown word.
unsigned ParseStatistic(const QString& text);

// A text that is one number becomes the constant, any other the expression. Both read it all.
const ZnChar* ParseDoubleOrExpression(const ZnChar* text, CPrintValueSpec<double>& value, const CDefinitionSource& source);
const ZnChar* ParseInt64OrExpression(const ZnChar* text, CPrintValueSpec<std::int64_t>& value, const CDefinitionSource& source);
// A whole number, or an expression in parentheses that is evaluated at once.
const ZnChar* ReadIntOrExpression(const ZnChar* text, int& value, const CDefinitionSource& source);
// Left, top, and the exclusive right and bottom edges.
const ZnChar* ReadIntRect(const ZnChar* text, QRect& rect, const CDefinitionSource& source);
