#pragma once

#include "base/strings/QCString.h"

#include <atomic>
#include <cstdarg>

// Lines for developers, on the standard error stream, as Latin-1. Any thread.

// Writes the text as it is.
void TraceText(const char* text);

// The C library's printf. At most 4095 characters; a line end follows where there is none.
void TraceA(const char* format, ...) __attribute__((format(printf, 1, 2)));
void TraceAV(const char* format, va_list values) __attribute__((format(printf, 1, 0)));

// printf rules of Formatter.h; no line end is added.
template<class... Values> void TraceW(const ZnChar* format, const Values&... values)
{
    TraceText(QCString().Format(format, values...).toLatin1().constData());
}

// Decides which failed assertions are due to break: at 0 every one, at n those from the n-th on,
// below 0 none. A developer sets it, also from a debugger.
extern std::atomic<int> TraceBreakCounter;

// Tells that an assertion failed, and goes on. Returns whether a break is due, which is the
// condition for a debugger's breakpoint; without a debugger nothing stops.
bool TraceAssert(const char* expression);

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
