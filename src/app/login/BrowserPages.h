#pragma once

#include <QUrl>

// The web service's own pages for a sign-in in a browser. Empty where the deployment
// settings name no host for them.
namespace BrowserPages {

QUrl SignIn();
// For a browser that comes back to a port of this machine.
QUrl SignInForPort(quint16 port);
// Where the browser ends.
QUrl Done();

} // namespace BrowserPages
