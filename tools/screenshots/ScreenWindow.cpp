#include "ScreenWindow.h"

#include <QQmlComponent>
#include <QQmlContext>
#include <QQmlExpression>
#include <QQuickImageProvider>
#include <QSignalSpy>
#include <QTest>

namespace {

class PlainPhotos : public QQuickImageProvider
{
public:
    PlainPhotos() : QQuickImageProvider(Image) {}
    QImage requestImage(const QString&, QSize*, const QSize&) override
    {
        QImage photo(64, 80, QImage::Format_RGB32);
        photo.fill(QColor("#8aa0b5"));
        return photo;
    }
};

} // namespace

ScreenWindow::ScreenWindow(const QSize& size, CProperty::Style style, const QString& language)
{
    static const bool registered = (CAppData::RegisterTypes(), true);
    Q_UNUSED(registered)
    hub.properties.style = style;
    hub.SetLanguage(language);
    mainWindow.Translate();

    m_engine.addImportPath("qrc:/QML");
    m_engine.addImageProvider("StudentPhoto", new PlainPhotos);
    m_engine.rootContext()->setContextProperty("appData", &hub);
    QQmlComponent component(&m_engine, QUrl("qrc:/QML/MainWindow.qml"));
    m_window.reset(qobject_cast<QQuickWindow*>(component.create()));
    if (!m_window) {
        qWarning("%s", qPrintable(component.errorString()));
        return;
    }
    m_window->resize(size);
    m_window->setProperty("mainWindowData", QVariant::fromValue(&mainWindow));
    m_window->show();
    m_window->requestActivate();
    // Without being active it has no item that gets the keys.
    if (!QTest::qWaitForWindowExposed(m_window.get(), 30000) || !QTest::qWaitForWindowActive(m_window.get(), 30000))
        qWarning("The window doesn't come up");
}

QVariant ScreenWindow::Run(const QString& script)
{
    QQmlExpression expression(QQmlEngine::contextForObject(m_window.get()), m_window.get(), script);
    const QVariant result = expression.evaluate();
    if (expression.hasError())
        qWarning("%s", qPrintable(expression.error().toString()));
    return result;
}

void ScreenWindow::Play(const QString& script)
{
    for (const QString& line : script.split('\n')) {
        Run(line);
        Settle();
    }
}

void ScreenWindow::Settle()
{
    for (int frame = 0; frame < 2; ++frame) {
        QTest::qWait(5);
        QSignalSpy painted(m_window.get(), &QQuickWindow::frameSwapped);
        m_window->update();
        painted.wait(10000);
    }
}
