#pragma once

#include "internet/CHttp.h"
#include "internet/text/CAnsiViewText.h"
#include "internet/transport/RequestFlags.h"

// The settings that the caller of a CHttp has chosen.
struct HttpSettings
{
    CAnsiViewText url;
    CAnsiViewText server;
    unsigned port = 80;
    QString username;
    QString password;
    CAnsiViewText verb = QStringLiteral("GET");
    CAnsiViewText acceptTypes;
    QString headers;
    unsigned flags = RequestFlags::Reload | RequestFlags::NoCacheWrite;
    int connectTimeout = 0;
    int silenceTimeout = 0;

    CHttp::EncodingType encodingType = CHttp::EncodingNone;
    CHttp::SendMode sendMode = CHttp::SendPlain;
    CHttp::SendMode receiveMode = CHttp::ReceivePlain;
    CAnsiViewText sendFilename;
    CAnsiViewText extractBaseName;

    CProgressInfo* progress = nullptr; // not owned
};
