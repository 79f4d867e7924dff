#include "planner/Warnings.h"

#include <QMutex>

#include <utility>

namespace {

QMutex mutex;
QStringList texts;
QtMessageHandler previous = nullptr;

void Collect(QtMsgType type, const QMessageLogContext& context, const QString& text)
{
    if (type != QtWarningMsg && type != QtCriticalMsg)
        return previous(type, context, text);
    // The platform without a display says what it can't do.
    if (text.startsWith("This plugin does not support") || text.startsWith("QStandardPaths: XDG_RUNTIME_DIR"))
        return;
    const QMutexLocker lock(&mutex);
    texts += text;
}

} // namespace

Warnings::Warnings() { previous = qInstallMessageHandler(Collect); }
Warnings::~Warnings() { qInstallMessageHandler(previous); }

QString Warnings::Take()
{
    const QMutexLocker lock(&mutex);
    texts.removeDuplicates();
    return std::exchange(texts, {}).join('\n');
}
