#include "report/support/LanguageGuide.h"

#include <QFile>

QString ReadLanguageGuide()
{
    QFile guide(ZN_LANGUAGE_GUIDE);
    return guide.open(QIODevice::ReadOnly) ? QString::fromUtf8(guide.readAll()) : QString();
}

QString GuideExample(int number)
{
    const int part = 2 * number - 1;
    return ReadLanguageGuide().section("```", part, part);
}
