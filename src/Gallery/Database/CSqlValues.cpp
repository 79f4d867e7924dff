#include "Gallery/Database/CSqlValues.h"

#include "Gallery/Database/CSqLiteError.h"

#include <sqlite3.h>

namespace ZnSqLite {

CSqlValues& CSqlValues::AddNull()
{
    m_values.push_back({Kind::Null, 0, 0, 0, 0});
    return *this;
}

CSqlValues& CSqlValues::AddInt(std::int64_t value)
{
    m_values.push_back({Kind::Int, 0, 0, value, 0});
    return *this;
}

CSqlValues& CSqlValues::AddDouble(double value)
{
    m_values.push_back({Kind::Double, 0, 0, 0, value});
    return *this;
}

CSqlValues& CSqlValues::AddText(const QString& text)
{
    const QByteArray bytes = text.toUtf8();
    m_values.push_back(
        {Kind::Text, static_cast<std::uint32_t>(m_texts.size()), static_cast<std::uint32_t>(bytes.size()), 0, 0});
    m_texts.append(bytes.constData(), static_cast<std::size_t>(bytes.size()));
    return *this;
}

void CSqlValues::Clear()
{
    m_values.clear();
    m_texts.clear();
}

int CSqlValues::BindTo(sqlite3_stmt* statement) const
{
    // A parameter without a value would keep its previous binding, which may point to freed memory.
    if (sqlite3_bind_parameter_count(statement) > GetCount())
        return InvalidParameter;
    int index = 0;
    for (const CValue& value : m_values) {
        ++index;
        int result = SQLITE_OK;
        switch (value.kind) {
        case Kind::Null: result = sqlite3_bind_null(statement, index); break;
        case Kind::Int: result = sqlite3_bind_int64(statement, index, value.integer); break;
        case Kind::Double: result = sqlite3_bind_double(statement, index, value.real); break;
        case Kind::Text:
            result = sqlite3_bind_text(statement, index, m_texts.data() + value.offset, static_cast<int>(value.length),
                SQLITE_STATIC);
            break;
        }
        if (result != SQLITE_OK)
            return result;
    }
    return Ok;
}

} // namespace ZnSqLite
