#include "paint/painter/QmPainter.h"
#include "paint/pictures/CBitmapFile.h"
#include "paint/pictures/CMetaFileBase.h"
#include "support/TestMain.h"

#include <QDataStream>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

namespace {

constexpr QRgb Red = 0xffff0000;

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

// Returns an enhanced metafile that has only a header. The frame is in hundredths of a millimetre.
QByteArray MakeEnhanced(std::initializer_list<qint32> frame)
{
    return Bytes().Long({1, 88, 0, 0, 399, 199}).Long(frame).Long({0x464D4520, 0x10000}).data.leftJustified(88, 0);
}

// Returns a plain metafile whose records set a window of 200 by 100.
QByteArray MakePlain()
{
    const QByteArray header = Bytes().Short({1, 9, 0x300}).Long({22}).Short({0}).Long({5}).Short({0}).data;
    return header + Bytes().Long({5}).Short({0x020B, 0, 0}).Long({5}).Short({0x020C, 100, 200}).Long({3}).data;
}

// Returns a placeable metafile of one inch by half an inch.
QByteArray MakePlaceable()
{
    return Bytes().Long({qint32(0x9AC6CDD7)}).Short({0, 0, 0, 1440, 720, 1440, 0, 0, 0}).data + MakePlain();
}

const QByteArray Logo = MakeEnhanced({100, 100, 4100, 2100});
const QByteArray Vast = MakeEnhanced({-2'000'000'000, 0, 2'000'000'000, 2'000'000'000});

} // namespace

class PicturesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void MetaFilesTellTheirFrame_data()
    {
        QTest::addColumn<QByteArray>("data");
        QTest::addColumn<int>("format");
        QTest::addColumn<QSizeF>("size");
        QTest::newRow("enhanced") << Logo << int(CMetaFile::Format::Enhanced) << QSizeF(4000, 2000);
        QTest::newRow("wider than 32 bits") << Vast << int(CMetaFile::Format::Enhanced) << QSizeF(4e9, 2e9);
        QTest::newRow("placeable") << MakePlaceable() << int(CMetaFile::Format::Placeable) << QSizeF(2540, 1270);
        QTest::newRow("plain") << MakePlain() << int(CMetaFile::Format::Plain) << QSizeF(5292, 2646);
    }
    void MetaFilesTellTheirFrame()
    {
        QFETCH(QByteArray, data);
        const CMetaFileHandle picture = MetaFileFromBits(data);
        QVERIFY(picture);
        QTEST(int(picture->format), "format");
        QTEST(QSizeF(picture->frame.width, picture->frame.height), "size");
        QVERIFY(!MetaFileFromBits(data.left(17)));

        // The sanitizers notice a read beyond the end of a file that is cut off or damaged.
        for (int size = 0; size < data.size(); ++size) {
            MetaFileFromBits(data.left(size));
            QByteArray damaged = data;
            damaged[size] = char(0xff - damaged[size]);
            MetaFileFromBits(damaged);
        }
    }

    void FitsIntoARectangle_data()
    {
        QTest::addColumn<QByteArray>("data");
        QTest::addColumn<QRect>("rect");
        QTest::addColumn<QRect>("fitted");
        QTest::newRow("smaller") << Logo << QRect(5, 5, 2000, 2000) << QRect(5, 5, 2000, 1000);
        QTest::newRow("narrow") << Logo << QRect(0, 0, 9000, 500) << QRect(0, 0, 1000, 500);
        QTest::newRow("large enough") << Logo << QRect(0, 0, 9000, 9000) << QRect(0, 0, 9000, 9000);
        QTest::newRow("a vast frame") << Vast << QRect(0, 0, 2000, 2000) << QRect(0, 0, 2000, 1000);
    }
    void FitsIntoARectangle()
    {
        QFETCH(QByteArray, data);
        QFETCH(QRect, rect);
        QTemporaryDir folder;
        QFile file(folder.filePath(QStringLiteral("logo.emf")));
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(data);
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
