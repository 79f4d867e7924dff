#include "sample-school/service/BrowserPages.h"

#include "sample-school/service/Accounts.h"
#include "sample-school/service/Replies.h"

#include <QUrlQuery>

namespace {

QByteArray Page(const QByteArray& text)
{
    return "<!DOCTYPE html><html lang=\"nl\"><head><meta charset=\"utf-8\"><title>Demoschool</title></head>"
           "<body style=\"font-family: sans-serif; margin: 4em\"><h1>Demoschool</h1><p>"
           + text + "</p></body></html>";
}

} // namespace

std::optional<HttpReply> BrowserPages::Answer(const HttpRequest& request, const QByteArray& loginCode)
{
    const QString path = request.Url().path();
    if (path == "/kwotelOAuthDone.php")
        return Replies::Html(Page("Je bent aangemeld. Je mag dit venster sluiten."));
    if (path == "/kwotelOAuthSignedIn.php")
        return Replies::Html(Page("Je bent aangemeld."));
    if (path != "/kwotelOAuth.php")
        return std::nullopt;

    const QByteArray signedIn = "?LoginCode=" + loginCode + "&SchoolID=" + QByteArray::number(Accounts::SchoolId)
                                + "&SchoolAbbreviation=" + Accounts::SchoolAbbreviation;
    const QUrlQuery query(request.Url());
    if (query.hasQueryItem("Language"))
        return Replies::Redirect("/kwotelOAuthSignedIn.php" + signedIn);
    const ushort port = query.queryItemValue("Port").toUShort();
    if (port == 0)
        return Replies::Problem(400, "No port");
    return Replies::Redirect("http://127.0.0.1:" + QByteArray::number(port) + '/' + signedIn);
}
