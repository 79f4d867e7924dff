#pragma once

#include "base/strings/QCString.h"

// A program that a catalogue names.
struct CPrintCommand
{
    QCString program;
    QCString arguments;
    QCString directory;
};

// What a catalogue entry says about its output; loading copies it into the report's root. All of it is untrusted input,
// and many members are only stored: nothing is mailed or uploaded, and beforePrint is never run.
struct CPrintOutputSettings
{
    enum class SendMethod { None = 0, Email = 1, Ftp = 2, Post = 3, Get = 4, PostOneLine = 5, PostFile = 6 };
    enum class Encoding { Ansi = 0, Utf8 = 1 };

    QCString filename;
    QCString printPathname;
    bool askFilename = true;
    bool autoChooseFilename = false;
    Encoding writeEncoding = Encoding::Ansi;

    SendMethod sendMethod = SendMethod::None;
    QCString mailWith;
    QCString sender;
    QCString destination;
    QCString cc;
    QCString bcc;
    QCString subject;
    QCString password;
    QCString httpHeaders;
    QCString resultPath;
    QCString resultHeader;
    QCString resultFooter;

    CPrintCommand beforePrint;
    CPrintCommand afterPrint;
};
