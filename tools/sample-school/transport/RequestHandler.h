#pragma once

#include "sample-school/transport/HttpMessages.h"

#include <optional>

class RequestHandler
{
public:
    virtual ~RequestHandler() = default;

    // Asked when the headers are there; a reply refuses the request before its body.
    virtual std::optional<HttpReply> Refuse(const HttpRequest& request) = 0;

    virtual HttpReply Answer(const HttpRequest& request) = 0;
};
