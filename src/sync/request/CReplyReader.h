#pragma once

#include "base/xml/CXMLDefaultFile.h"
#include "base/xml/CXMLFile.h"

// Walks through a reply of the web service that was stored in a file: the elements and
// their texts, and nothing else that XML knows.
class CReplyReader
{
public:
    // The error code with which the service refuses a login.
    static constexpr char SignOutCode[] = "21fUZ";
    // The error code for something that the login may not see. Asking again doesn't help.
    static constexpr char NoAccessCode[] = "NoAccess";

    CReplyReader() : m_source(CTextEncodingFormat::TextCodec::Utf8)
    {
        m_reader.KeepSpaces = m_reader.JoinLines = m_reader.KeepLineBreaks = true;
    }

    // Starts at the beginning of the file. False when the file can't be read.
    [[nodiscard]] bool Open(const QString& path) { return m_source.Open(path) && m_reader.Attach(&m_source); }

    // False at the end of the file, complete or not. An empty element ends like any other.
    bool ReadNext()
    {
        while (m_reader.ReadNext(m_value, m_kind)) {
            switch (m_kind) {
            case XmlStartElement: m_element.Assign(m_value); return true;
            case XmlEmptyElementEnd:
                m_value.Assign(m_element);
                m_kind = XmlEndElement;
                return true;
            case XmlEndElement:
            case XmlText: return true;
            }
        }
        return false;
    }

    bool IsStart() const { return m_kind == XmlStartElement; }
    bool IsEnd() const { return m_kind == XmlEndElement; }
    bool IsText() const { return m_kind == XmlText; }
    bool IsNamed(const char* name) const { return m_value.IsNameA(name); }

    // These give the element's name or the text. The pointer and the view are valid until the next ReadNext.
    const ZnChar* GetText() const { return m_value.GetText(); }
    QCString GetValue() const { return m_value.GetQCString(); }
    QStringView GetView() const { return m_value.GetView(); }

private:
    CXMLDefaultFile m_source;
    CXMLFile m_reader;
    CXmlValue m_value;
    // The name of the element that began last.
    CXmlValue m_element;
    int m_kind = XmlOther;
};
