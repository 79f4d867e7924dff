#pragma once

#include "platform/signature/SignatureTail.h"

#include <QFile>
#include <QString>

#include <memory>

struct CMS_ContentInfo_st;
struct TrustedSigner;

// Reads the signature of an installer and tells who made it. The file is opened once, so the signature, the names and
// the check all concern the same file. One thread at a time.
class CSignerInfo
{
public:
    explicit CSignerInfo(const QString& path);
    ~CSignerInfo();
    Q_DISABLE_COPY(CSignerInfo)

    // True when the file is unchanged since it was signed, by a code-signing certificate that is valid today and leads
    // to one of `certificates` (PEM). It doesn't check who signed.
    [[nodiscard]] bool VerifyTrust(const QByteArray& certificates);

    // Compares the signer's e-mail address exactly. An installer without an address matches nothing.
    [[nodiscard]] bool SignerEmailEquals(const QString& text) const;

    // Makes both checks above. Call this before an installer is started.
    [[nodiscard]] bool IsSignedBy(const TrustedSigner& signer);

    // Tells why the last check failed, for use in a message.
    const QString& GetRefusal() const { return refusal; }

    // These are empty when the file carries no readable signature. They prove nothing until the signature is verified.
    const QString& GetSubjectName() const { return subjectName; }
    const QString& GetIssuerName() const { return issuerName; }
    const QString& GetEmail() const { return email; }

    // Returns the size of the signed part of the file, which the signature follows.
    qint64 GetProgramSize() const { return tail.programSize; }

private:
    struct FreeMessage
    {
        void operator()(CMS_ContentInfo_st* message) const;
    };

    void Read();

    QFile file;
    SignatureTail tail;
    std::unique_ptr<CMS_ContentInfo_st, FreeMessage> message;
    QString subjectName;
    QString issuerName;
    QString email;
    QString refusal;
};
