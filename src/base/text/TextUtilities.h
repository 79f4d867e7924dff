#pragma once

#include "base/strings/QCString.h"

#include <QVariant>

// Everyday text work. Missing texts and sets behave as empty ones; in the functions with
// a narrow set a character counts by its Latin-1 form, which is 0 above U+00FF.

// Index of the first character of the set, -1 when there is none.
int FindOneOfA(const QString& text, const char* set);
int FindOneOf(const QString& text, const ZnChar* set);

// Both return the number of replaced occurrences.
int ReplaceAll(QString& text, const ZnChar* from, const ZnChar* to);
int ReplaceAllChars(QString& text, ZnChar from, ZnChar to);

// A negative count removes to the end.
void RemoveChars(QString& text, int position, int count);
inline void RemoveCharAt(QString& text, int position) { text.remove(position, 1); }
inline void InsertCharAt(QString& text, int position, ZnChar character) { text.insert(position, QChar(character)); }
inline void SetCharAt(QString& text, int index, ZnChar character) { text[index] = QChar(character); }
inline char LatinAt(const QString& text, int index) { return text.at(index).toLatin1(); }
inline bool CopyQString(QString& destination, const QString& source)
{
    destination = source;
    return true;
}
// Characters before the first null character.
inline int QCharLength(const QChar* text) { return TextLength(reinterpret_cast<const ZnChar*>(text)); }

// The text from *position up to a character of the set; *position moves behind that
// character, and becomes -1 after the last piece.
QCString NextToken(const QString& text, const ZnChar* set, int* position);
QCString NextTokenA(const QString& text, const char* set, int* position);

// In place, character by character: ß has no upper case of its own and stays.
void ToLowerInPlace(ZnChar* text);
void ToUpperInPlace(ZnChar* text);

// In place: "o'neil-smith" becomes "O'neil-Smith". Words begin after white space and
// "-;./,"; digits and other characters don't begin or end one.
void TitleCase(QString& text);
// In place: only a character directly at the start of a word becomes upper case.
void CapitalizeWords(ZnChar* text);

// head receives the text before the last space or TAB, rest what follows; without one
// everything is head, and rest stays as it was.
void SplitAtLastBlank(const QString& text, QString* rest, QString* head);
// The text before the first '$'.
QCString LeftOfDollar(const QString& text);
// "j.v.d.b." for "jan van der berg": at most four.
QCString MakeInitials(const QString& text);
// Characters that file names can't hold become '_'.
QCString MakeValidFileName(const ZnChar* text);

// "a.b" of "a.b.c": dots between parentheses or quotes don't count.
QCString ParentOfDottedName(const ZnChar* text);
// The text up to the parenthesis that closes the one before the cursor, on which the
// cursor stops.
QCString ReadParenthesizedText(const ZnChar** cursor);

enum FindWordFlag { FindForward = 1, FindWholeWords = 2, FindCaseSensitive = 4 };
// The first occurrence of the word, or the last when FindForward isn't set, that lies
// before end (null: the text's end); null when there is none.
const ZnChar* FindWord(const ZnChar* text, const ZnChar* word, int flags, const ZnChar* end = nullptr);

// The text of a short, an int, a text or a byte (one character). Empty for a nullptr value,
// null for every other type.
QCString VariantToText(const QVariant& value);
