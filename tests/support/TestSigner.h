#pragma once

#include "platform/signature/OpenSsl.h"
#include "sign-installer/InstallerSigning.h"

#include <QString>

// Describes the certificate that an installer is signed with. The default values give one that is trusted.
struct TestIdentity
{
    QString email = QStringLiteral("installers@zenta.example");
    const char* usage = "codeSigning";
    int firstDay = -10; // The validity, in days from today.
    int lastDay = 10;
    bool emailInSubject = false;
};

// A certificate authority for tests, which signs installers. A test program that uses it links `signer_support`.
class TestSigner
{
public:
    // Keeps its files in `folder`, which the caller owns.
    explicit TestSigner(const QString& folder);

    // Writes the file that makes programs trust this authority and `email`, and returns its path.
    QString WriteSignerFile(const QString& path, const QString& email = TestIdentity().email) const;

    // Writes the program and the certificate that the signing tool needs.
    InstallerSigning Prepare(const QByteArray& program, const TestIdentity& identity) const;

    // Writes a signed installer to `path`. It also signs with a certificate that our tool refuses, as somebody else's
    // tool would. It ends the test program when the installer can't be made, since no test could go on.
    QString Sign(const QByteArray& program, const QString& path, const TestIdentity& identity = TestIdentity()) const;

    QByteArray GetAuthority() const;

private:
    QString folder;
    OpenSsl::Key key;
    OpenSsl::Certificate authority;
};
