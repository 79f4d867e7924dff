#include "app/settings/CTranslationLoader.h"

#include "base/core/IsGuiThread.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QLibraryInfo>
#include <QSettings>

namespace {

const QString resourceFolder = QStringLiteral(":/Translate/");
const QString languageKey = QStringLiteral("Language");
const QString previousLocaleKey = QStringLiteral("PreviousLocale");

// Reads only the user's own settings, not the machine's, because the language is a personal choice.
class CLanguageSettings : public QSettings
{
public:
    CLanguageSettings() { setFallbacksEnabled(false); }
};

// A file in the working folder goes before the one that the program brings.
QString FindFile(const QString& name)
{
    for (const QString& folder : {QStringLiteral("./"), resourceFolder}) {
        const QString path = folder + name;
        if (!name.isEmpty() && QFileInfo(path).isFile())
            return path;
    }
    return {};
}

} // namespace

CTranslationLoader::CTranslationLoader(const QString& baseName, const QString& systemLocale)
    : m_baseName(baseName), m_systemLocale(systemLocale)
{
}

void CTranslationLoader::InitLanguage(int argc, const char* const* argv)
{
    m_commandLineLanguage.clear();
    bool isReset = false;
    for (int i = 1; i < argc; ++i) {
        const QString argument = QString::fromLocal8Bit(argv[i]);
        if (argument == QLatin1String("-ResetLanguage:"))
            isReset = true;
        for (const QLatin1String option : {QLatin1String("-Language:"), QLatin1String("-L:")}) {
            if (argument.startsWith(option))
                m_commandLineLanguage = argument.mid(option.size(), 2);
        }
    }

    CLanguageSettings settings;
    if (isReset) {
        settings.remove(languageKey);
        return;
    }
    // A language that was taken from the system's locale is chosen anew when that locale has changed.
    const QString previousLocale = settings.value(previousLocaleKey).toString();
    if (!previousLocale.isEmpty() && previousLocale != m_systemLocale) {
        settings.remove(previousLocaleKey);
        settings.remove(languageKey);
    }
    const QString path = ChooseTranslationFile();
    if (!path.isEmpty() && !LoadTranslation(path, true))
        qWarning("The translation %s can't be read", qUtf8Printable(path));
}

void CTranslationLoader::InstallTranslators()
{
    m_isInstalled = true;
    QCoreApplication::installTranslator(m_programTexts.get());
    QCoreApplication::installTranslator(m_qtTexts.get());
}

QString CTranslationLoader::ChooseTranslationFile()
{
    CLanguageSettings settings;
    const QString stored = settings.value(languageKey).toString();
    const struct
    {
        QString name;
        bool followsSystem;
    } choices[] = {
        {m_commandLineLanguage.isEmpty() ? QString() : GetFileName(m_commandLineLanguage), false},
        {QFileInfo(stored).fileName(), false},
        {stored, false},
        {GetFileName(m_systemLocale), true},
        {GetFileName(m_systemLocale.left(2)), true},
    };
    for (const auto& choice : choices) {
        const QString path = FindFile(choice.name);
        if (path.isEmpty())
            continue;
        if (choice.followsSystem)
            settings.setValue(previousLocaleKey, m_systemLocale);
        else
            settings.remove(previousLocaleKey);
        return path;
    }
    settings.remove(previousLocaleKey);
    const QStringList files = ListTranslationFiles();
    return files.isEmpty() ? QString() : files.last();
}

bool CTranslationLoader::LoadTranslation(const QString& path, bool withQtTexts)
{
    Q_ASSERT(IsGuiThread());
    if (path != m_loadedPath) {
        auto texts = std::make_unique<QTranslator>();
        if (!texts->load(path))
            return false;
        Replace(m_programTexts, std::move(texts));
        m_loadedPath = path;
        CLanguageSettings().setValue(languageKey,
            path.startsWith(resourceFolder) ? path.mid(resourceFolder.size()) : path);
    }
    if (withQtTexts)
        LoadQtTexts(path);
    return true;
}

void CTranslationLoader::LoadQtTexts(const QString& path)
{
    const QFileInfo file(path);
    const QString name = QStringLiteral("qt") + file.fileName().mid(file.fileName().indexOf('_'));
    auto texts = std::make_unique<QTranslator>();
    for (const QString& folder : {file.path(), file.path() + QStringLiteral("/translations"),
             QStringLiteral("translations"), QLibraryInfo::location(QLibraryInfo::TranslationsPath)}) {
        if (texts->load(folder + '/' + name))
            break;
    }
    Replace(m_qtTexts, std::move(texts));
}

void CTranslationLoader::Replace(std::unique_ptr<QTranslator>& current, std::unique_ptr<QTranslator> next) const
{
    // The old translator uninstalls itself when it is destroyed.
    if (m_isInstalled)
        QCoreApplication::installTranslator(next.get());
    current = std::move(next);
}

QStringList CTranslationLoader::ListTranslationFiles() const
{
    QStringList files = QDir(resourceFolder).entryList({m_baseName + QStringLiteral("*.qm")}, QDir::Files, QDir::Name);
    for (QString& file : files)
        file.prepend(resourceFolder);
    return files;
}

QString CTranslationLoader::GetLanguageName(const QString& path)
{
    QTranslator texts;
    return texts.load(path) ? texts.translate("Language", "LanguageName") : QString();
}
