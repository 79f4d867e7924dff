#include "sync/tables/CXmlRowReader.h"

#include "base/text/NumberText.h"
#include "base/time/DateText.h"
#include "model/base/CStringConverter.h"

int CXmlRowReader::FindColumn(const QStringList& names, int expected) const
{
    const int count = names.size();
    for (int i = 0; i < count; ++i) {
        const int column = (expected + i) % count;
        if (m_reply.GetView() == names.at(column))
            return column;
    }
    return -1;
}

void CXmlRowReader::CColumnReader::Guid(const char*, CGuid& guid)
{
    if (IsWanted())
        guid = Zadeve::CStringConverter::HexTextToGuid(m_reply.GetValue());
}

void CXmlRowReader::CColumnReader::Color(const char*, QColor& color)
{
    if (IsWanted())
        color = QColor::isValidColor(m_reply.GetValue()) ? QColor(m_reply.GetValue()) : QColor();
}

int CXmlRowReader::CColumnReader::ToInt() const
{
    return WideToLong(m_reply.GetText());
}

std::uint64_t CXmlRowReader::CColumnReader::ToUInt64() const
{
    return Zadeve::CStringConverter::TextToOptionalUInt64(m_reply.GetValue()).value_or(0);
}

COleDateTime CXmlRowReader::ToDate()
{
    const std::u16string_view text(m_reply.GetText(), static_cast<std::size_t>(m_reply.GetView().size()));
    CKnownDate& known = m_dates[std::hash<std::u16string_view>()(text) % m_dates.size()];
    if (known.text != text) {
        known.text = text;
        known.time.SetNull();
        ParseDateTimeText(m_reply.GetText(), known.time);
    }
    return known.time;
}
