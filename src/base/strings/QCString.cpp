#include "base/strings/QCString.h"

#include <QRegularExpression>

#include <set>
#include <vector>

QCString& QCString::FormatV(const ZnChar* format, const CFormatArgument* values, int count)
{
    return *this = FormatWideV(format, values, count);
}

QCString& QCString::FormatArgs(const QString& pattern, std::initializer_list<QString> texts)
{
    static const QRegularExpression marker(QStringLiteral("%([0-9]{1,2})"));

    std::set<int> numbers;
    for (auto found = marker.globalMatch(pattern); found.hasNext();)
        numbers.insert(found.next().capturedRef(1).toInt());
    const std::vector<int> order(numbers.begin(), numbers.end());

    QString result;
    int copied = 0;
    for (auto found = marker.globalMatch(pattern); found.hasNext();) {
        const QRegularExpressionMatch match = found.next();
        const auto place = std::lower_bound(order.begin(), order.end(), match.capturedRef(1).toInt()) - order.begin();
        if (place >= static_cast<std::ptrdiff_t>(texts.size()))
            continue;
        result += pattern.midRef(copied, match.capturedStart() - copied);
        result += texts.begin()[place];
        copied = match.capturedEnd();
    }
    result += pattern.midRef(copied);
    return *this = result;
}

void RegisterQCString()
{
    qRegisterMetaType<QCString>("CString");
    if (!QMetaType::hasRegisteredConverterFunction<QCString, QString>()) {
        QMetaType::registerConverter<QCString, QString>([](const QCString& text) { return QString(text); });
        QMetaType::registerConverter<QString, QCString>([](const QString& text) { return QCString(text); });
    }
}
