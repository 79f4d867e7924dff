#include "app/settings/CProperty.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QTest>

#include <cmath>

namespace {

double Luminance(const QColor& colour)
{
    const auto linear = [](double part) {
        return part <= 0.03928 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(colour.redF()) + 0.7152 * linear(colour.greenF()) + 0.0722 * linear(colour.blueF());
}

double Contrast(const QColor& one, const QColor& other)
{
    const double a = Luminance(one);
    const double b = Luminance(other);
    return (std::max(a, b) + 0.05) / (std::min(a, b) + 0.05);
}

} // namespace

class StyleTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TextsCanBeRead_data()
    {
        QTest::addColumn<int>("style");
        QTest::newRow("black") << int(CProperty::S_BLACK);
        QTest::newRow("blue and pink") << int(CProperty::S_BLUE_PINK);
        QTest::newRow("white") << int(CProperty::S_WHITE);
    }
    void TextsCanBeRead()
    {
        QFETCH(int, style);
        RunningPlanner screen;
        QVERIFY(screen.OpenWindow());
        screen.Hub().GetProperties().SetStyle(static_cast<CProperty::Style>(style));
        // Each text colour is listed with all the backgrounds that it is used on.
        const QList<QPair<QString, QStringList>> pairs{
            {"text", {"background", "surface", "surfaceHover", "surfacePressed", "selection", "titleBackground",
                         "errorGradient.stops[0].color", "errorGradient.stops[1].color"}},
            {"textSecondary", {"background", "surface", "titleBackground"}},
            {"accent", {"background", "surface"}},
            {"accentText", {"accent"}},
            {"error", {"background", "surface"}},
            {"success", {"background", "surface"}},
            {"toolBarText", {"toolBarGradient.stops[0].color", "toolBarGradient.stops[1].color"}},
            {"toolBarSelectionText", {"toolBarSelection"}},
            {"lightText", {"overlay", "copyTarget", "present", "tooLate", "absent", "notExpected"}},
        };
        QStringList weak;
        const auto check = [&](const QString& text, const QString& ground) {
            const QColor one = screen.Run("stylesheet." + text).value<QColor>();
            const QColor other = screen.Run("stylesheet." + ground).value<QColor>();
            if (Contrast(one, other) < 4.5)
                weak += QString("%1 on %2: %3").arg(text, ground).arg(Contrast(one, other), 0, 'f', 2);
        };
        for (const auto& pair : pairs)
            for (const QString& ground : pair.second)
                check(pair.first, ground);
        for (int hue = 0; hue < 360; hue += 30)
            for (int lightness : {40, 100, 160, 230}) {
                const QString shown =
                    QString("stylesheet.hourColor(Qt.hsla(%1 / 360, 0.7, %2 / 255, 1))").arg(hue).arg(lightness);
                const QColor ground = screen.Run(shown).value<QColor>();
                const QColor text(screen.Run("stylesheet.textOn(" + shown + ")").toString());
                if (Contrast(text, ground) < 4.5)
                    weak += ground.name() + " of an hour";
            }
        QVERIFY2(weak.isEmpty(), qPrintable(weak.join(", ")));
    }
};

ZN_TEST(StyleTest)
#include "StyleTest.moc"
