#include "base/system/Trace.h"

#include <cstdarg>
#include <cstdio>
#include <cstring>

void TraceText(const char* text)
{
    std::fputs(text, stderr);
}

void TraceA(const char* format, ...)
{
    char text[4096];
    va_list values;
    va_start(values, format);
    if (std::vsnprintf(text, sizeof text, format, values) < 0)
        *text = 0;
    va_end(values);

    const std::size_t length = std::strlen(text);
    if ((length == 0 || text[length - 1] != '\n') && length + 1 < sizeof text)
        std::strcpy(text + length, "\n");
    TraceText(text);
}

void TraceAssert(const char* expression)
{
    TraceA("ASSERT FAILURE: %s", expression);
}

void CTraceStream::Flush()
{
    if (!text.isEmpty())
        TraceText(text.toLatin1().constData());
    text.clear();
}
