#include "internet/response/BodyText.h"

#include "base/files/CGZip.h"
#include "base/text/Cp1252.h"
#include "base/text/Utf8.h"
#include "internet/response/LibraryCipher.h"

namespace {

QString FromWindows1252(const QByteArray& bytes)
{
    QString text(bytes.size(), Qt::Uninitialized);
    auto* const units = reinterpret_cast<ZnChar*>(text.data());
    text.truncate(ZnTextEncoding::Cp1252ToWide(bytes.constData(), bytes.size(), units, bytes.size()));
    return text;
}

QString FromUtf8(const QByteArray& bytes)
{
    CSafeStringBuilder text;
    ZnTextEncoding::DecodeUtf8(bytes.constData(), bytes.constData() + bytes.size(), text);
    return text.GetQCString();
}

} // namespace

CHttpResult BodyText::Decode(const QByteArray& body, EncodingRule::Unpacking unpacking, bool isUtf8, QString& text)
{
    if (body.isEmpty()) {
        text = QStringLiteral("");
        return CHttpResult::Success;
    }
    if (unpacking == EncodingRule::Unpacking::None) {
        text = isUtf8 ? FromUtf8(body) : FromWindows1252(body);
        return CHttpResult::Success;
    }

    QByteArray packed = body;
    if (unpacking == EncodingRule::Unpacking::DecipherAndGunzip) {
        if (!LibraryCipher::DecipherBytes(body, packed))
            return CHttpResult::EncryptionFailure;
        if (packed.isEmpty())
            return CHttpResult::Success;
    }
    CGZip gzip;
    QByteArray bytes;
    if (!gzip.OpenBuffer(packed.constData(), packed.size()) || !gzip.ReadAll(bytes))
        return CHttpResult::CompressionFailure;
    text = FromWindows1252(bytes);
    return CHttpResult::Success;
}
