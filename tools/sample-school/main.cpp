#include "sample-school/Control.h"
#include "sample-school/service/DeploymentFile.h"
#include "sample-school/transport/Certificate.h"
#include "sample-school/transport/TlsServer.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QDir>
#include <QTemporaryDir>

#include <cstdio>
#include <exception>
#include <stdexcept>

#include <sys/stat.h>

namespace {

const char* const Description = R"(A made-up school with a web service that planners can work with.

It listens on loopback with TLS and prints "Listening on port N" when it is ready.

Faults, for --fail and for the command "fail", are written KIND[@REQUEST][:TIMES]:
  401, 404, 500  that status
  cut            the reply ends in the middle of its body
  reset          the connection is reset in the middle of the reply's body
  reset-early    the connection is reset while the request's body arrives
  silence        no reply at all
  gzip           a packed reply has a wrong checksum
  file-name      a delivered file has a name with "../"
  sign-out       the refusal that signs a planner out
  refuse         an upload is not taken
REQUEST is sign-in, kwotel, schedule, zadeve, setup, photo, upload, external or the
number of a table. TIMES is a count, or a chance when it has a point (0.2). After cut,
reset and silence the rows of an upload are kept.

Commands on standard input, each answered with "ok" or "?":
  fail FAULT              adds a fault; "fail none" ends all
  installer VERSION FILE  offers an installer to older planners

The state folder holds:
  requests.log     a line for each request: time, connection, status, address, text
  uploads.xml      the rows that planners sent, each once
  certificate.pem  for planners to trust
  public-key.hash  for Chromium's --ignore-certificate-errors-spki-list
  secrets          keys and passwords)";

struct Options
{
    QCommandLineOption port{"port", "The port to listen on; 0 picks a free one.", "number", "0"};
    QCommandLineOption data{"data", "The folder that describes the school.", "folder", SAMPLE_SCHOOL_DATA};
    QCommandLineOption state{"state", "The folder that keeps the state; without it nothing is kept.", "folder"};
    QCommandLineOption settings{"write-settings", "Writes a planner's deployment settings for this school.", "file"};
    QCommandLineOption fail{"fail", "Starts with a fault; can be given more than once.", "fault"};
    QCommandLineOption installer{"installer", "Offers an installer to older planners.", "file"};
    QCommandLineOption version{"installer-version", "The version that the installer brings.", "version"};
    QCommandLineOption login{"print-login", "Prints school, user name and password of a teacher, and ends."};
    QCommandLineOption untilClosed{"until-stdin-closes", "Ends when standard input closes."};

    QList<QCommandLineOption> All() const
    {
        return {port, data, state, settings, fail, installer, version, login, untilClosed};
    }
};

[[noreturn]] void Stop(const QString& reason)
{
    throw std::runtime_error(reason.toStdString());
}

void PrintLogin(const Service& service)
{
    const Account& teacher = service.SampleTeacher();
    std::printf("School: %s\nUser name: %s\nPassword: %s\n", Accounts::SchoolAbbreviation,
        qUtf8Printable(teacher.userName), qUtf8Printable(teacher.password));
}

void WriteHash(const QString& folder, const Certificate& certificate)
{
    QFile file(folder + "/public-key.hash");
    if (!file.open(QFile::WriteOnly) || file.write(certificate.PublicKeyHash()) < 0)
        Stop("Can't write " + file.fileName());
}

int Run(QCoreApplication& application)
{
    const Options options;
    QCommandLineParser parser;
    parser.setApplicationDescription(Description);
    parser.addHelpOption();
    parser.addOptions(options.All());
    parser.process(application);

    const QTemporaryDir passing;
    const QString state = parser.isSet(options.state) ? parser.value(options.state) : passing.path();
    if (!QDir().mkpath(state))
        Stop("Can't make " + state);

    Service service(parser.value(options.data), state);
    if (parser.isSet(options.login)) {
        PrintLogin(service);
        return 0;
    }
    for (const QString& fault : parser.values(options.fail)) {
        if (!service.Fail(fault))
            Stop("No such fault: " + fault);
    }
    service.OfferInstaller(parser.value(options.installer), parser.value(options.version));

    const Certificate certificate(state);
    WriteHash(state, certificate);
    QSslConfiguration tls = QSslConfiguration::defaultConfiguration();
    tls.setLocalCertificate(certificate.Public());
    tls.setPrivateKey(certificate.Key());
    tls.setPeerVerifyMode(QSslSocket::VerifyNone);
    TlsServer server(tls, service);
    if (!server.listen(QHostAddress::LocalHost, parser.value(options.port).toUShort()))
        Stop(server.errorString());

    const QString settings = parser.value(options.settings);
    if (!settings.isEmpty()
        && !DeploymentFile::Write(settings, service.Keys(), server.serverPort(), certificate.File()))
        Stop("Can't write " + settings);

    Control control(service);
    if (parser.isSet(options.untilClosed))
        QObject::connect(&control, &Control::Closed, &application, &QCoreApplication::quit);

    std::printf("Listening on port %d\n", server.serverPort());
    std::fflush(stdout);
    return QCoreApplication::exec();
}

} // namespace

int main(int argc, char** argv)
{
    umask(S_IRWXG | S_IRWXO);
    QCoreApplication application(argc, argv);
    try {
        return Run(application);
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "sample-school: %s\n", problem.what());
        return 1;
    }
}
