#include "sample-school/service/DeploymentFile.h"

#include <QFileInfo>
#include <QSaveFile>

namespace {

struct Connection
{
    const char* name;
    const char* request; // What follows the login in the request text.
    bool needsPassword = false;
};

constexpr Connection Connections[] = {
    {"kwotel", "&Table=%i&From=%s&To=%s&LastRead=%s&Flags=%i&Version=%i%s"},
    {"schedule", "&Table=%i&From=%s&To=%s&LastRead=%s&Flags=%i&Version=%i%s"},
    {"zadeve", "&Table=%i&From=%s&To=%s&LastRead=%s&Flags=%i&Version=%i%s"},
    {"photo", "&StudentID=%i"},
    {"upload", "", true},
    {"external", "&Teacher=%i"},
};

const QByteArray Login = "School=%s&User=%s&Password=%s&Code=%s";
const QByteArray Query = "?School=%s&Computer=%s&User=%i&Type=%i&Version=%s";

QByteArray Record(const QByteArray& name, const QByteArray& url, const QByteArray& account, const QByteArray& request)
{
    return "connection." + name + " = localhost;/" + url + ';' + account + ';' + request + '\n';
}

} // namespace

const char* const DeploymentFile::HttpUser = "planner";

bool DeploymentFile::Write(const QString& path, const Secrets& secrets, int port, const QString& certificateFile)
{
    const QByteArray portText = QByteArray::number(port);
    QByteArray text = "# Leads the planner to the sample school, as long as that runs.\n";
    text += Record("sign-in", "sign-in", ";", Login);
    text += Record("setup", "setup" + Query, ";", "Current=%s&Waiting=%s");
    for (const Connection& connection : Connections) {
        const QByteArray name = connection.name;
        const QByteArray account =
            connection.needsPassword ? HttpUser + (';' + secrets.Value("http-password")) : QByteArray(";");
        text += Record(name, name + Query, account, Login + connection.request);
    }
    for (const char* const key : {"sign-in", "downloads", "upload", "external", "library"})
        text += QByteArray("key.") + key + " = " + secrets.Value(key) + '\n';
    text += "port = " + portText + '\n';
    text += "ca-file = " + QFileInfo(certificateFile).absoluteFilePath().toUtf8() + '\n';
    text += "browser-host = localhost:" + portText + '\n';

    QSaveFile file(path);
    return file.open(QFile::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)
           && file.write(text) == text.size() && file.flush() && file.commit();
}
