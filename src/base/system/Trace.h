#pragma once

#include "base/strings/QCString.h"

// Lines for developers, on the standard error stream, as Latin-1. Any thread.

// Writes the text as it is.
void TraceText(const char* text);

// The C library's printf. At most 4095 characters; a line end follows where there is none.
void TraceA(const char* format, ...) __attribute__((format(printf, 1, 2)));

// printf rules of Formatter.h; no line end is added.
template<class... Values> void TraceW(const ZnChar* format, const Values&... values)
{
    TraceText(QCString().Format(format, values...).toLatin1().constData());
}

// Tells that an assertion failed, and goes on. A debugger can stop here.
void TraceAssert(const char* expression);

// Collects a text and writes it at the end.
class CTraceStream
{
public:
    CTraceStream(const char* category, int level) : category(category), level(level) {}
    ~CTraceStream() { Flush(); }
    CTraceStream(const CTraceStream&) = delete;
    CTraceStream& operator=(const CTraceStream&) = delete;

    void Flush();

    const QByteArray category;
    const int level;
    QString text;
};
