#include "app/settings/CTranslationLoader.h"
#include "planner/PrivateProfile.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QRegularExpression>
#include <QSettings>
#include <QTest>
#include <QXmlStreamReader>

class LanguageTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    // Each start of the program is described by the system's locale and a command-line switch.
    void Choice_data()
    {
        QTest::addColumn<QStringList>("starts");
        QTest::addColumn<QString>("language");
        QTest::newRow("the system's") << QStringList{"fr_BE"} << "Français";
        QTest::newRow("one that isn't there") << QStringList{"en_GB"} << "Nederlands";
        QTest::newRow("follows the system") << QStringList{"fr_BE", "en_GB"} << "Nederlands";
        QTest::newRow("a switch is remembered") << QStringList{"nl_BE -Language:fr", "nl_NL"} << "Français";
        QTest::newRow("two letters of the short one") << QStringList{"nl_BE -L:frx"} << "Français";
        QTest::newRow("reset shows the source")
            << QStringList{"nl_BE -L:fr", "nl_BE -ResetLanguage:"} << "LanguageName";
        QTest::newRow("reset forgets") << QStringList{"nl_BE -L:fr", "nl_BE -ResetLanguage:", "nl_BE"} << "Nederlands";
        QTest::newRow("not quite reset") << QStringList{"nl_BE -L:fr", "nl_BE -ResetLanguage:x"} << "Français";
    }
    void Choice()
    {
        QFETCH(QStringList, starts);
        QFETCH(QString, language);
        const PrivateProfile profile;
        QString shown;
        for (const QString& start : starts) {
            CTranslationLoader loader("Zadeve", start.section(' ', 0, 0));
            const QByteArray argument = start.section(' ', 1).toLatin1();
            const char* const argv[] = {"Zadeve", argument.constData()};
            loader.InitLanguage(2, argv);
            loader.InstallTranslators();
            shown = LanguageName();
        }
        QCOMPARE(shown, language);
    }

    void ALaterChoiceReachesQtAndOutlivesABadFile()
    {
        const PrivateProfile profile;
        CTranslationLoader loader("Zadeve");
        loader.InstallTranslators();
        QVERIFY(loader.LoadTranslation(":/Translate/Zadeve_fr.qm", true));
        QVERIFY(!loader.LoadTranslation(":/Translate/Zadeve_xx.qm", true));
        QCOMPARE(LanguageName(), QString("Français"));
        QCOMPARE(QCoreApplication::translate("QPlatformTheme", "Cancel"), QString("Annuler"));
        QCOMPARE(QSettings().value("Language").toString(), QString("Zadeve_fr.qm"));
    }

    void FrenchIsComplete()
    {
        QFile file(QDir::cleanPath(ZN_TEST_DATA "/../../../../qml/translate/Zadeve_fr.ts"));
        QVERIFY(file.open(QFile::ReadOnly));
        const auto placesOf = [](const QString& text) {
            QStringList places;
            for (auto found = QRegularExpression("%[0-9a-z]").globalMatch(text); found.hasNext();)
                places.append(found.next().captured());
            places.sort();
            return places;
        };
        QString source;
        for (QXmlStreamReader xml(&file); !xml.atEnd();) {
            if (xml.readNext() != QXmlStreamReader::StartElement)
                continue;
            if (xml.name() == "source") {
                source = xml.readElementText();
            } else if (xml.name() == "translation") {
                QVERIFY2(!xml.attributes().hasAttribute("type"), qPrintable(source));
                QVERIFY2(placesOf(xml.readElementText()) == placesOf(source), qPrintable(source));
            }
        }
        QVERIFY(!source.isEmpty());
    }

private:
    static QString LanguageName() { return QCoreApplication::translate("Language", "LanguageName"); }
};

ZN_TEST(LanguageTest)
#include "LanguageTest.moc"
