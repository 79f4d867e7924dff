#include "paint/painter/QmPainter.h"
#include "paint/pictures/CBitmapFile.h"
#include "paint/pictures/CMetaFileBase.h"
#include "support/TestMain.h"

#include <QDataStream>
#include <QtTest>

namespace {

constexpr QRgb Red = 0xffff0000;
constexpr QRgb Blue = 0xff0000ff;
constexpr quint32 RedRef = 0x0000ff;
constexpr quint32 BlueRef = 0xff0000;

// Writes little-endian numbers.
class Bytes
{
public:
    Bytes() : m_stream(&data, QIODevice::WriteOnly) { m_stream.setByteOrder(QDataStream::LittleEndian); }

    Bytes& Long(std::initializer_list<qint32> values)
    {
        for (const qint32 value : values)
            m_stream << value;
        return *this;
    }
    Bytes& Short(std::initializer_list<int> values)
    {
        for (const int value : values)
            m_stream << qint16(value);
        return *this;
    }

    QByteArray data;

private:
    QDataStream m_stream;
};

// Red to the left, a blue ellipse to the right, in a window of 200 by 100.
QByteArray MakeEnhanced()
{
    const auto record = [](int type, std::initializer_list<qint32> arguments) {
        return Bytes().Long({type, 8 + 4 * int(arguments.size())}).Long(arguments).data;
    };
    // A frame of 40 by 20 mm on a device of 10 pixels a millimetre.
    QByteArray file = Bytes().Long({1, 88, 0, 0, 399, 199, 0, 0, 4000, 2000, 0x464D4520, 0x10000, 0, 0}).Short({3, 0})
        .Long({0, 0, 0, 1000, 500, 100, 50}).data;
    file += record(17, {8}) + record(9, {200, 100}) + record(11, {400, 200});
    file += record(39, {1, 0, qint32(RedRef), 0}) + record(39, {2, 0, qint32(BlueRef), 0});
    file += record(37, {qint32(0x80000008)}) + record(37, {1}) + record(43, {0, 0, 100, 100});
    file += record(37, {2}) + record(42, {100, 0, 200, 100}) + record(14, {0, 16, 20});
    return file;
}

QByteArray MakeWindows(bool isPlaceable)
{
    const auto record = [](int type, std::initializer_list<int> arguments) {
        return Bytes().Long({3 + int(arguments.size())}).Short({type}).Short(arguments).data;
    };
    QByteArray records = record(0x020B, {0, 0}) + record(0x020C, {100, 200});
    records += record(0x02FA, {5, 0, 0, 0, 0}) + record(0x012D, {0});
    records += record(0x02FC, {0, 0x00ff, 0, 0}) + record(0x012D, {1}) + record(0x041B, {100, 100, 0, 0});
    records += record(0x02FC, {0, 0, 0xff, 0}) + record(0x012D, {2}) + record(0x0418, {100, 200, 0, 100});
    records += record(0, {});
    const QByteArray header = Bytes().Short({1, 9, 0x300}).Long({9 + records.size() / 2}).Short({3}).Long({8}).Short({0}).data;
    const QByteArray placeable = Bytes().Long({qint32(0x9AC6CDD7)}).Short({0, 0, 0, 1440, 720, 1440, 0, 0, 0}).data;
    return (isPlaceable ? placeable : QByteArray()) + header + records;
}

QImage Play(const CMetaFile& picture)
{
    QImage image(200, 100, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    picture.Play(painter, {0, 0, 200, 100});
    return image;
}

} // namespace

class PicturesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void PlaysMetaFiles_data()
    {
        QTest::addColumn<QByteArray>("data");
        QTest::addColumn<QSize>("size");
        QTest::newRow("enhanced") << MakeEnhanced() << QSize(4000, 2000);
        QTest::newRow("placeable") << MakeWindows(true) << QSize(2540, 1270);
        QTest::newRow("old") << MakeWindows(false) << QSize(5292, 2646);
    }
    void PlaysMetaFiles()
    {
        QFETCH(QByteArray, data);
        const CMetaFileHandle picture = MetaFileFromBits(data);
        QVERIFY(picture);
        QTEST(picture->GetFrameSize(), "size");
        const QImage image = Play(*picture);
        QCOMPARE(image.pixel(2, 2), Red);
        QCOMPARE(image.pixel(97, 97), Red);
        QCOMPARE(image.pixel(150, 50), Blue);
        QCOMPARE(image.pixel(103, 3), qRgb(255, 255, 255));

        // Wherever the file breaks off, and whatever one byte says.
        for (int size = 0; size < data.size(); ++size) {
            if (const auto part = MetaFileFromBits(data.left(size)))
                Play(*part);
            QByteArray damaged = data;
            damaged[size] = char(0xff - damaged[size]);
            if (const auto part = MetaFileFromBits(damaged))
                Play(*part);
        }
    }

    void FitsIntoARectangle_data()
    {
        QTest::addColumn<QRect>("rect");
        QTest::addColumn<QRect>("fitted");
        QTest::newRow("smaller") << QRect(5, 5, 2000, 2000) << QRect(5, 5, 2000, 1000);
        QTest::newRow("narrow") << QRect(0, 0, 9000, 500) << QRect(0, 0, 1000, 500);
        QTest::newRow("large enough") << QRect(0, 0, 9000, 9000) << QRect(0, 0, 9000, 9000);
    }
    void FitsIntoARectangle()
    {
        QFETCH(QRect, rect);
        QTemporaryDir folder;
        QFile file(folder.filePath(QStringLiteral("logo.emf")));
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(MakeEnhanced());
        file.close();

        CMetaFileBase picture;
        QVERIFY(picture.LoadFile(file.fileName()));
        picture.FitToRect(rect, MeasureUnit::HundredthMillimetres, nullptr);
        QTEST(picture.GetTargetRect(nullptr, MeasureUnit::HundredthMillimetres), "fitted");
        QVERIFY(!picture.LoadFile(folder.filePath(QStringLiteral("none.emf"))));
        QVERIFY(!picture.GetHandle());
    }

    void BitmapsAreToldByTheirContents()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath(QStringLiteral("photo.bmp"));
        QImage dot(10, 10, QImage::Format_RGB32);
        dot.fill(Red);
        QVERIFY(dot.save(path, "PNG"));
        CBitmapFile picture;
        QVERIFY(picture.LoadFile(path));

        QImage image(200, 100, QImage::Format_RGB32);
        image.fill(Qt::white);
        QmPainter painter(&image);
        picture.Draw(painter, {10, 10, 100, 20});
        QCOMPARE(image.pixel(109, 29), Red);
        QCOMPARE(image.pixel(110, 30), qRgb(255, 255, 255));
        QVERIFY(!picture.LoadFile(folder.filePath(QStringLiteral("none.png"))));
        QVERIFY(picture.isNull());
    }
};

ZN_TEST(PicturesTest)
#include "PicturesTest.moc"
