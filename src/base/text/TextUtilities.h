#pragma once

#include "base/strings/QCString.h"

#include <QVariant>

// General text functions. A null text or set behaves as an empty one. Narrow sets are Latin-1.

// These return the index of the first character that is in the set, or -1.
int FindOneOfA(const QString& text, const char* set);
int FindOneOf(const QString& text, const ZnChar* set);

// Both return the number of replaced occurrences.
int ReplaceAll(QString& text, const ZnChar* from, const ZnChar* to);
int ReplaceAllChars(QString& text, ZnChar from, ZnChar to);

// A negative count removes to the end.
void RemoveChars(QString& text, int position, int count);
inline void RemoveCharAt(QString& text, int position)
{
    text.remove(position, 1);
}
inline void InsertCharAt(QString& text, int position, ZnChar character)
{
    text.insert(position, QChar(character));
}
inline void SetCharAt(QString& text, int index, ZnChar character)
{
    text[index] = QChar(character);
}
inline char LatinAt(const QString& text, int index)
{
    return text.at(index).toLatin1();
}
inline bool CopyQString(QString& destination, const QString& source)
{
    destination = source;
    return true;
}
// Returns the number of characters before the terminator.
inline int QCharLength(const QChar* text)
{
    return TextLength(reinterpret_cast<const ZnChar*>(text));
}

// These return the text from *position up to the next character of the set. *position moves behind that character, and
// becomes -1 after the last token. NextTokenA also splits at every character beyond Latin-1.
QCString NextToken(const QString& text, const ZnChar* set, int* position);
QCString NextTokenA(const QString& text, const char* set, int* position);

// These convert character by character, so ß, which has no single upper-case letter, stays.
void ToLowerInPlace(ZnChar* text);
void ToUpperInPlace(ZnChar* text);

// Turns "o'neil-smith" into "O'neil-Smith". A word begins after white space or one of "-;./,", and its first letter
// becomes upper case even when digits precede it.
void TitleCase(QString& text);
// Like TitleCase, but a letter becomes upper case only when it is the very first character of a word.
void CapitalizeWords(ZnChar* text);

// head receives the text before the last space or TAB, rest what follows; without one
// everything is head, and rest stays as it was.
void SplitAtLastBlank(const QString& text, QString* rest, QString* head);
// Returns the text before the first '$', or all of it when there is none.
QCString LeftOfDollar(const QString& text);
// Returns at most four initials: "jan van der berg" gives "j.v.d.b.".
QCString MakeInitials(const QString& text);
// Characters that file names can't hold become '_'.
QCString MakeValidFileName(const ZnChar* text);

// Returns "a.b" for "a.b.c". Dots inside parentheses or quotes are ignored.
QCString ParentOfDottedName(const ZnChar* text);
// The cursor must be behind an opening parenthesis. Returns the text up to the matching closing one and leaves the
// cursor on that.
QCString ReadParenthesizedText(const ZnChar** cursor);

enum FindWordFlag { FindForward = 1, FindWholeWords = 2, FindCaseSensitive = 4 };
// Returns the first occurrence of word, or the last one without FindForward; null when there is none. The search stops
// at end, or at the terminator when end is null.
const ZnChar* FindWord(const ZnChar* text, const ZnChar* word, int flags, const ZnChar* end = nullptr);

// Converts a short, an int, a QString or a byte (taken as one character) to text. A nullptr value gives an empty text,
// and any other type a null one.
QCString VariantToText(const QVariant& value);
