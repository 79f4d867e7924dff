#pragma once

#include "internet/CHttp.h"

// What an encoding type asks of the server and does with the reply.
struct EncodingRule
{
    enum class Unpacking { None, Gunzip, DecipherAndGunzip };

    CHttp::EncodingType type;
    const char* requestHeaders;
    bool hasMarker;
    // Suffix and unpacking hold only for replies that the server calls gzip.
    bool onlyIfEncoded;
    const char* suffix;
    Unpacking unpacking;
};

// Unknown types are plain.
const EncodingRule& GetEncodingRule(CHttp::EncodingType type);
