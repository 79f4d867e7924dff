#pragma once

#include "base/files/CTextFile.h"
#include "base/strings/QCString.h"

#include <optional>
#include <vector>

// Writes indented XML elements, as an aid for dumping a layout while debugging. While the output is buffered, lines can
// be dropped again when the layout goes back. Each writing function returns true if it ended the line.
class CPrintDumpContext
{
public:
    virtual ~CPrintDumpContext() = default;

    // Every line is indented by two blanks for each level.
    void SetIndentLevel(int level) { m_indentLevel = level; }

    bool StartElement(const QString& name, bool newline) { return WriteLine('<' + name + '>', newline); }
    bool EndElement(const QString& name, bool newline) { return WriteLine("</" + name + '>', newline); }
    // These three write a start tag piece by piece. The attribute's value is not escaped.
    bool OpenElement(const QString& name) { return WriteText('<' + name); }
    bool WriteAttribute(const QString& name, const QString& value)
    {
        return WriteText(' ' + name + "=\"" + value + '"');
    }
    bool CloseElement(bool newline) { return WriteLine(">", newline); }

    bool WriteTextElement(const QString& name, const QString& text, bool newline);
    bool WriteElement(const QString& name, const QString& text, bool newline)
    {
        return WriteTextElement(name, text, newline);
    }
    bool WriteElement(const QString& name, int value, bool newline)
    {
        return WriteTextElement(name, QString::number(value), newline);
    }
    bool WriteElement(const QString& name, unsigned value, bool newline)
    {
        return WriteTextElement(name, QString::number(value), newline);
    }
    bool WriteElement(const QString& name, double value, bool newline);
    // Numbers of 64 bits are written in hexadecimal.
    bool WriteElement(const QString& name, quint64 value, bool newline)
    {
        return WriteTextElement(name, QString::number(value, 16), newline);
    }
    bool WriteElement(const QString& name, qint64 value, bool newline)
    {
        return WriteElement(name, static_cast<quint64>(value), newline);
    }

    bool WriteNumber(int value) { return WriteText(QString::number(value)); }
    bool WriteHex64(quint64 value, bool newline) { return WriteLine(QString::number(value, 16), newline); }
    bool WriteText(const QString& text) { return WriteLine(text, false); }
    bool WriteLine(const QString& text, bool newline = true);
    bool NewLine() { return WriteLine({}); }
    // Writes the text without indenting it.
    void WriteRaw(const QString& text, bool newline);

    // Switching the buffer off writes out what it holds.
    void SetBuffered(bool buffered);
    void FlushBuffer();
    // The number of buffered pieces of text; -1 when nothing was ever buffered.
    int BufferedCount() const { return m_buffer ? static_cast<int>(m_buffer->size()) : -1; }
    void TruncateBuffer(int count);
    void DropBuffer() { TruncateBuffer(0); }

    virtual void Flush() {}

protected:
    virtual void Write(const QString& text, bool newline) = 0;

private:
    struct Entry
    {
        QString text;
        bool newline = false;
    };

    bool m_atLineStart = true;
    bool m_buffered = false;
    int m_indentLevel = 0;
    std::optional<std::vector<Entry>> m_buffer;
};

// Writes the dump into a file, inside one Layout element.
class CPrintDumpContextFile : public CPrintDumpContext
{
public:
    ~CPrintDumpContextFile() override { static_cast<void>(Close()); }

    [[nodiscard]] bool Open(const QCString& path);
    // False when something didn't reach the file.
    [[nodiscard]] bool Close();
    // What fails here, Close tells.
    void Flush() override { static_cast<void>(m_file.Flush()); }

protected:
    void Write(const QString& text, bool newline) override
    {
        m_file.WriteString(newline ? QString(text + '\n') : text);
    }

private:
    CTextFile m_file;
};
