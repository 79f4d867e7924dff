#include "sample-school/transport/Certificate.h"

#include <QCryptographicHash>
#include <QDateTime>
#include <QFile>
#include <QSsl>

#include <openssl/ec.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <memory>
#include <stdexcept>

namespace {

constexpr long Day = 24 * 60 * 60;

template<class T, void (*Free)(T*)> struct Deleter
{
    void operator()(T* object) const { Free(object); }
};
using PrivateKey = std::unique_ptr<EVP_PKEY, Deleter<EVP_PKEY, EVP_PKEY_free>>;
using X509Certificate = std::unique_ptr<X509, Deleter<X509, X509_free>>;
using Extension = std::unique_ptr<X509_EXTENSION, Deleter<X509_EXTENSION, X509_EXTENSION_free>>;
using Memory = std::unique_ptr<BIO, Deleter<BIO, BIO_free_all>>;

void Check(bool succeeded)
{
    if (!succeeded)
        throw std::runtime_error("OpenSSL can't make a certificate");
}

void AddExtension(X509* certificate, int kind, const char* value)
{
    const Extension extension(X509V3_EXT_conf_nid(nullptr, nullptr, kind, value));
    Check(extension && X509_add_ext(certificate, extension.get(), -1) == 1);
}

X509Certificate MakeCertificate(EVP_PKEY* key)
{
    X509Certificate certificate(X509_new());
    Check(certificate != nullptr);
    X509* const x509 = certificate.get();
    X509_set_version(x509, 2);
    ASN1_INTEGER_set(X509_get_serialNumber(x509), long(QDateTime::currentSecsSinceEpoch()));
    X509_gmtime_adj(X509_getm_notBefore(x509), -Day);
    X509_gmtime_adj(X509_getm_notAfter(x509), 3650 * Day);
    X509_NAME* const name = X509_get_subject_name(x509);
    const auto* const host = reinterpret_cast<const unsigned char*>("localhost");
    Check(X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0) == 1);
    X509_set_issuer_name(x509, name);
    X509_set_pubkey(x509, key);
    AddExtension(x509, NID_subject_alt_name, "DNS:localhost,IP:127.0.0.1");
    AddExtension(x509, NID_basic_constraints, "critical,CA:TRUE");
    Check(X509_sign(x509, key, EVP_sha256()) > 0);
    return certificate;
}

template<class Write> void WritePem(const QString& path, Write write)
{
    const Memory memory(BIO_new(BIO_s_mem()));
    Check(memory && write(memory.get()) == 1);
    char* text = nullptr;
    const long size = BIO_get_mem_data(memory.get(), &text);
    QFile file(path);
    if (!file.open(QFile::WriteOnly) || file.write(text, size) != size || !file.flush())
        throw std::runtime_error(("Can't write " + path).toStdString());
}

QByteArray ReadAll(const QString& path)
{
    QFile file(path);
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

} // namespace

Certificate::Certificate(const QString& folder) : m_file(folder + "/certificate.pem")
{
    const QString keyFile = folder + "/certificate-key.pem";
    if (Load(keyFile))
        return;
    const PrivateKey key(EVP_EC_gen("P-256"));
    Check(key != nullptr);
    const X509Certificate certificate = MakeCertificate(key.get());
    WritePem(keyFile,
        [&](BIO* out) { return PEM_write_bio_PrivateKey(out, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
    WritePem(m_file, [&](BIO* out) { return PEM_write_bio_X509(out, certificate.get()); });
    Check(Load(keyFile));
}

QByteArray Certificate::PublicKeyHash() const
{
    return QCryptographicHash::hash(m_certificate.publicKey().toDer(), QCryptographicHash::Sha256).toBase64();
}

bool Certificate::Load(const QString& keyFile)
{
    m_certificate = QSslCertificate(ReadAll(m_file));
    m_key = QSslKey(ReadAll(keyFile), QSsl::Ec);
    return !m_certificate.isNull() && !m_key.isNull() && m_certificate.expiryDate() > QDateTime::currentDateTimeUtc();
}
