#include "sign-installer/InstallerSigning.h"

#include "platform/files/CommitFile.h"
#include "platform/signature/SignatureTail.h"

#include <QFile>
#include <QRegularExpression>

#include <openssl/pem.h>

namespace {

using namespace OpenSsl;

// A script must leave with `exit`, or the shell would read on into the signature behind it.
bool IsScriptWithoutExit(const QByteArray& program)
{
    static const QRegularExpression exit(QStringLiteral("^\\s*exit\\b"), QRegularExpression::MultilineOption);
    return program.startsWith("#!") && !exit.match(QString::fromLatin1(program)).hasMatch();
}

Key ReadKey(const QString& path)
{
    const Bio source(BIO_new_file(QFile::encodeName(path).constData(), "r"));
    return Key(source ? PEM_read_bio_PrivateKey(source.get(), nullptr, nullptr, nullptr) : nullptr);
}

} // namespace

QByteArray MakeSignature(const QByteArray& program, STACK_OF(X509) * certificates, EVP_PKEY* key)
{
    const Certificate signer(sk_X509_shift(certificates));
    const Bio content(BIO_new_mem_buf(program.constData(), program.size()));
    const Message message(CMS_sign(signer.get(), key, certificates, content.get(), CMS_DETACHED | CMS_BINARY));
    unsigned char* der = nullptr;
    const int size = message ? i2d_CMS_ContentInfo(message.get(), &der) : 0;
    const QByteArray signature(reinterpret_cast<const char*>(der), qMax(size, 0));
    OPENSSL_free(der);
    return signature;
}

QString InstallerSigning::WriteTo(const QString& output) const
{
    QFile source(program);
    if (!source.open(QIODevice::ReadOnly))
        return QStringLiteral("%1: %2").arg(program, source.errorString());
    const QByteArray content = source.readAll();
    if (IsScriptWithoutExit(content))
        return QStringLiteral("%1: the script has to leave with \"exit\"").arg(program);

    QFile pem(certificate);
    if (!pem.open(QIODevice::ReadOnly))
        return QStringLiteral("%1: %2").arg(certificate, pem.errorString());
    const Certificates certificates = ReadCertificates(pem.readAll());
    if (sk_X509_num(certificates.get()) == 0)
        return QStringLiteral("%1: no certificate").arg(certificate);
    if (X509_cmp_current_time(X509_get0_notAfter(sk_X509_value(certificates.get(), 0))) < 0)
        return QStringLiteral("%1: expired").arg(certificate);
    if (!MaySignCode(sk_X509_value(certificates.get(), 0))) {
        return QStringLiteral("%1: not for signing programs, which takes the usages codeSigning and digitalSignature")
            .arg(certificate);
    }
    const Key privateKey = ReadKey(key);
    if (!privateKey)
        return QStringLiteral("%1: %2").arg(key, TakeError());
    if (!X509_check_private_key(sk_X509_value(certificates.get(), 0), privateKey.get()))
        return QStringLiteral("%1 isn't the key of %2").arg(key, certificate);

    const QByteArray signature = MakeSignature(content, certificates.get(), privateKey.get());
    if (signature.isEmpty())
        return QStringLiteral("%1: %2").arg(certificate, TakeError());
    QSaveFile file(output);
    if (!file.open(QIODevice::WriteOnly))
        return QStringLiteral("%1: %2").arg(output, file.errorString());
    file.write(content);
    file.write(SignatureTail::Write(signature));
    file.setPermissions(source.permissions() | QFile::ExeOwner | QFile::ExeGroup | QFile::ExeOther);
    return CommitFile(file) ? QString() : QStringLiteral("%1: %2").arg(output, file.errorString());
}
