#pragma once

#include "base/xml/CXmlBackupBuffer.h"
#include "base/xml/CXmlValue.h"

struct XmlSpecialToken;

// The kinds of node that CXMLFile::ReadNext reports. The remarks tell what the node's value holds. "raw" means that the
// kind, or that meaning of it, occurs only when RawMarkup is set.
enum XmlNodeKind {
    XmlOther = 0,           // white space before a tag (KeepSpaces); raw: any other piece
    XmlStartElement = 1,    // element name
    XmlEndElement = 2,      // element name
    XmlEmptyElementEnd = 3, // the "/>" of an element, which has no XmlEndElement
    XmlText = 4,
    XmlCommentText = 5, // a line of a comment other than the last
    XmlAttributeName = 6,
    XmlAttributeValue = 7,   // the value without its quotes; references aren't decoded
    XmlProcessingText = 8,   // raw
    XmlDeclarationText = 9,  // raw
    XmlTagOpen = 10,         // raw
    XmlEndTagOpen = 11,      // raw
    XmlTagClose = 12,        // raw
    XmlEmptyTagClose = 13,   // raw
    XmlCDataOpen = 16,       // raw; else the white space before the section
    XmlCDataClose = 17,      // the text of the section; raw or SplitCData: its end marker
    XmlCommentOpen = 18,     // raw; else the white space before the comment
    XmlCommentClose = 19,    // the text of the comment; raw: its end marker
    XmlProcessingOpen = 20,  // raw; else the white space before the instruction
    XmlProcessingClose = 21, // raw; else line feeds kept inside the instruction
    XmlCDataText = 22,       // a line of a CDATA section; the last line only with SplitCData
    XmlDeclarationOpen = 23, // raw; else the white space before the declaration
    XmlDeclarationClose = 24 // raw; else line feeds kept inside the declaration
};

// A lenient pull reader for XML and pasted HTML. It never fails: what it doesn't know is
// text or passed over, nothing is validated, and a document that breaks off just ends.
// Only the codec of the source counts, not the encoding that the document names.
//
//     CXMLDefaultFile source(CTextEncodingFormat::TextCodec::Utf8);
//     CXMLFile reader;
//     CXmlValue value;
//     int kind;
//     if (source.Open(path) && reader.Attach(&source)) {
//         while (reader.ReadNext(value, kind)) ...
//     }
//
// Memory use depends on the longest node only, not on the length of the document.
class CXMLFile
{
public:
    enum Dialects { Xml = 0, Html = 1 };

    // Set these options before reading; Attach and Reset keep them.
    int Dialect = Xml;             // Html: attribute values may stand without quotes
    bool RawMarkup = false;        // report all markup too
    bool SplitAtLineBreak = false; // a line break ends a text, unless white space precedes it
    bool KeepSpaces = false;       // runs of spaces stay, and white space between tags is reported
    bool JoinLines = false;        // a text goes on over line breaks
    bool KeepLineBreaks = false;   // line feeds stay in the text
    bool SplitCData = false;       // report the end marker of a CDATA section by itself
    bool LiteralAmpersand = false; // decode no references
    bool BackslashEscapes = false; // a backslash keeps a quote from ending an attribute value

    // Starts reading at the beginning of the source, which the caller still owns. This can't fail.
    bool Attach(CXMLBasicFile* source);
    void Reset() { Attach(m_source); }

    // False at the end of the input; value is undefined then.
    bool ReadNext(CXmlValue& value, int& kind);

    // The Node forms tell where the last node's value began, the others where the reader is now. All count from 0.
    int GetNodeLine() const { return m_nodeLine; }
    int GetNodeColumn() const { return m_nodeColumn; }
    int GetLine() const { return m_stream.GetLine(); }
    int GetColumn() const { return m_stream.GetColumn(); }
    qint64 GetPosition() const { return m_stream.GetPosition(); }

private:
    enum class State { Content, TagOpen, TagName, TagBody, AttributeValue };
    struct Marker;

    // Each of these steps consumes a character, changes the state or completes the node. It returns true when the node
    // is complete.
    bool ReadStep(CXmlValue& value, int& kind);
    bool ReadContent(CXmlValue& value, int& kind);
    bool ReadBetween(CXmlValue& value, int& kind);
    bool ReadSpaceBetween(CXmlValue& value, int& kind);
    bool ReadText(CXmlValue& value);
    bool ReadTopLevelText(CXmlValue& value);
    bool ReadSectionBody(CXmlValue& value);
    bool ReadSkippedBody(CXmlValue& value, int& kind);
    bool ReadTagOpen(CXmlValue& value, int& kind);
    bool ReadTagName(CXmlValue& value, int& kind);
    bool ReadTagBody(CXmlValue& value, int& kind);
    bool ReadAttributeName(CXmlValue& value, int& kind);
    bool ReadEmptyElementEnd(CXmlValue& value, int& kind);
    bool ReadValueStart(int& kind);
    bool ReadQuotedValue(CXmlValue& value);

    void MarkNode();
    void SetSection(const XmlSpecialToken* section);
    Marker FindMarker();
    bool ReadMarker(const Marker& marker, CXmlValue& value, int& kind);
    void DecodeEntity(CXmlValue& value);
    bool HandleLineBreak(CXmlValue& value);
    void Take(CXmlValue& value);
    void TakeMarkup(CXmlValue& value);

    CXMLBasicFile* m_source = nullptr;
    CXmlBackupBuffer m_stream;
    State m_state = State::Content;
    int m_pendingKind = XmlOther;               // the kind that the next node starts with
    const XmlSpecialToken* m_section = nullptr; // the open comment, CDATA section or instruction, if any
    ZnChar m_markerStart = '<';                 // the first character of the next marker to look for
    bool m_isTopLevel = false;                  // text is taken literally, up to the next tag
    ZnChar m_quote = 0;                         // the quote around the attribute value; 0 for none
    int m_nodeLine = 0;
    int m_nodeColumn = 0;
};
