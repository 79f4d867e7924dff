#include "support/TestSigner.h"

#include "platform/signature/SignatureTail.h"

#include <QFile>

#include <openssl/ec.h>
#include <openssl/pem.h>

using namespace OpenSsl;

namespace {

constexpr long Day = 24 * 60 * 60;

void AddExtension(X509* certificate, X509* issuer, int nid, const QByteArray& value)
{
    X509V3_CTX context;
    X509V3_set_ctx(&context, issuer, certificate, nullptr, nullptr, 0);
    const std::unique_ptr<X509_EXTENSION, FreeWith<X509_EXTENSION_free>> extension(
        X509V3_EXT_conf_nid(nullptr, &context, nid, value.constData()));
    if (!extension)
        qFatal("No extension %d: %s", nid, qPrintable(TakeError()));
    X509_add_ext(certificate, extension.get(), -1);
}

void AddName(X509_NAME* name, int nid, const QString& value)
{
    const QByteArray text = value.toUtf8();
    X509_NAME_add_entry_by_NID(name, nid, MBSTRING_UTF8, reinterpret_cast<const unsigned char*>(text.constData()),
        text.size(), -1, 0);
}

Certificate MakeCertificate(EVP_PKEY* key, const QString& name, int firstDay, int lastDay)
{
    static long serial = 0;
    Certificate certificate(X509_new());
    X509_set_version(certificate.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), ++serial);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), firstDay * Day);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), lastDay * Day);
    X509_set_pubkey(certificate.get(), key);
    AddName(X509_get_subject_name(certificate.get()), NID_commonName, name);
    return certificate;
}

QByteArray ToPem(X509* certificate)
{
    const Bio target(BIO_new(BIO_s_mem()));
    PEM_write_bio_X509(target.get(), certificate);
    char* data = nullptr;
    const long size = BIO_get_mem_data(target.get(), &data);
    return QByteArray(data, int(size));
}

QString Write(const QString& path, const QByteArray& content)
{
    QFile file(path);
    if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size())
        qFatal("%s: %s", qPrintable(path), qPrintable(file.errorString()));
    return path;
}

} // namespace

TestSigner::TestSigner(const QString& ownFolder)
    : folder(ownFolder), key(EVP_EC_gen("P-256")),
      authority(MakeCertificate(key.get(), QStringLiteral("Test authority"), -1000, 1000))
{
    X509_set_issuer_name(authority.get(), X509_get_subject_name(authority.get()));
    AddExtension(authority.get(), authority.get(), NID_basic_constraints, "critical,CA:TRUE");
    X509_sign(authority.get(), key.get(), EVP_sha256());

    const Bio target(BIO_new_file(QFile::encodeName(folder + "/key.pem").constData(), "w"));
    PEM_write_bio_PrivateKey(target.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
}

QByteArray TestSigner::GetAuthority() const
{
    return ToPem(authority.get());
}

QString TestSigner::WriteSignerFile(const QString& path, const QString& email) const
{
    Write(path, "# Who may sign\nsigner = " + email.toUtf8() + "\n" + GetAuthority());
    // A signer file that others may write isn't trusted, so the mode must not depend on the umask.
    QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
    return path;
}

InstallerSigning TestSigner::Prepare(const QByteArray& program, const TestIdentity& identity) const
{
    // The authority and every signer share one key; only their certificates differ.
    const Certificate certificate =
        MakeCertificate(key.get(), QStringLiteral("Test signer"), identity.firstDay, identity.lastDay);
    X509_set_issuer_name(certificate.get(), X509_get_subject_name(authority.get()));
    if (identity.emailInSubject)
        AddName(X509_get_subject_name(certificate.get()), NID_pkcs9_emailAddress, identity.email);
    else
        AddExtension(certificate.get(), authority.get(), NID_subject_alt_name, "email:" + identity.email.toUtf8());
    if (identity.usage)
        AddExtension(certificate.get(), authority.get(), NID_ext_key_usage, identity.usage);
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    return {Write(folder + "/program", program), Write(folder + "/certificate.pem", ToPem(certificate.get())),
        folder + "/key.pem"};
}

QString TestSigner::Sign(const QByteArray& program, const QString& path, const TestIdentity& identity) const
{
    const InstallerSigning signing = Prepare(program, identity);
    if (identity.lastDay < 0 || qstrcmp(identity.usage, TestIdentity().usage) != 0) {
        QFile pem(signing.certificate);
        const Certificates certificates = ReadCertificates(pem.open(QIODevice::ReadOnly) ? pem.readAll() : "");
        return Write(path, program + SignatureTail::Write(MakeSignature(program, certificates.get(), key.get())));
    }
    const QString error = signing.WriteTo(path);
    if (!error.isEmpty())
        qFatal("%s", qPrintable(error));
    return path;
}
