#include "sample-school/service/Service.h"

#include "sample-school/protocol/Cipher.h"
#include "sample-school/protocol/Gzip.h"
#include "sample-school/protocol/Multipart.h"
#include "sample-school/school/SchoolCalendar.h"
#include "sample-school/service/BrowserPages.h"
#include "sample-school/service/DeploymentFile.h"
#include "sample-school/service/Portrait.h"
#include "sample-school/service/Replies.h"

#include <QFileInfo>
#include <QVersionNumber>

#include <stdexcept>

namespace {

struct RequiredHeader
{
    const char* name;
    const char* value;
};

constexpr RequiredHeader RequiredHeaders[] = {
    {"user-agent", "ZentaInternet"},
    {"content-type", "multipart/form-data; boundary=--MULTI-PARTS-FORM-DATA-BOUNDARY"},
};

// Returns why the request can't be from a planner, or an empty text when it can.
QByteArray FaultOf(const HttpRequest& http)
{
    if (http.method != "POST" || http.version != "HTTP/1.0")
        return "Expected: POST with HTTP/1.0";
    for (const RequiredHeader& header : RequiredHeaders) {
        if (http.headers.value(header.name) != header.value)
            return QByteArray("Expected: ") + header.name + ": " + header.value;
    }
    return {};
}

QByteArray Now()
{
    return QDateTime::currentDateTime().toString("yyyy-MM-dd hh:mm:ss.zzz").toLatin1();
}

QByteArray Element(const char* name, int number)
{
    return QByteArray("<") + name + '>' + QByteArray::number(number) + "</" + name + ">\n";
}

} // namespace

const Service::Connection Service::Connections[] = {
    {"sign-in", "sign-in", &Service::AnswerSignIn, true, false},
    {"kwotel", "downloads", &Service::AnswerTable, true, true},
    {"schedule", "downloads", &Service::AnswerTable, true, true},
    {"zadeve", "downloads", &Service::AnswerTable, true, true},
    {"setup", "downloads", &Service::AnswerInstaller, false, true},
    {"photo", "downloads", &Service::AnswerPhoto, true, true},
    {"upload", "upload", &Service::AnswerUpload, true, false},
    {"external", "external", &Service::AnswerExternal, true, false},
};

Service::Service(const QString& dataFolder, const QString& stateFolder)
    : m_secrets(stateFolder), m_school(dataFolder), m_accounts(m_school, m_secrets.Value("login-code")),
      m_uploads(stateFolder), m_tables(m_school, m_uploads), m_external(m_school, m_uploads),
      m_log(stateFolder + "/requests.log")
{
    if (!m_log.open(QFile::Append | QFile::Unbuffered))
        throw std::runtime_error(("Can't write " + m_log.fileName()).toStdString());
}

void Service::OfferInstaller(const QString& path, const QString& version)
{
    m_installer = path;
    m_installerVersion = version;
}

const Service::Connection* Service::FindConnection(const HttpRequest& request)
{
    const QString path = request.Url().path();
    for (const Connection& connection : Connections) {
        if (path == '/' + QString(connection.name))
            return &connection;
    }
    return nullptr;
}

// Only the upload needs an HTTP password, so that tests cover a connection with one and connections without.
std::optional<HttpReply> Service::Refuse(const HttpRequest& request)
{
    const Connection* const connection = FindConnection(request);
    if (!connection)
        return std::nullopt;

    const QByteArray login = DeploymentFile::HttpUser + (':' + m_secrets.Value("http-password"));
    const bool lacksPassword = connection->name == QByteArray("upload")
                               && request.headers.value("authorization") != "Basic " + login.toBase64();
    HttpReply reply;
    if (m_faults.Strike("reset-early", connection->name))
        reply = {0, {}, {}, HttpReply::Delivery::ResetAtOnce};
    else if (m_faults.Strike("401", connection->name) || lacksPassword)
        reply = Replies::Problem(401, "Who are you?");
    else
        return std::nullopt;
    Log(connection->name, request, reply.status, {});
    return reply;
}

HttpReply Service::Answer(const HttpRequest& http)
{
    const Connection* const connection = FindConnection(http);
    if (!connection) {
        const std::optional<HttpReply> page = BrowserPages::Answer(http, m_secrets.Value("login-code"));
        const HttpReply reply = page ? *page : Replies::Problem(404, "No such page");
        Log("browser", http, reply.status, {});
        return reply;
    }
    Request request{http, {}, {}, nullptr};
    HttpReply reply;
    try {
        reply = AnswerAt(*connection, http, request);
    } catch (const std::exception& problem) {
        reply = Replies::Problem(500, problem.what());
    }
    Pack(*connection, request, reply);
    Spoil(*connection, request, reply);
    Log(connection->name, http, reply.status, request.text.WithoutPassword());
    return reply;
}

