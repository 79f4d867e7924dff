#pragma once

#include "platform/text/ZnChar.h"

#include <QMetaType>
#include <QString>

class CFormatArgument;

// The program's string class: a QString that converts to and from terminated wide texts and formats with the rules of
// Formatter.h. A null string stays distinct from an empty one.
class QCString : public QString
{
public:
    QCString() = default;
    QCString(const QString& text) : QString(text) {}
    QCString(QString&& text) : QString(std::move(text)) {}
    QCString(QLatin1String text) : QString(text) {}
    // Reads the text as Latin-1.
    QCString(const char* text) : QString(QString::fromLatin1(text)) {}
    // A null text gives a null string; a negative length reads up to the terminator.
    QCString(const ZnChar* text, int length = -1) : QString(ToQString(text, length)) {}

    static QCString FromMid(const QString& text, int position, int length) { return text.mid(position, length); }

    // Returns the string's own terminated characters, which are valid until the string changes or is destroyed.
    const ZnChar* GetWideBuffer() const { return ToZnChars(*this); }

    // Returns a copy whose length includes the terminator.
    std::u16string ToBSTR() const { return {GetWideBuffer(), static_cast<std::size_t>(size()) + 1}; }

    // These format with the rules of Formatter.h. Values keep their types: %s and %S both accept a QString, a wide text
    // or a Latin-1 text.
    template<class... Values> QCString& Format(const ZnChar* format, const Values&... values);
    template<class... Values> QCString& FormatA(const char* format, const Values&... values);
    template<class... Values> QCString& FormatQ(const QChar* format, const Values&... values);
    template<class... Values> QCString& AppendFormat(const ZnChar* format, const Values&... values);
    template<class... Values> QCString& AppendFormatA(const char* format, const Values&... values);
    // Formats with a list of values that is built at run time. It never reads beyond count, whatever the format says.
    QCString& FormatV(const ZnChar* format, const CFormatArgument* values, int count);

    // Replaces the markers %1, %2, ... of the pattern; the lowest number gets the first text. Markers without a text
    // stay, and markers inside the inserted texts aren't replaced.
    QCString& FormatArgs(const QString& pattern, std::initializer_list<QString> texts);
};

inline bool operator==(const QCString& a, const ZnChar* b)
{
    return QStringView(static_cast<const QString&>(a)) == QStringView(b, TextLength(b));
}
inline bool operator!=(const QCString& a, const ZnChar* b)
{
    return !(a == b);
}

inline QCString ConcatToQCString(const QString& a, const QString& b)
{
    return a + b;
}
inline QCString MakeEmptyQCString()
{
    return {};
}
inline void AssignWideString(QString& text, const ZnChar* wide)
{
    text = ToQString(wide);
}

// Registers QCString as the meta-type "CString", with conversions to and from QString. Call it before a QCString has to
// pass through QML or a queued signal.
void RegisterQCString();

Q_DECLARE_METATYPE(QCString)

#include "base/strings/Formatter.h"
