#pragma once

#include <QUrl>

// The web service's own pages for a sign-in in a browser. Empty where the deployment
// settings name no host for them.
namespace BrowserPages {

QUrl SignIn();
// The sign-in page for a browser that is to come back to the given port of this machine.
QUrl SignInForPort(quint16 port);
// The page that the browser shows when the sign-in is over.
QUrl Done();

} // namespace BrowserPages
