// Renders the screens into PNG files, without a display:
//   screenshots [--size 1366x768] [--look white|black|mirel] [--language nl|fr]
//               [--out folder] [scene…]
// Without scenes it renders all of them. It fails when QML warned about anything.

#include "Scenes.h"
#include "standins/Hub.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQmlEngine>
#include <QQmlExpression>
#include <QQuickImageProvider>
#include <QQuickWindow>
#include <QScreen>
#include <QTest>

#include <clocale>
#include <cstdio>

namespace {

int warnings = 0;

void CountWarnings(QtMsgType type, const QMessageLogContext&, const QString& text)
{
    warnings += type != QtDebugMsg && type != QtInfoMsg;
    std::fprintf(stderr, "%s\n", qPrintable(text));
}

class NoPhotos : public QQuickImageProvider
{
public:
    NoPhotos() : QQuickImageProvider(Image) {}
    QImage requestImage(const QString&, QSize*, const QSize&) override
    {
        QImage photo(64, 80, QImage::Format_RGB32);
        photo.fill(QColor("#8aa0b5"));
        return photo;
    }
};

QQuickWindow* Open(QQmlEngine& engine, CMainWindow& mainWindow, const QSize& size)
{
    QQmlComponent component(&engine, QUrl("qrc:/QML/MainWindow.qml"));
    auto* window = qobject_cast<QQuickWindow*>(component.create());
    if (!window) {
        qWarning("%s", qPrintable(component.errorString()));
        return nullptr;
    }
    window->resize(size);
    window->setProperty("mainWindowData", QVariant::fromValue(&mainWindow));
    window->show();
    return window;
}

bool Render(QQuickWindow* window, const Scene& scene, const QString& file)
{
    QQmlExpression steps(QQmlEngine::contextForObject(window), window, scene.script);
    steps.evaluate();
    if (steps.hasError())
        qWarning("%s: %s", scene.name, qPrintable(steps.error().toString()));
    // Longer than every transition.
    QTest::qWait(450);
    // The platform keeps what it would have shown; grabWindow() gets nothing from it.
    return window->screen()->grabWindow(window->winId()).save(file);
}

} // namespace

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
    QApplication application(argc, argv);
    std::setlocale(LC_NUMERIC, "C");
    qInstallMessageHandler(CountWarnings);

    QCommandLineParser options;
    options.addOptions({{"size", "", "size", "1366x768"}, {"look", "", "look", "white"},
                        {"language", "", "language", "nl"}, {"out", "", "folder", "screenshots"}});
    options.process(application);
    const QStringList size = options.value("size").split('x');
    const QStringList wanted = options.positionalArguments();
    const QString folder = options.value("out");
    QDir().mkpath(folder);

    CAppData::RegisterTypes();
    for (const Scene& scene : AllScenes()) {
        if (!wanted.isEmpty() && !wanted.contains(scene.name))
            continue;
        CAppData hub;
        hub.properties.style = static_cast<CProperty::Style>(QStringList{"black", "mirel", "white"}.indexOf(options.value("look")));
        hub.SetLanguage(options.value("language"));
        CMainWindow mainWindow;
        QQmlEngine engine;
        engine.addImportPath("qrc:/QML");
        engine.addImageProvider("StudentPhoto", new NoPhotos);
        engine.rootContext()->setContextProperty("appData", &hub);
        const std::unique_ptr<QQuickWindow> window(Open(engine, mainWindow, {size.value(0).toInt(), size.value(1).toInt()}));
        const QString file = QString("%1/%2.png").arg(folder, scene.name);
        if (!window || !Render(window.get(), scene, file))
            return 1;
        std::printf("%s\n", qPrintable(file));
    }
    return warnings == 0 ? 0 : 1;
}
