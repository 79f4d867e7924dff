#pragma once

#include "sample-school/transport/HttpMessages.h"

// Replies of the kinds that a planner tells apart by their headers.
namespace Replies {

HttpReply Text(const QByteArray& text);
HttpReply Html(const QByteArray& html);
HttpReply Xml(const QByteArray& document);
HttpReply Image(const QByteArray& png);

// The name goes into the header as it is.
HttpReply File(const QByteArray& name, const QByteArray& bytes);

HttpReply Problem(int status, const QByteArray& reason);
HttpReply Redirect(const QByteArray& address);

} // namespace Replies
