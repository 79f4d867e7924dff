// Renders the screens into PNG files, without a display:
//   screenshots [--size 1366x768] [--look white|black|mirel] [--language nl|fr]
//               [--out folder] [scene…]
// Without scenes it renders all of them. It fails when QML warned about anything.

#include "ScreenWindow.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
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

bool Render(ScreenWindow& screen, const Scene& scene, const QString& file)
{
    if (!screen.Window())
        return false;
    screen.Play(scene.script);
    // Longer than every transition.
    QTest::qWait(450);
    // The platform keeps what it would have shown; grabWindow() of the window gets nothing from it.
    return screen.Window()->screen()->grabWindow(screen.Window()->winId()).save(file);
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
    const int style = QStringList{"black", "mirel", "white"}.indexOf(options.value("look"));
    const QStringList wanted = options.positionalArguments();
    const QString folder = options.value("out");
    QDir().mkpath(folder);

    for (const Scene& scene : AllScenes()) {
        if (!wanted.isEmpty() && !wanted.contains(scene.name))
            continue;
        ScreenWindow screen({size.value(0).toInt(), size.value(1).toInt()}, static_cast<CProperty::Style>(style),
                            options.value("language"));
        const QString file = QString("%1/%2.png").arg(folder, scene.name);
        if (!Render(screen, scene, file))
            return 1;
        std::printf("%s\n", qPrintable(file));
    }
    return warnings == 0 ? 0 : 1;
}
