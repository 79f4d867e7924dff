#include "sample-school/service/Faults.h"

#include <QRegularExpression>

#include <limits>

QStringList Faults::Kinds()
{
    return {"401", "404", "500", "cut", "reset", "reset-early", "silence", "gzip", "file-name", "sign-out", "refuse"};
}

bool Faults::Add(const QString& text)
{
    if (text == "none") {
        m_faults.clear();
        return true;
    }
    static const QRegularExpression pattern(R"(^([\w-]+)(?:@([\w-]+))?(?::(?:(\d+)|(\d*\.\d+)))?$)");
    const QRegularExpressionMatch match = pattern.match(text);
    if (!match.hasMatch() || !Kinds().contains(match.captured(1)))
        return false;
    const bool hasCount = !match.captured(3).isEmpty();
    const bool hasChance = !match.captured(4).isEmpty();
    m_faults.append(
        {match.captured(1), match.captured(2), hasCount ? match.captured(3).toInt() : std::numeric_limits<int>::max(),
            hasChance ? match.captured(4).toDouble() : 1.0});
    return true;
}

bool Faults::Strike(const char* kind, const QString& connection, int table)
{
    for (Fault& fault : m_faults) {
        const bool fits = fault.request.isEmpty() || fault.request == connection
                          || (table > 0 && fault.request == QString::number(table));
        if (fault.kind == kind && fits && DoesStrike(fault)) {
            m_struck += QByteArray(m_struck.isEmpty() ? "" : "+") + kind;
            return true;
        }
    }
    return false;
}

bool Faults::DoesStrike(Fault& fault)
{
    if (fault.timesLeft == 0 || std::uniform_real_distribution<>()(m_random) >= fault.chance)
        return false;
    --fault.timesLeft;
    return true;
}

QByteArray Faults::TakeStruck()
{
    return std::exchange(m_struck, {});
}
