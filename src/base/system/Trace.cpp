#include "base/system/Trace.h"

#include <cstdio>
#include <cstring>

std::atomic<int> TraceBreakCounter{0};

void TraceText(const char* text)
{
    std::fputs(text, stderr);
}

void TraceA(const char* format, ...)
{
    va_list values;
    va_start(values, format);
    TraceAV(format, values);
    va_end(values);
}

void TraceAV(const char* format, va_list values)
{
    char text[4096];
    if (std::vsnprintf(text, sizeof text, format, values) < 0)
        *text = 0;

    const std::size_t length = std::strlen(text);
    if ((length == 0 || text[length - 1] != '\n') && length + 1 < sizeof text)
        std::strcpy(text + length, "\n");
    TraceText(text);
}

bool TraceAssert(const char* expression)
{
    int counter = TraceBreakCounter;
    while (counter > 0 && !TraceBreakCounter.compare_exchange_weak(counter, counter - 1)) {
    }
    TraceA("ASSERT FAILURE: %s", expression);
    return counter == 0 || counter == 1;
}

void CTraceStream::Flush()
{
    if (!text.isEmpty())
        TraceText(text.toLatin1().constData());
    text.clear();
}
