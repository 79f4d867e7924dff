#include "widgets/desktop/RestoreLocale.h"

#include <QStringList>

#include <clocale>
#include <optional>

namespace {

std::optional<int> FindCategory(const QString& name)
{
    static constexpr struct
    {
        const char* name;
        int category;
    } Categories[] = {
        {"LC_ALL", LC_ALL},
        {"LC_COLLATE", LC_COLLATE},
        {"LC_CTYPE", LC_CTYPE},
        {"LC_MONETARY", LC_MONETARY},
        {"LC_TIME", LC_TIME},
    };
    if (name.isEmpty())
        return LC_ALL;
    for (const auto& entry : Categories) {
        if (name.compare(QLatin1String(entry.name), Qt::CaseInsensitive) == 0)
            return entry.category;
    }
    return {};
}

} // namespace

void RestoreLocale(const QString& saved)
{
    for (const QString& pair : saved.split(';')) {
        const int equals = pair.indexOf('=');
        if (const auto category = FindCategory(pair.left(equals < 0 ? 0 : equals).trimmed()))
            std::setlocale(*category, pair.mid(equals + 1).trimmed().toUtf8().constData());
    }
    std::setlocale(LC_NUMERIC, "C");
}
