#pragma once

#include "platform/signature/SignatureTail.h"

#include <QFile>
#include <QString>

#include <memory>

struct CMS_ContentInfo_st;
struct TrustedSigner;

// The signature of an installer and who made it. Signature, names and check all come
// from the file as it was opened once; one thread uses one object.
class CSignerInfo
{
public:
    explicit CSignerInfo(const QString& path);
    ~CSignerInfo();
    Q_DISABLE_COPY(CSignerInfo)

    // The file is as it was signed, by a code-signing certificate that is valid today and
    // leads to one of `certificates` (PEM). Says nothing about who signed.
    [[nodiscard]] bool VerifyTrust(const QByteArray& certificates);

    // Character by character; an installer without an address equals nobody.
    [[nodiscard]] bool SignerEmailEquals(const QString& text) const;

    // Both of the above: the question to ask before an installer is started.
    [[nodiscard]] bool IsSignedBy(const TrustedSigner& signer);

    // Why the last check failed, for a message.
    const QString& GetRefusal() const { return refusal; }

    // Empty when the file carries no readable signature. They prove nothing by themselves.
    const QString& GetSubjectName() const { return subjectName; }
    const QString& GetIssuerName() const { return issuerName; }
    const QString& GetEmail() const { return email; }

    // The signed part of the file; the signature itself follows it.
    qint64 GetProgramSize() const { return tail.programSize; }

private:
    struct FreeMessage { void operator()(CMS_ContentInfo_st* message) const; };

    void Read();

    QFile file;
    SignatureTail tail;
    std::unique_ptr<CMS_ContentInfo_st, FreeMessage> message;
    QString subjectName;
    QString issuerName;
    QString email;
    QString refusal;
};
