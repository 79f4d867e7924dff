#pragma once

#include "sample-school/transport/HttpMessages.h"

#include <optional>

class RequestHandler
{
public:
    virtual ~RequestHandler() = default;

    // Called as soon as the headers have arrived. Returning a reply refuses the request before its body is read.
    virtual std::optional<HttpReply> Refuse(const HttpRequest& request) = 0;

    virtual HttpReply Answer(const HttpRequest& request) = 0;
};
