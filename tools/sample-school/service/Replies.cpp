#include "sample-school/service/Replies.h"

namespace {

HttpReply Typed(const QByteArray& type, const QByteArray& body)
{
    HttpReply reply;
    reply.AddHeader("Content-Type", type);
    reply.body = body;
    return reply;
}

} // namespace

HttpReply Replies::Text(const QByteArray& text)
{
    return Typed("text/plain; charset=utf-8", text);
}

HttpReply Replies::Html(const QByteArray& html)
{
    return Typed("text/html; charset=utf-8", html);
}

HttpReply Replies::Xml(const QByteArray& document)
{
    return Typed("text/xml; charset=utf-8", document);
}

HttpReply Replies::Image(const QByteArray& png)
{
    return Typed("image/png", png);
}

HttpReply Replies::File(const QByteArray& name, const QByteArray& bytes)
{
    HttpReply reply = Typed("application/octet-stream", bytes);
    reply.AddHeader("Content-Disposition", "attachment; filename=" + name);
    return reply;
}

HttpReply Replies::Problem(int status, const QByteArray& reason)
{
    HttpReply reply = Text(reason + '\n');
    reply.status = status;
    if (status == 401)
        reply.AddHeader("WWW-Authenticate", "Basic realm=\"Sample school\"");
    return reply;
}

HttpReply Replies::Redirect(const QByteArray& address)
{
    HttpReply reply = Html({});
    reply.status = 302;
    reply.AddHeader("Location", address);
    return reply;
}
