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
    // Files are named after it: "Zadeve" and "_fr.qm".
    explicit CTranslationLoader(const QString& baseName, const QString& systemLocale = QLocale::system().name());

    // By the switches -Language:xx, -L:xx and -ResetLanguage:, the last choice, and the
    // system's language.
    void InitLanguage(int argc, const char* const* argv);
    // From now on the program's texts are translated, also by what is loaded later.
    void InstallTranslators();

    // Empty when there is none at all.
    QString ChooseTranslationFile();
    // False, and the texts stay as they are, when the file can't be read.
    [[nodiscard]] bool LoadTranslation(const QString& path, bool withQtTexts);
    // Of the texts that are loaded.
    QLocale GetLocale() const { return QLocale(m_programTexts->language()); }
    // The languages that the program brings.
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
