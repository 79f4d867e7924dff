#pragma once

#include "base/strings/QCString.h"
#include "platform/text/ZnChar.h"

#include <QStringView>

#include <initializer_list>
#include <type_traits>

// The printf behind QCString::Format. A directive is '%', a flag, a width, a precision, a length and a conversion. The
// flags are ' ' # + - 0; the lengths are h l L ll I32 I64 I; the conversions are c s S d i u x X e E f g G %. The
// precision is read but ignored. A directive with an unknown conversion, an asterisk or no value left writes nothing,
// and formatting continues behind it.

// One of the values to be formatted. A text isn't copied, so it must outlive the call.
class CFormatArgument
{
public:
    enum class Kind { Integer, Real, Wide, Narrow };

    template<class T, std::enable_if_t<std::is_integral_v<T> || std::is_enum_v<T>, int> = 0>
    CFormatArgument(T value) : m_kind(Kind::Integer), m_integer(static_cast<qint64>(value))
    {
    }
    CFormatArgument(double value) : m_kind(Kind::Real), m_real(value) {}
    CFormatArgument(const QString& text) : m_kind(Kind::Wide), m_wide(text) {}
    CFormatArgument(const ZnChar* text) : m_kind(Kind::Wide), m_wide(text, text ? TextLength(text) : 0) {}
    CFormatArgument(const char* text) : m_kind(Kind::Narrow), m_narrow(text) {}

    Kind GetKind() const { return m_kind; }
    bool IsText() const { return m_kind == Kind::Wide || m_kind == Kind::Narrow; }
    // Both return 0 for a text.
    qint64 ToInteger() const;
    double ToReal() const;
    QStringView GetWide() const { return m_wide; }
    const char* GetNarrow() const { return m_narrow; }

private:
    Kind m_kind;
    qint64 m_integer = 0;
    double m_real = 0;
    QStringView m_wide;
    const char* m_narrow = nullptr;
};

// The flag, width, precision and length of one directive.
struct CFormatSpec
{
    enum class Length { None, Short, Long, LongLong, I32, I64, I };

    char flag = 0;
    int width = 0;
    int precision = -1;
    Length length = Length::None;

    // Both leave the cursor on the character that ends the directive.
    void ParseAnsi(const char** cursor);
    void ParseWide(const ZnChar** cursor);
};

QCString FormatAnsiV(const char* format, const CFormatArgument* values, int count);
QCString FormatWideV(const ZnChar* format, const CFormatArgument* values, int count);

namespace Formatter {

template<class Char> QCString RenderList(const Char* format, std::initializer_list<CFormatArgument> values)
{
    if constexpr (std::is_same_v<Char, char>)
        return FormatAnsiV(format, values.begin(), static_cast<int>(values.size()));
    else
        return FormatWideV(format, values.begin(), static_cast<int>(values.size()));
}

// The list of arguments is built and used in one expression, so that temporary texts live until they have been written.
template<class Char, class... Values> QCString Render(const Char* format, const Values&... values)
{
    return RenderList(format, {CFormatArgument(values)...});
}

} // namespace Formatter

template<class... Values> QCString& QCString::Format(const ZnChar* format, const Values&... values)
{
    return *this = Formatter::Render(format, values...);
}

template<class... Values> QCString& QCString::FormatA(const char* format, const Values&... values)
{
    return *this = Formatter::Render(format, values...);
}

template<class... Values> QCString& QCString::FormatQ(const QChar* format, const Values&... values)
{
    return Format(reinterpret_cast<const ZnChar*>(format), values...);
}

template<class... Values> QCString& QCString::AppendFormat(const ZnChar* format, const Values&... values)
{
    append(Formatter::Render(format, values...));
    return *this;
}

template<class... Values> QCString& QCString::AppendFormatA(const char* format, const Values&... values)
{
    append(Formatter::Render(format, values...));
    return *this;
}
