#include "platform/deployment/AdministratorNotice.h"

#include <QHash>
#include <QMutex>

namespace {

// Returns false when this was already the last notice about the subject.
bool IsNews(const QString& subject, const QString& text)
{
    static QMutex mutex;
    static QHash<QString, QString> told;
    const QMutexLocker locker(&mutex);
    if (told.value(subject) == text)
        return false;
    told.insert(subject, text);
    return true;
}

} // namespace

void AdministratorNotice::Tell(Kind kind, const QString& subject, const QString& text)
{
    if (!IsNews(subject, text))
        return;
    if (kind == Kind::Fault)
        qWarning("%s", qPrintable(text));
    else
        qInfo("%s", qPrintable(text));
}

void AdministratorNotice::Settle(const QString& subject)
{
    IsNews(subject, QString());
}
