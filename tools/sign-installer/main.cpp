#include "sign-installer/InstallerSigning.h"

#include <QCommandLineParser>
#include <QCoreApplication>

#include <cstdio>

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    QCommandLineParser parser;
    parser.setApplicationDescription(QStringLiteral("Signs an installer for the upgrade service."));
    parser.addHelpOption();
    parser.addPositionalArgument(QStringLiteral("program"),
        QStringLiteral("an ELF program, or a script that leaves with \"exit\""));
    parser.addPositionalArgument(QStringLiteral("certificate"),
        QStringLiteral("PEM file: the signer's certificate, then those above it"));
    parser.addPositionalArgument(QStringLiteral("key"), QStringLiteral("PEM file: the signer's private key"));
    parser.addPositionalArgument(QStringLiteral("installer"), QStringLiteral("the signed file to write"));
    parser.process(application);
    const QStringList paths = parser.positionalArguments();
    if (paths.size() != 4)
        parser.showHelp(2);

    const InstallerSigning signing{paths.at(0), paths.at(1), paths.at(2)};
    const QString error = signing.WriteTo(paths.at(3));
    if (error.isEmpty())
        return 0;
    std::fprintf(stderr, "%s\n", qUtf8Printable(error));
    return 1;
}
