#include "base/strings/SafeString.h"

#include <QByteArray>

int CopyAnsiToWideBounded(ZnChar* dst, int dstSize, const char* src, int maxCount, bool terminate)
{
    const QString wide = QString::fromLatin1(src, BoundedStringLengthA(src, maxCount));
    return CopyWideBounded(dst, dstSize, ToZnChars(wide), maxCount, terminate);
}

int CopyWideToAnsiBounded(char* dst, int dstSize, const ZnChar* src, int maxCount, bool terminate)
{
    const QByteArray narrow = ToQString(src, BoundedStringLength(src, maxCount)).toLatin1();
    return CopyAnsiBounded(dst, dstSize, narrow.constData(), maxCount, terminate);
}
