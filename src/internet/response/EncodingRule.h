#pragma once

#include "internet/CHttp.h"

// What an encoding type asks of the server and does with the reply.
struct EncodingRule
{
    enum class Unpacking { None, Gunzip, DecipherAndGunzip };

    CHttp::EncodingType type;
    const char* requestHeaders;
    bool hasMarker;
    // When set, the suffix and the unpacking apply only to replies that the server calls gzip.
    bool onlyIfEncoded;
    const char* suffix;
    Unpacking unpacking;
};

// An unknown type gets the rule of EncodingNone.
const EncodingRule& GetEncodingRule(CHttp::EncodingType type);
