#pragma once

#include "base/strings/QCString.h"

#include <atomic>
#include <cstdarg>

// Debug output for developers, written to standard error as Latin-1. Any thread may call these functions.

// Writes the text as it is.
void TraceText(const char* text);

// These format with the C library's printf, clip at 4095 characters, and add a line end when it is missing.
void TraceA(const char* format, ...) __attribute__((format(printf, 1, 2)));
void TraceAV(const char* format, va_list values) __attribute__((format(printf, 1, 0)));

// Formats with the rules of Formatter.h and adds no line end.
template<class... Values> void TraceW(const ZnChar* format, const Values&... values)
{
    TraceText(QCString().Format(format, values...).toLatin1().constData());
}

// Decides for which failed assertions TraceAssert returns true: 0 means all, n means those from the n-th on, and a
// negative value means none. A developer can set it from a debugger.
extern std::atomic<int> TraceBreakCounter;

// Reports a failed assertion and continues. The result follows TraceBreakCounter and is meant as the condition of a
// debugger's breakpoint.
bool TraceAssert(const char* expression);

// Collects debug output in text and writes it on Flush or destruction.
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
