#include "model/config/CUserConfiguration.h"

namespace Zadeve {

QStringList CUserConfiguration::SplitFields(const QString& text, int minimum, int version)
{
    const QStringList fields = text.split(';');
    const bool isReadable = fields.size() >= minimum && fields.first().toInt() <= version;
    return isReadable ? fields : QStringList();
}

} // namespace Zadeve
