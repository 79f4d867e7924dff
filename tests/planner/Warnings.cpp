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
    // These warnings are harmless: the offscreen platform says what it can't do, not every student has a photo, and a
    // tool tip may come up so late that its button has gone.
    for (const char* harmless : {"This plugin does not support", "XDG_RUNTIME_DIR",
             "from provider: image://studentphoto/", "cannot find any window to open popup in"}) {
        if (text.contains(harmless))
            return;
    }
    const QMutexLocker lock(&mutex);
    texts += text;
}

} // namespace

Warnings::Warnings()
{
    previous = qInstallMessageHandler(Collect);
}
Warnings::~Warnings()
{
    qInstallMessageHandler(previous);
}

QString Warnings::Take()
{
    const QMutexLocker lock(&mutex);
    texts.removeDuplicates();
    return std::exchange(texts, {}).join('\n');
}
