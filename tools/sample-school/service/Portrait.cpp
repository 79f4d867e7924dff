#include "sample-school/service/Portrait.h"

#include "sample-school/school/Dice.h"

#include <QtEndian>

#include <zlib.h>

#include <array>
#include <vector>

namespace {

constexpr int Width = 120;
constexpr int Height = 150;
constexpr int Fineness = 3; // The number of samples along each side of a pixel.

using Color = std::array<int, 3>;

constexpr Color Skins[] = {{246, 214, 189}, {236, 196, 164}, {205, 155, 117}, {156, 106, 72}, {110, 74, 52}};
constexpr Color Hairs[] = {{48, 34, 28}, {92, 60, 38}, {141, 92, 52}, {205, 164, 96}, {168, 80, 44}};
constexpr Color Shirts[] = {{63, 114, 155}, {176, 74, 74}, {84, 139, 94}, {118, 96, 148}, {201, 144, 58}, {72, 82, 96}};
constexpr Color Walls[] = {{224, 232, 238}, {235, 230, 220}, {226, 236, 226}};
constexpr Color Eye = {52, 44, 42};
constexpr Color Lips = {176, 96, 92};

template<size_t Count> const Color& Pick(const Color (&colors)[Count], int student, quint64 what)
{
    return colors[Throw(int(Count), quint64(student), what)];
}

struct Ellipse
{
    double x;
    double y;
    double width; // Width and height are measured from the centre.
    double height;
    Color color;

    bool Contains(double px, double py) const
    {
        const double dx = (px - x) / width;
        const double dy = (py - y) / height;
        return dx * dx + dy * dy <= 1;
    }
};

// Returns the shapes of a face, in the order from back to front.
std::vector<Ellipse> FaceOf(int student)
{
    const Color& skin = Pick(Skins, student, 10);
    const Color& hair = Pick(Hairs, student, 11);
    const bool hasLongHair = Throw(2, quint64(student), 12) == 0;
    const double smile = 9 + Throw(5, quint64(student), 13);
    std::vector<Ellipse> shapes;
    if (hasLongHair)
        shapes.push_back({60, 78, 37, 48, hair});
    shapes.push_back({60, 152, 52, 38, Pick(Shirts, student, 14)});
    shapes.push_back({60, 112, 13, 18, skin});
    shapes.push_back({60, 58, 33, 36, hair});
    shapes.push_back({60, 72, 27, 34, skin});
    shapes.push_back({60, 42, 27, 12, hair});
    for (const double side : {-11.0, 11.0})
        shapes.push_back({60 + side, 70, 2.8, 3.4, Eye});
    shapes.push_back({60, 89, smile, 4, Lips});
    shapes.push_back({60, 87, smile, 3.2, skin});
    return shapes;
}

Color PixelOf(const std::vector<Ellipse>& shapes, const Color& wall, int x, int y)
{
    Color sum{};
    for (int sample = 0; sample < Fineness * Fineness; ++sample) {
        const double px = x + (sample % Fineness + 0.5) / Fineness;
        const double py = y + (sample / Fineness + 0.5) / Fineness;
        const Color* color = &wall;
        for (const Ellipse& shape : shapes) {
            if (shape.Contains(px, py))
                color = &shape.color;
        }
        for (size_t i = 0; i < sum.size(); ++i)
            sum[i] += (*color)[i];
    }
    for (int& part : sum)
        part /= Fineness * Fineness;
    return sum;
}

QByteArray BigEndian(quint32 number)
{
    QByteArray bytes(4, '\0');
    qToBigEndian(number, bytes.data());
    return bytes;
}

QByteArray Chunk(const QByteArray& type, const QByteArray& data)
{
    const QByteArray content = type + data;
    const uLong checksum = crc32(0, reinterpret_cast<const Bytef*>(content.constData()), uInt(content.size()));
    return BigEndian(quint32(data.size())) + content + BigEndian(quint32(checksum));
}

} // namespace

QByteArray DrawPortrait(int student)
{
    const std::vector<Ellipse> shapes = FaceOf(student);
    const Color& wall = Pick(Walls, student, 15);
    QByteArray lines;
    for (int y = 0; y < Height; ++y) {
        lines += '\0'; // Each line of a PNG begins with its filter type; 0 is none.
        for (int x = 0; x < Width; ++x) {
            for (const int part : PixelOf(shapes, wall, x, y))
                lines += char(part);
        }
    }
    const QByteArray rgbWithEightBits("\x08\x02\x00\x00\x00", 5);
    const QByteArray zlibStream = qCompress(lines).mid(4); // Qt puts the length in front of the stream.
    return QByteArray("\x89PNG\r\n\x1a\n") + Chunk("IHDR", BigEndian(Width) + BigEndian(Height) + rgbWithEightBits)
           + Chunk("IDAT", zlibStream) + Chunk("IEND", {});
}
