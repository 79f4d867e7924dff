#include "sample-school/protocol/Multipart.h"

namespace {

const QByteArray Delimiter = "\r\n----MULTI-PARTS-FORM-DATA-BOUNDARY";
const QByteArray LineEnd = "\r\n";
const QByteArray End = "--\r\n";
const QByteArray Disposition = "Content-Disposition: form-data; name=\"userfile[]\"; filename=\"";
const QByteArray FileType = "Content-Type: application/octet-stream\r\n";

// Steps over the text when it stands at the position.
bool Take(const QByteArray& body, int& at, const QByteArray& text)
{
    if (body.mid(at, text.size()) != text)
        return false;
    at += text.size();
    return true;
}

} // namespace

std::optional<Multipart::Parts> Multipart::Read(const QByteArray& body)
{
    Parts parts;
    int at = 0;
    while (Take(body, at, Delimiter)) {
        if (Take(body, at, End)) {
            if (at != body.size() || parts.isEmpty())
                return std::nullopt;
            return parts;
        }
        if (!Take(body, at, LineEnd) || !Take(body, at, Disposition))
            return std::nullopt;
        const int quote = body.indexOf('"', at);
        if (quote < 0)
            return std::nullopt;
        const QByteArray name = body.mid(at, quote - at);
        at = quote + 1;
        if (!Take(body, at, LineEnd))
            return std::nullopt;
        Take(body, at, FileType);
        if (!Take(body, at, LineEnd))
            return std::nullopt;
        const int next = body.indexOf(Delimiter, at);
        if (next < 0)
            return std::nullopt;
        parts.insert(name, body.mid(at, next - at));
        at = next;
    }
    return std::nullopt;
}