HttpReply Service::AnswerAt(const Connection& connection, const HttpRequest& http, Request& request)
{
    const QByteArray fault = FaultOf(http);
    if (!fault.isEmpty())
        return Replies::Problem(400, fault);
    const std::optional<Multipart::Parts> parts = Multipart::Read(http.body);
    if (!parts)
        return Replies::Problem(400, "The body isn't made of parts as it should be");
    const std::optional<QByteArray> text = Cipher(m_secrets.Value(connection.key)).Decipher(parts->value("Data"));
    if (!text)
        return Replies::Problem(400, "The text can't be deciphered");
    request.text = RequestText(*text);
    request.tableFile = parts->value("Table.gz");

    const int table = request.text.Number("Table");
    for (const int status : {404, 500}) {
        if (m_faults.Strike(QByteArray::number(status), connection.name, table))
            return Replies::Problem(status, "As asked for");
    }
    if (table != 0 && TableReplies::ConnectionOf(table) != connection.name)
        return Replies::Problem(400, "This table isn't asked for here");
    if (connection.needsLogin) {
        const Accounts::SignIn signIn = m_accounts.Check(request.text);
        if (!signIn.account)
            return Replies::Xml(TableXml::Refusal(signIn.refusal));
        request.account = signIn.account;
    }
    if (m_faults.Strike("sign-out", connection.name, table))
        return Replies::Xml(TableXml::Refusal("21fUZ"));
    return (this->*connection.answer)(request);
}

HttpReply Service::AnswerSignIn(const Request& request)
{
    const Person& person = request.account->person;
    QByteArray content;
    if (person.IsTeacher()) {
        content =
            Element("Teacher", person.id) + Element("KwotelTeacher", SchoolTables::KwotelTeacherId(person.id - 1));
    } else {
        content = Element(person.IsStudent() ? "Student" : "User", person.id);
    }
    return Replies::Xml(TableXml::Reply(content + Element("SchoolID", Accounts::SchoolId)));
}

HttpReply Service::AnswerTable(const Request& request)
{
    return m_tables.Answer(*request.account, request.text, request.http.Url());
}

HttpReply Service::AnswerInstaller(const Request& request)
{
    const QVersionNumber offered = QVersionNumber::fromString(m_installerVersion);
    QFile file(m_installer);
    const bool isNewer = offered > QVersionNumber::fromString(request.text.Value("Current"))
                         && offered > QVersionNumber::fromString(request.text.Value("Waiting"));
    if (m_installer.isEmpty() || !isNewer || !file.open(QFile::ReadOnly))
        return Replies::Html(TableXml::Reply({}));
    HttpReply reply = Replies::File(QFileInfo(m_installer).fileName().toUtf8(), file.readAll());
    reply.AddHeader("Zadeve-Version", m_installerVersion.toLatin1());
    return reply;
}

// One student in ten has no photo.
HttpReply Service::AnswerPhoto(const Request& request)
{
    const int student = request.text.Number("StudentID");
    const bool hasPhoto = m_school.Students().IsStudent(student) && student % 10 != 0;
    if (!hasPhoto || !request.account->MaySee(student))
        return Replies::Html(TableXml::Reply({}));
    return Replies::Image(DrawPortrait(student));
}

HttpReply Service::AnswerUpload(const Request& request)
{
    if (m_faults.Strike("refuse", "upload"))
        return Replies::Text("Refused, as asked for");
    const QString now = SchoolCalendar::Stamp(QDateTime::currentDateTime());
    const std::optional<QByteArray> xml = Gzip::Unpack(request.tableFile);
    const std::optional<TableXml::Upload> upload = xml ? TableXml::ReadUpload(*xml, now) : std::nullopt;
    if (!upload)
        return Replies::Text("The table file can't be read");
    return Replies::Text(m_uploads.Take(*upload) ? "<Succeeded>" : "The rows can't be kept");
}

HttpReply Service::AnswerExternal(const Request& request)
{
    const Person& person = request.account->person;
    const int teacher = SchoolTables::KwotelTeacherId(person.id - 1);
    if (!person.IsTeacher() || request.text.Number("Teacher") != teacher)
        return Replies::Xml(TableXml::Refusal("NoAccess"));
    return Replies::Xml(request.text.Has("CheckFinished") ? m_external.Check(person.id) : m_external.Start(person.id));
}

void Service::Pack(const Connection& connection, const Request& request, HttpReply& reply)
{
    if (!connection.mayPack || reply.status != 200 || !request.http.headers.value("accept-encoding").contains("gzip"))
        return;
    reply.body = Gzip::Pack(reply.body);
    reply.AddHeader("Content-Encoding", "gzip");
    if (m_faults.Strike("gzip", connection.name, request.text.Number("Table")))
        reply.body = Gzip::SpoilChecksum(reply.body);
}

void Service::Spoil(const Connection& connection, const Request& request, HttpReply& reply)
{
    const int table = request.text.Number("Table");
    for (auto& header : reply.headers) {
        if (header.first == "Content-Disposition" && m_faults.Strike("file-name", connection.name, table))
            header.second.replace("filename=", "filename=../");
    }
    if (m_faults.Strike("cut", connection.name, table))
        reply.delivery = HttpReply::Delivery::CutOff;
    else if (m_faults.Strike("reset", connection.name, table))
        reply.delivery = HttpReply::Delivery::Reset;
    else if (m_faults.Strike("silence", connection.name, table))
        reply.delivery = HttpReply::Delivery::Never;
}

void Service::Log(const QByteArray& connection, const HttpRequest& http, int status, const QByteArray& text)
{
    const QByteArray struck = m_faults.TakeStruck();
    QByteArray outcome = QByteArray::number(status);
    if (!struck.isEmpty())
        outcome += ' ' + struck;
    m_log.write(Now() + '\t' + connection + '\t' + outcome + '\t' + http.target + '\t' + text + '\n');
}
