#include "sample-school/PlannerStandIn.h"

#include "sample-school/protocol/Cipher.h"
#include "sample-school/protocol/Gzip.h"

#include <QCoreApplication>
#include <QFile>
#include <QSslCertificate>
#include <QSslSocket>
#include <QUrl>

namespace {

constexpr int Patience = 20000;

// Fills the format's %s and %i from left to right.
QByteArray Fill(QByteArray format, const QList<QByteArray>& values)
{
    int at = 0;
    for (const QByteArray& value : values) {
        at = format.indexOf('%', at);
        if (at < 0)
            break;
        format.replace(at, 2, value);
        at += value.size();
    }
    return format;
}

QByteArray Encode(const QString& text)
{
    return text.toLatin1().toPercentEncoding();
}

QByteArray KeyOf(const QByteArray& connection)
{
    const bool hasOwn = connection == "sign-in" || connection == "upload" || connection == "external";
    return "key." + (hasOwn ? connection : QByteArray("downloads"));
}

} // namespace

PlannerStandIn::PlannerStandIn()
{
    SignInAs("leerkracht", "krijtbord");
}

PlannerStandIn::~PlannerStandIn()
{
    Stop();
}

bool PlannerStandIn::Start()
{
    const QString settings = m_folder.filePath("deployment.conf");
    m_school.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_school.start(QCoreApplication::applicationDirPath() + "/sample-school",
        {"--state", m_folder.path(), "--write-settings", settings, "--until-stdin-closes"});
    if (!m_school.waitForReadyRead(Patience) || !m_school.readLine().startsWith("Listening on port "))
        return false;

    QFile file(settings);
    if (!file.open(QFile::ReadOnly))
        return false;
    for (const QByteArray& line : file.readAll().split('\n')) {
        const int equals = line.indexOf(" = ");
        if (equals > 0)
            m_settings.insert(line.left(equals), line.mid(equals + 3));
    }
    m_tls = QSslConfiguration::defaultConfiguration();
    m_tls.setCaCertificates(QSslCertificate::fromPath(QString::fromUtf8(m_settings.value("ca-file"))));
    return true;
}

void PlannerStandIn::Stop()
{
    m_school.closeWriteChannel();
    m_school.waitForFinished(Patience);
}

bool PlannerStandIn::Command(const QByteArray& command)
{
    m_school.write(command + '\n');
    return m_school.waitForReadyRead(Patience) && m_school.readLine() == "ok\n";
}

void PlannerStandIn::SignInAs(const QString& user, const QString& password, const QString& code)
{
    m_login = QStringList{"demo", user, password, code};
}

PlannerStandIn::Answer PlannerStandIn::Ask(const QByteArray& connection, const QStringList& values,
    const QByteArray& tables)
{
    const QList<QByteArray> record = m_settings.value("connection." + connection).split(';');
    const QByteArray body = RequestBody(connection, record.mid(4).join(';'), values, tables);
    QByteArray request = "POST " + Fill(record.value(1), {"demo", "computer", "5001", "285", "1.0"}) + " HTTP/1.0\r\n"
                         + "Host: " + record.value(0) + "\r\nUser-Agent: ZentaInternet\r\n"
                         + "Content-Type: multipart/form-data; boundary=--MULTI-PARTS-FORM-DATA-BOUNDARY\r\n"
                         + "Content-Length: " + QByteArray::number(body.size()) + "\r\n";
    if (KeyOf(connection) == "key.downloads")
        request += "Accept-Encoding: gzip, deflate, compress;q=1\r\n";
    if (!record.value(2).isEmpty())
        request += "Authorization: Basic " + (record.value(2) + ':' + record.value(3)).toBase64() + "\r\n";
    return Exchange(request + "\r\n" + body);
}

QByteArray PlannerStandIn::AskTable(int table, const QString& from, const QString& to, const QString& lastRead,
    const QString& student)
{
    static const QMap<int, QByteArray> connections{{4, "schedule"}, {7, "schedule"}, {8, "zadeve"}, {20, "zadeve"},
        {61, "zadeve"}, {63, "zadeve"}};
    const QString flags = lastRead == "0" ? "2" : "1";
    const QString studentPart = student.isEmpty() ? QString() : "&Student=" + student;
    return Ask(connections.value(table, "kwotel"),
        {QString::number(table), from, to, lastRead, flags, "0", studentPart})
        .body;
}

QByteArray PlannerStandIn::StateFile(const QString& name) const
{
    QFile file(m_folder.filePath(name));
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

QByteArray PlannerStandIn::RequestBody(const QByteArray& connection, const QByteArray& format,
    const QStringList& values, const QByteArray& tables) const
{
    const QByteArray delimiter = "\r\n----MULTI-PARTS-FORM-DATA-BOUNDARY";
    const QByteArray disposition = "\r\nContent-Disposition: form-data; name=\"userfile[]\"; filename=";
    QList<QByteArray> texts;
    for (const QString& value : connection == "setup" ? QStringList() : m_login)
        texts.append(Encode(value));
    for (const QString& value : values)
        texts.append(value.toLatin1());

    const Cipher cipher(m_settings.value(KeyOf(connection)));
    QByteArray body = delimiter + disposition + "\"Data\"\r\n\r\n" + cipher.Encipher(Fill(format, texts));
    if (!tables.isEmpty()) {
        body += delimiter + disposition + "\"Table.gz\"\r\nContent-Type: application/octet-stream\r\n\r\n"
                + Gzip::Pack(tables);
    }
    return body + delimiter + "--\r\n";
}

PlannerStandIn::Answer PlannerStandIn::Exchange(const QByteArray& request) const
{
    QSslSocket socket;
    socket.setSslConfiguration(m_tls);
    socket.connectToHostEncrypted("localhost", m_settings.value("port").toUShort());
    if (!socket.waitForEncrypted(Patience))
        return {};
    socket.write(request);
    QByteArray received;
    while (socket.waitForReadyRead(Patience))
        received += socket.readAll();
    received += socket.readAll();

    Answer answer;
    const int end = received.indexOf("\r\n\r\n");
    if (end < 0)
        return answer;
    answer.head = received.left(end + 2);
    answer.body = received.mid(end + 4);
    answer.status = answer.head.split(' ').value(1).toInt();
    answer.isWhole = answer.head.contains("Content-Length: " + QByteArray::number(answer.body.size()) + "\r\n");
    if (answer.isWhole && answer.head.contains("Content-Encoding: gzip\r\n")) {
        const std::optional<QByteArray> unpacked = Gzip::Unpack(answer.body);
        answer.isWhole = unpacked.has_value();
        answer.body = unpacked.value_or(QByteArray());
    }
    return answer;
}
