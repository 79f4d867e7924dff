#include "grid/clipboard/ClipboardBuffers.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QRegularExpression>
#include <QTextCodec>

namespace {

const QMimeData* OrClipboard(const QMimeData* data)
{
    return data ? data : QGuiApplication::clipboard()->mimeData();
}

// Returns the offset that the header gives for the key, at most `size`, or 0 when the key is missing.
int ReadOffset(const QString& header, const char* key, int size)
{
    const QRegularExpression line(QStringLiteral(R"((?:^|[\r\n])%1:\s*(\d+))").arg(QLatin1String(key)),
        QRegularExpression::CaseInsensitiveOption);
    return static_cast<int>(std::min<double>(line.match(header).captured(1).toDouble(), size));
}

// Returns the offset of the first line that begins with a tag, or -1.
int FindMarkup(const QByteArray& bytes)
{
    int at = bytes.indexOf('<');
    while (at > 0 && bytes[at - 1] != '\n' && bytes[at - 1] != '\r')
        at = bytes.indexOf('<', at + 1);
    return at;
}

} // namespace

bool CClipboardRoot::HasFormat(const QMimeData* data) const
{
    data = OrClipboard(data);
    return data && data->hasFormat(GetFormatName());
}

bool CClipboardRoot::ReadFromMimeData(const QMimeData* data)
{
    data = OrClipboard(data);
    if (data && HasFormat(data))
        bytes = data->data(GetFormatName());
    return !bytes.isEmpty();
}

void CClipboardRoot::SetWideText(const QString& text)
{
    bytes = QByteArray(reinterpret_cast<const char*>(text.utf16()), 2 * text.size() + 2);
}

bool CClipboardHTML::ReadFromMimeData(const QMimeData* data)
{
    if (!CClipboardRoot::ReadFromMimeData(data))
        return false;
    // Some browsers write UTF-16 with a byte order mark.
    if (const QTextCodec* marked = QTextCodec::codecForUtfText(bytes, nullptr))
        bytes = marked->toUnicode(bytes).toUtf8();
    const int markup = FindMarkup(bytes);
    if (markup < 0)
        return false;
    const QString header = QString::fromLatin1(bytes.left(markup));
    const int start = ReadOffset(header, "StartFragment", bytes.size());
    const int end = ReadOffset(header, "EndFragment", bytes.size());
    fragment = QString::fromUtf8(bytes.left(end != 0 ? end : bytes.size()).mid(start != 0 ? start : markup));
    return true;
}

QByteArray CClipboardHTML::FormatHtmlHeader(const QString& html)
{
    const auto format = [](int start, int end) {
        const QString lines = QStringLiteral("Version:0.9\nStartHTML:%1\nEndHTML:%2\n"
                                             "StartFragment:%1\nEndFragment:%2\n"
                                             "StartSelection:%1\nEndSelection:%2\n");
        return lines.arg(start, 16).arg(end, 16).toLatin1();
    };
    const int size = format(0, 0).size();
    return format(size, size + html.toUtf8().size());
}

bool CClipboardTextW::HasFormat(const QMimeData* data) const
{
    data = OrClipboard(data);
    return data && (data->hasText() || data->hasFormat(GetFormatName()));
}

bool CClipboardTextW::ReadFromMimeData(const QMimeData* data)
{
    data = OrClipboard(data);
    if (data && data->hasText()) {
        text = data->text();
    } else if (data && data->hasFormat(GetFormatName())) {
        const QByteArray units = data->data(GetFormatName());
        text = ToQString(reinterpret_cast<const ZnChar*>(units.constData()), units.size() / 2).section(QChar(0), 0, 0);
    }
    return !text.isEmpty();
}

bool CClipboardTextA::ReadFromMimeData(const QMimeData* data)
{
    if (CClipboardTextW wide; wide.ReadFromMimeData(data))
        SetWideText(wide.text);
    return !bytes.isEmpty();
}
