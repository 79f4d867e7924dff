#pragma once

#include "platform/text/ZnChar.h"

#include <QMetaType>
#include <QString>

class CFormatArgument;

// The system's string value: a QString that reads and gives terminated wide texts
// and formats with the library's own printf rules. Null stays apart from empty.
class QCString : public QString
{
public:
    QCString() = default;
    QCString(const QString& text) : QString(text) {}
    QCString(QString&& text) : QString(std::move(text)) {}
    QCString(QLatin1String text) : QString(text) {}
    // Latin-1, up to the terminator.
    QCString(const char* text) : QString(QString::fromLatin1(text)) {}
    // A null text gives a null string; a negative length reads up to the terminator.
    QCString(const ZnChar* text, int length = -1) : QString(ToQString(text, length)) {}

    static QCString FromMid(const QString& text, int position, int length) { return text.mid(position, length); }

    // The text itself, terminated; valid until this object changes or ends.
    const ZnChar* GetWideBuffer() const { return ToZnChars(*this); }

    // The text with its terminator as the last counted character, as the system
    // strings of older callers have it.
    std::u16string ToBSTR() const { return {GetWideBuffer(), static_cast<std::size_t>(size()) + 1}; }

    // printf rules of Formatter.h. The values are checked by their types: %s takes a
    // QString or a wide text, %S a Latin-1 one.
    template<class... Values> QCString& Format(const ZnChar* format, const Values&... values);
    template<class... Values> QCString& FormatA(const char* format, const Values&... values);
    template<class... Values> QCString& FormatQ(const QChar* format, const Values&... values);
    template<class... Values> QCString& AppendFormat(const ZnChar* format, const Values&... values);
    template<class... Values> QCString& AppendFormatA(const char* format, const Values&... values);
    // For formats that come from outside: a counted list, never read beyond its end.
    QCString& FormatV(const ZnChar* format, const CFormatArgument* values, int count);

    // Fills the place markers of the template (%1, %2, ...): the lowest number takes the
    // first text. Markers without a text stay; filled-in texts are not looked at again.
    QCString& FormatArgs(const QString& pattern, std::initializer_list<QString> texts);
};

inline bool operator==(const QCString& a, const ZnChar* b)
{
    return QStringView(static_cast<const QString&>(a)) == QStringView(b, TextLength(b));
}
inline bool operator!=(const QCString& a, const ZnChar* b) { return !(a == b); }

inline QCString ConcatToQCString(const QString& a, const QString& b) { return a + b; }
inline QCString MakeEmptyQCString() { return {}; }
inline void AssignWideString(QString& text, const ZnChar* wide) { text = ToQString(wide); }

// Makes "CString" known as a meta-type that converts to and from QString. Every main
// calls it once, before QML or a queued signal needs it.
void RegisterQCString();

Q_DECLARE_METATYPE(QCString)

#include "base/strings/Formatter.h"
