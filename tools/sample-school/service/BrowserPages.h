#pragma once

#include "sample-school/transport/HttpMessages.h"

#include <optional>

// The sign-in in a browser. A real page would ask who is there; this one signs the
// sample teacher in at once and hands the login code to whoever asked for it.
namespace BrowserPages {

// Returns nothing when the address isn't one of the sign-in pages.
std::optional<HttpReply> Answer(const HttpRequest& request, const QByteArray& loginCode);

} // namespace BrowserPages
