#include "platform/signature/CSignerInfo.h"

#include "platform/signature/OpenSsl.h"
#include "platform/signature/TrustedSigner.h"

#include <openssl/objects.h>

namespace {

using namespace OpenSsl;

void FreeList(STACK_OF(X509) * list)
{
    sk_X509_free(list);
}

QString ToText(const ASN1_STRING* string)
{
    unsigned char* utf8 = nullptr;
    const int size = ASN1_STRING_to_UTF8(&utf8, string);
    if (size < 0)
        return {};
    const QString text = QString::fromUtf8(reinterpret_cast<const char*>(utf8), size);
    OPENSSL_free(utf8);
    return text;
}

QString FindEntry(const X509_NAME* name, int nid)
{
    const int index = X509_NAME_get_index_by_NID(name, nid, -1);
    return index < 0 ? QString() : ToText(X509_NAME_ENTRY_get_data(X509_NAME_get_entry(name, index)));
}

QString GetDisplayName(const X509_NAME* name)
{
    for (const int nid : {NID_commonName, NID_organizationalUnitName, NID_organizationName, NID_pkcs9_emailAddress}) {
        const QString text = FindEntry(name, nid);
        if (!text.isEmpty())
            return text;
    }
    return {};
}

QString FindEmail(const X509* certificate)
{
    const GeneralNames names(
        static_cast<GENERAL_NAMES*>(X509_get_ext_d2i(certificate, NID_subject_alt_name, nullptr, nullptr)));
    for (int i = 0; i < sk_GENERAL_NAME_num(names.get()); ++i) {
        const GENERAL_NAME* name = sk_GENERAL_NAME_value(names.get(), i);
        if (name->type == GEN_EMAIL)
            return ToText(name->d.rfc822Name);
    }
    return FindEntry(X509_get_subject_name(certificate), NID_pkcs9_emailAddress);
}

// Returns the certificate of the message's signer, which the message owns. It returns null for several signers, since
// none of them could answer for the file. The later check uses the certificate found here.
X509* GetSigner(CMS_ContentInfo* message)
{
    if (sk_CMS_SignerInfo_num(CMS_get0_SignerInfos(message)) != 1)
        return nullptr;
    CMS_set1_signers_certs(message, nullptr, 0);
    const std::unique_ptr<STACK_OF(X509), FreeWith<FreeList>> signers(CMS_get0_signers(message));
    return signers ? sk_X509_value(signers.get(), 0) : nullptr;
}

// Lets OpenSSL read the signed part of a file block by block.
class ProgramSource
{
public:
    ProgramSource(QIODevice& file, qint64 size)
        : device(file), remaining(device.seek(0) ? size : -1), bio(BIO_new(GetMethod()))
    {
        BIO_set_data(bio.get(), this);
        BIO_set_init(bio.get(), 1);
    }
    Q_DISABLE_COPY(ProgramSource)

    BIO* Get() const { return bio.get(); }

private:
    static const BIO_METHOD* GetMethod()
    {
        static const BioMethod method = [] {
            BioMethod made(BIO_meth_new(BIO_TYPE_SOURCE_SINK, "program"));
            BIO_meth_set_read(made.get(), &ProgramSource::Read);
            BIO_meth_set_ctrl(made.get(), [](BIO*, int, long, void*) { return 0L; });
            return made;
        }();
        return method.get();
    }

    static int Read(BIO* bio, char* buffer, int size)
    {
        auto* source = static_cast<ProgramSource*>(BIO_get_data(bio));
        if (source->remaining <= 0)
            return int(source->remaining);
        const auto count = int(source->device.read(buffer, qMin<qint64>(size, source->remaining)));
        if (count <= 0)
            return -1;
        source->remaining -= count;
        return count;
    }

    QIODevice& device;
    qint64 remaining;
    Bio bio;
};

CertificateStore MakeStore(const QByteArray& pem)
{
    CertificateStore store(X509_STORE_new());
    const Certificates certificates = ReadCertificates(pem);
    for (int i = 0; i < sk_X509_num(certificates.get()); ++i)
        X509_STORE_add_cert(store.get(), sk_X509_value(certificates.get(), i));
    // The default purpose is e-mail, which code-signing certificates don't serve.
    X509_STORE_set_purpose(store.get(), X509_PURPOSE_ANY);
    // What the administrator lists is trusted, whether it signed itself or not.
    X509_STORE_set_flags(store.get(), X509_V_FLAG_PARTIAL_CHAIN);
    return store;
}

} // namespace

void CSignerInfo::FreeMessage::operator()(CMS_ContentInfo_st* message) const
{
    CMS_ContentInfo_free(message);
}

CSignerInfo::CSignerInfo(const QString& path) : file(path)
{
    Read();
}

CSignerInfo::~CSignerInfo() = default;

void CSignerInfo::Read()
{
    if (!file.open(QIODevice::ReadOnly)) {
        refusal = file.errorString();
        return;
    }
    refusal = QStringLiteral("the file carries no signature");
    std::optional<SignatureTail> found = SignatureTail::Read(file);
    if (!found)
        return;
    tail = *found;

    const auto* der = reinterpret_cast<const unsigned char*>(tail.signature.constData());
    const unsigned char* const end = der + tail.signature.size();
    message.reset(d2i_CMS_ContentInfo(nullptr, &der, long(tail.signature.size())));
    const X509* signer = message && der == end ? GetSigner(message.get()) : nullptr;
    if (!signer) {
        message.reset();
        refusal = QStringLiteral("the signature can't be read");
        TakeError();
        return;
    }
    issuerName = GetDisplayName(X509_get_issuer_name(signer));
    subjectName = GetDisplayName(X509_get_subject_name(signer));
    email = FindEmail(signer);
    refusal.clear();
}

bool CSignerInfo::VerifyTrust(const QByteArray& certificates)
{
    if (!message)
        return false;
    const CertificateStore store = MakeStore(certificates);
    const ProgramSource program(file, tail.programSize);
    if (CMS_verify(message.get(), nullptr, store.get(), program.Get(), nullptr, CMS_BINARY) != 1) {
        refusal = TakeError();
        return false;
    }
    if (!MaySignCode(GetSigner(message.get()))) {
        refusal = QStringLiteral("the certificate isn't one for signing programs");
        return false;
    }
    return true;
}

bool CSignerInfo::SignerEmailEquals(const QString& text) const
{
    return !email.isEmpty() && email == text;
}

bool CSignerInfo::IsSignedBy(const TrustedSigner& signer)
{
    if (!VerifyTrust(signer.certificates))
        return false;
    if (SignerEmailEquals(signer.email))
        return true;
    refusal = QStringLiteral("signed by \"%1\", not by \"%2\"").arg(email, signer.email);
    return false;
}
