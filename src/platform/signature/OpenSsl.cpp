#include "platform/signature/OpenSsl.h"

#include <openssl/err.h>
#include <openssl/pem.h>

namespace OpenSsl {

QString TakeError()
{
    const char* data = nullptr;
    int flags = 0;
    const unsigned long code = ERR_peek_last_error_data(&data, &flags);
    QString text = QString::fromUtf8(ERR_reason_error_string(code));
    if ((flags & ERR_TXT_STRING) != 0 && data && *data)
        text += QStringLiteral(" (%1)").arg(QString::fromUtf8(data));
    ERR_clear_error();
    return text;
}

Certificates ReadCertificates(const QByteArray& pem)
{
    Certificates list(sk_X509_new_null());
    const Bio source(BIO_new_mem_buf(pem.constData(), pem.size()));
    while (X509* certificate = PEM_read_bio_X509(source.get(), nullptr, nullptr, nullptr))
        sk_X509_push(list.get(), certificate);

    const bool reachedEnd = ERR_GET_REASON(ERR_peek_last_error()) == PEM_R_NO_START_LINE;
    ERR_clear_error();
    if (!reachedEnd)
        list.reset(sk_X509_new_null());
    return list;
}

bool MaySignCode(X509* certificate)
{
    const quint32 extended = X509_get_extended_key_usage(certificate);
    return extended != UINT32_MAX && (extended & XKU_CODE_SIGN) != 0
           && (X509_get_key_usage(certificate) & KU_DIGITAL_SIGNATURE) != 0;
}

} // namespace OpenSsl
