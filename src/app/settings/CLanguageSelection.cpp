#include "app/settings/CLanguageSelection.h"

#include "app/settings/CTranslationLoader.h"

#include <QCoreApplication>

CLanguageSelection::CLanguageSelection(QObject* parent) : QObject(parent)
{
    const QStringList files = CTranslationLoader(QStringLiteral("Zadeve")).ListTranslationFiles();
    for (const QString& file : files) {
        const QString name = CTranslationLoader::GetLanguageName(file);
        if (!name.isEmpty())
            m_entries.append({name, file});
    }
}

bool CLanguageSelection::IsCurrent(int index) const
{
    if (m_current >= 0)
        return index == m_current;
    return m_entries.at(index).name == QCoreApplication::translate("Language", "LanguageName");
}

void CLanguageSelection::Select(int index)
{
    m_current = index;
    Q_EMIT Selected(m_entries.at(index).translationFile);
}
