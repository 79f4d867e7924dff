#pragma once

#include "base/strings/QCString.h"

#include <QMimeData>

// What a grid puts on the clipboard or into a drag.
class CQOleDataSource : public QMimeData
{
};

// Holds the data of one format on their way to or from the clipboard or a drag. A null QMimeData pointer stands for the
// clipboard. GUI thread.
class CClipboardInterface
{
public:
    virtual ~CClipboardInterface() = default;

    virtual QCString GetFormatName() const = 0;
    virtual bool HasFormat(const QMimeData* data) const = 0;
    virtual void PutToMimeData(QMimeData& data) const = 0;
    // Returns false when the buffer holds nothing usable afterwards.
    virtual bool ReadFromMimeData(const QMimeData* data) = 0;

    // Fills the buffer with zeros, to be written through Data. A text buffer takes the size as
    // the bytes of a 16-bit text, and so holds half as many characters.
    virtual void Allocate(int size) = 0;
    virtual void* Data() = 0;
    // The size counts characters in CClipboardTextW and bytes in the other buffers.
    virtual int Size() const = 0;
    virtual void Clear() = 0;
};

// A buffer of raw bytes.
class CClipboardRoot : public CClipboardInterface
{
public:
    bool HasFormat(const QMimeData* data) const override;
    void PutToMimeData(QMimeData& data) const override { data.setData(GetFormatName(), bytes); }
    bool ReadFromMimeData(const QMimeData* data) override;
    void Allocate(int size) override { bytes = QByteArray(size, 0); }
    void* Data() override { return bytes.data(); }
    int Size() const override { return bytes.size(); }
    void Clear() override { bytes.clear(); }
    // The buffer becomes the text in 16-bit units, with a terminator.
    virtual void SetWideText(const QString& text);

    QByteArray bytes;
};

// The cells of a grid with their types; see GridCellsFormat.h.
class CClipboardGrid : public CClipboardRoot
{
public:
    QCString GetFormatName() const override { return "application/GridCells"; }
};

// A piece of a web page or a spreadsheet, bare or behind a header that tells where it lies.
class CClipboardHTML : public CClipboardRoot
{
public:
    QCString GetFormatName() const override { return "text/html"; }
    bool ReadFromMimeData(const QMimeData* data) override;
    // Returns the header that goes before this HTML. Its offsets count UTF-8 bytes.
    static QByteArray FormatHtmlHeader(const QString& html);

    QCString fragment;
};

// Text in any script. It goes out as the desktop's plain text, and is read from that too.
class CClipboardTextW : public CClipboardInterface
{
public:
    QCString GetFormatName() const override { return "unicode-text/plain"; }
    bool HasFormat(const QMimeData* data) const override;
    void PutToMimeData(QMimeData& data) const override { data.setText(text); }
    bool ReadFromMimeData(const QMimeData* data) override;
    void Allocate(int size) override { text = QString(size / 2, QChar()); }
    void* Data() override { return text.data(); }
    int Size() const override { return text.size(); }
    void Clear() override { text.clear(); }

    QCString text;
};

// Plain text in Latin-1.
class CClipboardTextA : public CClipboardRoot
{
public:
    QCString GetFormatName() const override { return "text/plain"; }
    void PutToMimeData(QMimeData& data) const override { data.setText(QString::fromLatin1(bytes)); }
    bool ReadFromMimeData(const QMimeData* data) override;
    void Allocate(int size) override { CClipboardRoot::Allocate(size / 2); }
    void SetWideText(const QString& text) override { bytes = text.toLatin1(); }
};
