#include "report/support/LanguageGuide.h"

#include <QFile>

QString GuideExample(int number)
{
    QFile guide(ZN_LANGUAGE_GUIDE);
    const int part = 2 * number - 1;
    return guide.open(QIODevice::ReadOnly) ? QString::fromUtf8(guide.readAll()).section("```", part, part) : QString();
}
