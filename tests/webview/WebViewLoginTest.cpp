#include "app/program/CProgram.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QtTest>

// The browser engine wants to share what the application object creates.
static const bool shared = (QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts), true);

class WebViewLoginTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void signsInWithThePageThatCarriesTheCode()
    {
        Q_UNUSED(shared)
        RunningPlanner planner;
        qputenv("QTWEBENGINE_CHROMIUM_FLAGS", "--ignore-certificate-errors-spki-list=" + planner.school.ReadStateFile("public-key.hash"));
        QVERIFY(planner.OpenWindow());
        QTimer::singleShot(0, this, [&] {
            planner.Run("messages.content.loginExternally()");
            m_trusted = Trusted(planner);
        });
        planner.Program().SignInAndLoad();
        QVERIFY(planner.WaitUntilIdle());
        QVERIFY(planner.Shows("Katrien Maes"));
        QVERIFY(planner.school.ReadStateFile("requests.log").contains("/kwotelOAuth.php?Language=Nederlands"));
        QCOMPARE(m_trusted, QStringList({"https://HOST/a?LoginCode=1", "http://127.0.0.1:8/?LoginCode=1"}));

        // The engine has its own complaints about a machine without a display.
        const QString warnings = planner.warnings.Take();
        QVERIFY2(!warnings.contains("qrc:"), qPrintable(warnings));
    }

private:
    // The pages that may say who signs in.
    static QStringList Trusted(RunningPlanner& planner)
    {
        const QString host = planner.Run("messages.content.login.signInPage").toUrl().authority();
        QStringList trusted;
        for (const char* page : {"https://HOST/a?LoginCode=1", "https://example.org/?LoginCode=1", "https://HOST@example.org/?LoginCode=1",
                 "http://127.0.0.1:8/?LoginCode=1", "http://127.0.0.1.example.org/?LoginCode=1", "file:///a?LoginCode=1"}) {
            if (planner.Run(QString("messages.content.webLogin.isTrusted('%1')").arg(page).replace("HOST", host)).toBool())
                trusted.append(page);
        }
        return trusted;
    }

    QStringList m_trusted;
};

ZN_TEST(WebViewLoginTest)
#include "WebViewLoginTest.moc"
