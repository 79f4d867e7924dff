#include "platform/text/SystemMessage.h"

#include <cstring>

QString SystemMessage(unsigned code)
{
    return QString::fromLocal8Bit(strerrordesc_np(static_cast<int>(code)));
}
