// Renders the screens of the sample school into PNG files, without a display:
//   screenshots [--size 1366x768] [--scale 100] [--look white|black|mirel]
//               [--language nl|fr] [--out folder] [scene…]
// Without scenes it renders all of them. It fails when QML warned about anything.

#include "Scenes.h"

#include "planner/RunningPlanner.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QQuickWindow>
#include <QScreen>
#include <QSettings>
#include <QTest>

#include <clocale>
#include <cstdio>

namespace {

bool Render(const Scene& scene, const QCommandLineParser& options)
{
    const QString file = QString("%1/%2.png").arg(options.value("out"), scene.name);
    const QString size = options.value("size");
    RunningPlanner planner;
    planner.size = {size.section('x', 0, 0).toInt(), size.section('x', 1).toInt()};
    QSettings().setValue("Style", QStringList{"black", "mirel", "white"}.indexOf(options.value("look")));

    bool isSaved = false;
    if (scene.StartPlanner(planner, qPrintable(options.value("language")))) {
        planner.Run("globalProperty.scaleFactor = 0.01 * " + options.value("scale"));
        if (scene.Play(planner)) {
            // The wait is longer than any transition.
            QTest::qWait(450);
            planner.Settle();
            // The picture is taken from the screen, because on the offscreen platform the window's own grabWindow() is
            // empty.
            isSaved = planner.Window()->screen()->grabWindow(planner.Window()->winId()).save(file);
        }
    }
    planner.End();
    const QString warnings = planner.warnings.Take();
    std::printf("%s%s\n", qPrintable(file), isSaved ? "" : ": not made");
    if (!warnings.isEmpty())
        std::printf("%s\n", qPrintable(warnings));
    return isSaved && warnings.isEmpty();
}

} // namespace

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
    QApplication application(argc, argv);
    std::setlocale(LC_NUMERIC, "C");

    QCommandLineParser options;
    options.addOptions({{"size", "", "size", "1366x768"}, {"scale", "", "per cent", "100"},
        {"look", "", "look", "white"}, {"language", "", "language", "nl"}, {"out", "", "folder", "screenshots"}});
    options.process(application);
    const QStringList wanted = options.positionalArguments();
    QDir().mkpath(options.value("out"));

    bool isFine = true;
    for (const Scene& scene : AllScenes()) {
        if (wanted.isEmpty() || wanted.contains(scene.name))
            isFine = Render(scene, options) && isFine;
    }
    return isFine ? 0 : 1;
}
