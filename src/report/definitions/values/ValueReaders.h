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

// Readers for the plain values of properties and catalogue keys. Most take a position in a null-terminated text and
// return the position behind what they read, so that they can be chained. Unless a comment says otherwise, text that
// doesn't fit is not consumed, leaves the target unchanged and is not reported.

// Skips white space and reads up to the next white space. The word is empty at the end of the text.
const ZnChar* ReadDefinitionWord(const ZnChar* text, QString& word);
QString FirstWord(const QString& text);
QStringList SplitWords(const QString& text);

// Reads one word of the table and stores its value in the target.
template<class Value, class Target>
const ZnChar* ParseKeyword(const ZnChar* text, const CKeywordTable<Value>& table, Target& target)
{
    QString word;
    const ZnChar* end = ReadDefinitionWord(text, word);
    return table.Read(word, target) ? end : text;
}

// Reads True, Yes, False, No or a number. Any other word is consumed and counts as false.
const ZnChar* ParseBoolean(const ZnChar* text, bool& value);
bool ToBoolean(const QString& text);
// Returns nothing for a text that is neither one of those words nor a whole number.
std::optional<bool> ToStrictBoolean(const QString& text);
// Sets the mask for a true value, or for a false one when inverted; else clears it.
const ZnChar* ParseFlag(const ZnChar* text, unsigned mask, unsigned& flags, bool inverted = false);

// Returns 0 when the text doesn't begin with a number.
unsigned ParseUnsigned(const ZnChar* text, int base = 10);
// ParseFixed reads a number in thousandths: up to three decimals count, after ".", "," or the user's separator. Without
// a digit it stores NoFixedValue and returns false.
constexpr int NoFixedValue = std::numeric_limits<int>::min();
bool ParseFixed(const ZnChar* text, int& thousandths, int base = 10);
// Returns 0 for an empty or null text.
ZnChar ParseFirstChar(const ZnChar* text);
// Reads the name from "ArrayIndex(name)"; false for any other text.
bool ParseArrayIndex(const ZnChar* text, QString& name);

const ZnChar* ParseCharset(const ZnChar* text, quint8& charSet);
const ZnChar* ParsePhase(const ZnChar* text, unsigned& phase);
const ZnChar* ParseMailProgram(const ZnChar* text, int& program);
// Returns the number of the currency pattern that the whole text names, or else the text read as a number.
int ParseCurrencyOrder(const ZnChar* text);
// Reads the name of a fraction format, optionally followed by "Simplify".
const ZnChar* ParseFractionFormat(const ZnChar* text, FractionMode& format, bool& simplify);

// Applies the words of the property Extent to the existing options. Unknown words are skipped.
const ZnChar* ParseOptions(const ZnChar* text, unsigned& options);
// Combines the words of the property Align, up to a ";". Unknown words are skipped.
unsigned ParseAlignFlags(const QString& text);
// Combines the words of the property Statistic, up to the first unknown word.
unsigned ParseStatistic(const QString& text);

// Both consume the whole text. A single number becomes the constant, and any other text the expression.
const ZnChar* ParseDoubleOrExpression(const ZnChar* text, CPrintValueSpec<double>& value,
    const CDefinitionSource& source);
const ZnChar* ParseInt64OrExpression(const ZnChar* text, CPrintValueSpec<std::int64_t>& value,
    const CDefinitionSource& source);
// Reads a whole number, or an expression in parentheses that is evaluated at once.
const ZnChar* ReadIntOrExpression(const ZnChar* text, int& value, const CDefinitionSource& source);
// Reads left, top, and the exclusive right and bottom edges.
const ZnChar* ReadIntRect(const ZnChar* text, QRect& rect, const CDefinitionSource& source);
