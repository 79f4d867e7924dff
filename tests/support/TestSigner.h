#pragma once

#include "platform/signature/OpenSsl.h"
#include "sign-installer/InstallerSigning.h"

#include <QString>

// The certificate that an installer is signed with; as it stands, one that is trusted.
struct TestIdentity
{
    QString email = QStringLiteral("installers@zenta.example");
    const char* usage = "codeSigning";
    int firstDay = -10;  // counted from today
    int lastDay = 10;
    bool emailInSubject = false;
};

// A certificate authority of its own and installers signed under it, for tests. Links
// `installer_signing`; list TestSigner.cpp among the sources of the test program.
class TestSigner
{
public:
    // Keeps its files in `folder`, which the caller owns.
    explicit TestSigner(const QString& folder);

    // The file that makes programs trust this authority and `email`.
    QString WriteSignerFile(const QString& path, const QString& email = TestIdentity().email) const;

    // Writes what the signing tool needs.
    InstallerSigning Prepare(const QByteArray& program, const TestIdentity& identity) const;

    // Also signs with a certificate that the tool refuses, as somebody else's tool would.
    // Ends the test program when the installer can't be made: no test could go on.
    QString Sign(const QByteArray& program, const QString& path, const TestIdentity& identity = TestIdentity()) const;

    QByteArray GetAuthority() const;

private:
    QString folder;
    OpenSsl::Key key;
    OpenSsl::Certificate authority;
};
