#pragma once

#include <QLocale>
#include <QStringList>
#include <QTranslator>

#include <memory>

// Chooses the language of the screens and loads its texts, the program's own and Qt's.
// The choice is remembered in the user's settings. GUI thread; other threads may translate
// meanwhile.
class CTranslationLoader
{
public:
    // The base name begins the names of the files, as "Zadeve" does in "Zadeve_fr.qm".
    explicit CTranslationLoader(const QString& baseName, const QString& systemLocale = QLocale::system().name());

    // Chooses and loads the language: by the switch -Language:xx or -L:xx, else the last choice, else the system's
    // language. The switch -ResetLanguage: only forgets the last choice.
    void InitLanguage(int argc, const char* const* argv);
    // From now on the program's texts are translated, also by what is loaded later.
    void InstallTranslators();

    // Returns the path of the translation to use; empty when there is none at all.
    QString ChooseTranslationFile();
    // False, and the texts stay as they are, when the file can't be read.
    [[nodiscard]] bool LoadTranslation(const QString& path, bool withQtTexts);
    // Returns the locale of the loaded translation.
    QLocale GetLocale() const { return QLocale(m_programTexts->language()); }
    // Returns the paths of the translations that are built into the program.
    QStringList ListTranslationFiles() const;

    // How a translation calls its own language; empty when it has no name.
    static QString GetLanguageName(const QString& path);

private:
    QString GetFileName(const QString& language) const { return m_baseName + '_' + language + QStringLiteral(".qm"); }
    void LoadQtTexts(const QString& path);
    void Replace(std::unique_ptr<QTranslator>& current, std::unique_ptr<QTranslator> next) const;

    const QString m_baseName;
    const QString m_systemLocale;
    QString m_commandLineLanguage;
    QString m_loadedPath;
    bool m_isInstalled = false;
    std::unique_ptr<QTranslator> m_programTexts = std::make_unique<QTranslator>();
    std::unique_ptr<QTranslator> m_qtTexts = std::make_unique<QTranslator>();
};
