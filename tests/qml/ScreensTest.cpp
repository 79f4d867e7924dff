#include "ScreenWindow.h"
#include "Warnings.h"
#include "support/TestMain.h"

#include <QDirIterator>
#include <QQmlComponent>
#include <QtTest>

class ScreensTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    // Every screen opens, in the look and size that differ most, and changes both while open.
    void scenes_data()
    {
        QTest::addColumn<QString>("script");
        for (const Scene& scene : AllScenes())
            QTest::newRow(scene.name) << QString(scene.script);
    }
    void scenes()
    {
        QFETCH(QString, script);
        const Warnings warnings;
        {
            ScreenWindow screen;
            QVERIFY(screen.Window());
            screen.Play(script);
            screen.Run("globalProperty.style = CProperty.S_BLACK; globalProperty.scaleFactor = 1.5");
            screen.hub.SetLanguage("fr");
            screen.Window()->resize(400, 700);
            screen.Settle();
        }
        QVERIFY2(warnings.Text().isEmpty(), qPrintable(warnings.Text()));
    }

    // No file is left out.
    void files_data()
    {
        CAppData::RegisterTypes();
        m_engine.addImportPath("qrc:/QML");
        QTest::addColumn<QUrl>("file");
        QDirIterator files(":/QML", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            const QString path = files.next();
            // The browser engine has a test program of its own.
            if (!path.endsWith("/WebViewLogin.qml"))
                QTest::newRow(qPrintable(files.fileName())) << QUrl("qrc" + path);
        }
    }
    void files()
    {
        QFETCH(QUrl, file);
        const Warnings warnings;
        QQmlComponent component(&m_engine, file);
        QVERIFY2(component.isReady(), qPrintable(component.errorString()));
        QVERIFY2(warnings.Text().isEmpty(), qPrintable(warnings.Text()));
    }

private:
    QQmlEngine m_engine;
};

ZN_TEST(ScreensTest)
#include "ScreensTest.moc"
