#include "Definitions.h"
#include "support/TestMain.h"

#include <QFile>

using namespace Definitions;

namespace {

// What the pixels at the points show: "r", "b" or "w" for red, blue and white.
QString ColorsAt(const PaintedPage& page, const QVector<QPointF>& points)
{
    static const QHash<QRgb, QChar> letters{{qRgb(255, 0, 0), 'r'}, {qRgb(0, 0, 255), 'b'}, {qRgb(255, 255, 255), 'w'}};
    QString colors;
    for (const QPointF& point : points)
        colors += letters.value(page.ColorAt(point).rgb(), '?');
    return colors;
}

} // namespace

class ShapesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Paints_data()
    {
        QTest::addColumn<QString>("definition");
        // The colours in the four quarters of the square, in reading order, and then in its corner.
        QTest::addColumn<QString>("colors");
        const QString square = "Rect=0 0 1000 1000|";
        const QString red = square + "BrushColor=Red|";
        QTest::newRow("rectangle") << Object("Graph", red + "GraphType=Rectangle") << "rrrrr";
        QTest::newRow("rectangle that doesn't apply")
            << Object("Graph", red + "GraphType=Rectangle|PrintIf=1>2") << "wwwww";
        QTest::newRow("line") << Object("Graph", square + "Border=Solid 60 Blue") << "bwwbb";
        QTest::newRow("circle") << Object("Circle", red) << "rrrrw";
        QTest::newRow("radius") << Object("Circle", red + "Radius=250") << "rwwww";
        QTest::newRow("slice, clockwise") << Object("Circle", red + "ToAngle=90") << "wwwrw";
        QTest::newRow("slice, the other way") << Object("Circle", red + "FromAngle=90|ToAngle=0") << "rwwww";
        QTest::newRow("picture") << Object("Picture", square + "Filename=@wide.png") << "rbrbr";
        QTest::newRow("picture in proportion")
            << Object("Picture", square + "Filename=@wide.png|KeepAspectRatio=Yes") << "rbwwr";
        QTest::newRow("picture by expression")
            << Object("Picture", square + "FilenameExpression=\"@wide\" + \".png\"") << "rbrbr";
        QTest::newRow("picture in other capitals") << Object("Picture", square + "Filename=@Wide.PNG") << "rbrbr";
        QTest::newRow("missing picture") << Object("Picture", red + "Filename=@none.png") << "rrrrr";
        QTest::newRow("drawing") << Object("Svg", square + "Filename=@half.svg") << "bbwwb";
        QTest::newRow("block behind its children")
            << Block(red + Object("Graph", "Rect=500 0 1000 500|GraphType=Rectangle|BrushColor=Blue")) << "rbrrr";
        QTest::newRow("block around its children")
            << Block("BrushColor=Red|InnerMargin=100 100 100 100|" + Line(".", 30)) << "rrwwr";
    }
    void Paints()
    {
        QFETCH(QString, definition);
        const QTemporaryDir folder;
        QImage wide(200, 100, QImage::Format_RGB32);
        for (int x = 0; x < wide.width(); ++x) {
            for (int y = 0; y < wide.height(); ++y)
                wide.setPixelColor(x, y, x < 100 ? Qt::red : Qt::blue);
        }
        QVERIFY(wide.save(folder.filePath("wide.png")));
        QFile half(folder.filePath("half.svg"));
        QVERIFY(half.open(QIODevice::WriteOnly));
        half.write("<svg viewBox='0 0 2 2'><rect width='2' height='1' fill='blue'/></svg>");
        half.close();

        TestReport report(Text(Page + definition.replace('@', folder.path() + '/')));
        VERIFY_RENDERS(report);
        QTEST(ColorsAt(report.Page(1), {{35, 35}, {85, 35}, {35, 85}, {85, 85}, {12, 12}}), "colors");
    }

    void PaintsThePictureOfEachPage()
    {
        const QTemporaryDir folder;
        QImage image(1, 1, QImage::Format_RGB32);
        image.fill(Qt::red);
        QVERIFY(image.save(folder.filePath("1.png")));
        image.fill(Qt::blue);
        QVERIFY(image.save(folder.filePath("3.png")));

        const QString name = "FilenameExpression=\"" + folder.path() + "/\" + ToString(Page.Number) + \".png\"";
        TestReport report(Text(Page + Object("Picture", "Rect=500 0 1000 500|" + name) + Line("A", 200) + Line("B", 200)
                               + Line("C", 200)));
        VERIFY_RENDERS(report);
        QString colors;
        for (int page = 1; page <= report.PageCount(); ++page)
            colors += ColorsAt(report.Page(page), {{85, 35}});
        QCOMPARE(colors, "rwb");
    }
};

ZN_TEST(ShapesTest)
#include "ShapesTest.moc"
