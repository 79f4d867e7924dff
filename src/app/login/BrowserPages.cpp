#include "app/login/BrowserPages.h"

#include "platform/deployment/DeploymentSettings.h"

namespace {

QUrl PageOf(const QString& name)
{
    const QString host = DeploymentSettings::Read().GetValue(QStringLiteral("browser-host"));
    return host.isEmpty() ? QUrl() : QUrl(QStringLiteral("https://%1/%2").arg(host, name));
}

} // namespace

QUrl BrowserPages::SignIn()
{
    return PageOf(QStringLiteral("kwotelOAuth.php"));
}
QUrl BrowserPages::Done()
{
    return PageOf(QStringLiteral("kwotelOAuthDone.php"));
}

QUrl BrowserPages::SignInForPort(quint16 port)
{
    QUrl page = SignIn();
    if (!page.isEmpty())
        page.setQuery(QStringLiteral("Port=%1").arg(port));
    return page;
}
