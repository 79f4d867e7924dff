#pragma once

#include <QString>

#include <openssl/bio.h>
#include <openssl/cms.h>
#include <openssl/evp.h>
#include <openssl/x509.h>
#include <openssl/x509v3.h>

#include <memory>

// Owning pointers for OpenSSL's objects, for the source files that call it. Headers that other folders use must not
// include this one.
namespace OpenSsl {

template<auto Free> struct FreeWith
{
    template<class T> void operator()(T* object) const { Free(object); }
};

inline void FreeCertificates(STACK_OF(X509) * list)
{
    sk_X509_pop_free(list, X509_free);
}

using Bio = std::unique_ptr<BIO, FreeWith<BIO_free>>;
using BioMethod = std::unique_ptr<BIO_METHOD, FreeWith<BIO_meth_free>>;
using Certificate = std::unique_ptr<X509, FreeWith<X509_free>>;
using Certificates = std::unique_ptr<STACK_OF(X509), FreeWith<FreeCertificates>>;
using CertificateStore = std::unique_ptr<X509_STORE, FreeWith<X509_STORE_free>>;
using GeneralNames = std::unique_ptr<GENERAL_NAMES, FreeWith<GENERAL_NAMES_free>>;
using Key = std::unique_ptr<EVP_PKEY, FreeWith<EVP_PKEY_free>>;
using Message = std::unique_ptr<CMS_ContentInfo, FreeWith<CMS_ContentInfo_free>>;

// Returns OpenSSL's last error on this thread as a text, and clears it.
QString TakeError();

// Returns the certificates in `pem`, skipping any text between them. The list is empty when one is damaged.
Certificates ReadCertificates(const QByteArray& pem);

// True when the extended key usage names codeSigning, and the key usage, if there is one, names digitalSignature.
bool MaySignCode(X509* certificate);

} // namespace OpenSsl
