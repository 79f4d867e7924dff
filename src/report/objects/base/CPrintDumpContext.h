#pragma once

#include "base/files/CTextFile.h"
#include "base/strings/QCString.h"

#include <optional>
#include <vector>

// Writes a layout as indented elements, for whoever looks for a fault in it. While it buffers,
// what a layout takes back can be taken out again. Each writer answers whether it ended the line.
class CPrintDumpContext
{
public:
    virtual ~CPrintDumpContext() = default;

    // Two blanks a level, before whatever begins a line.
    void SetIndentLevel(int level) { m_indentLevel = level; }

    bool StartElement(const QString& name, bool newline) { return WriteLine('<' + name + '>', newline); }
    bool EndElement(const QString& name, bool newline) { return WriteLine("</" + name + '>', newline); }
    // A start tag in parts. The value is written as it is.
    bool OpenElement(const QString& name) { return WriteText('<' + name); }
    bool WriteAttribute(const QString& name, const QString& value) { return WriteText(' ' + name + "=\"" + value + '"'); }
    bool CloseElement(bool newline) { return WriteLine(">", newline); }

    bool WriteTextElement(const QString& name, const QString& text, bool newline);
    bool WriteElement(const QString& name, const QString& text, bool newline) { return WriteTextElement(name, text, newline); }
    bool WriteElement(const QString& name, int value, bool newline) { return WriteTextElement(name, QString::number(value), newline); }
    bool WriteElement(const QString& name, unsigned value, bool newline) { return WriteTextElement(name, QString::number(value), newline); }
    bool WriteElement(const QString& name, double value, bool newline);
    // Numbers of 64 bits are hexadecimal.
    bool WriteElement(const QString& name, quint64 value, bool newline) { return WriteTextElement(name, QString::number(value, 16), newline); }
    bool WriteElement(const QString& name, qint64 value, bool newline) { return WriteElement(name, static_cast<quint64>(value), newline); }

    bool WriteNumber(int value) { return WriteText(QString::number(value)); }
    bool WriteHex64(quint64 value, bool newline) { return WriteLine(QString::number(value, 16), newline); }
    bool WriteText(const QString& text) { return WriteLine(text, false); }
    bool WriteLine(const QString& text, bool newline = true);
    bool NewLine() { return WriteLine({}); }
    // Without indentation.
    void WriteRaw(const QString& text, bool newline);

    // Switching it off writes what was kept.
    void SetBuffered(bool buffered);
    void FlushBuffer();
    // -1 when nothing was ever kept.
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

// Into a file, within the element Layout.
class CPrintDumpContextFile : public CPrintDumpContext
{
public:
    ~CPrintDumpContextFile() override { Close(); }

    [[nodiscard]] bool Open(const QCString& path);
    // False when something didn't reach the file.
    bool Close();
    void Flush() override { m_file.Flush(); }

protected:
    void Write(const QString& text, bool newline) override { m_file.WriteString(newline ? QString(text + '\n') : text); }

private:
    CTextFile m_file;
};
