#include "base/text/AnsiText.h"

#include "base/strings/SafeString.h"

int WideToAnsi(const ZnChar* text, char* buffer, int size)
{
    const QByteArray bytes = WideToAnsiCopy(text);
    CopyAnsiBounded(buffer, size, bytes.constData(), bytes.size(), true);
    return text && bytes.size() < size ? bytes.size() + 1 : 0;
}

int CopyToWide(const QString& text, ZnChar* buffer)
{
    std::copy_n(ToZnChars(text), text.size() + 1, buffer);
    return text.size();
}
