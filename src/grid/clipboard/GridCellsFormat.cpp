#include "grid/clipboard/GridCellsFormat.h"

#include <QDataStream>

namespace {

constexpr qint32 Version = 2;
constexpr qint32 Latin1 = 1;
constexpr qint32 Utf16 = 2;

void WriteText(QDataStream& out, const QString& text)
{
    for (const QChar character : text) {
        if (character.isNull())
            break;
        out << character.unicode();
    }
    out << quint16(0);
}

template<class Unit> QString ReadUnits(QDataStream& in)
{
    QString text;
    for (Unit unit = 0; (in >> unit).status() == QDataStream::Ok && unit != 0;)
        text += QChar(ushort(unit));
    return text;
}

QString ReadText(QDataStream& in, qint32 encoding)
{
    return encoding == Latin1 ? ReadUnits<quint8>(in) : ReadUnits<quint16>(in);
}

} // namespace

QByteArray WriteGridCells(const CGridCellBlock& block)
{
    QByteArray bytes;
    QDataStream out(&bytes, QIODevice::WriteOnly);
    out.setByteOrder(QDataStream::LittleEndian);
    out << Version << Utf16 << block.columns << block.rows;
    auto entry = block.entries.begin();
    for (int column = 0; column < block.columns; ++column) {
        for (int row = 0; row < block.rows; ++row) {
            const bool isPresent = entry != block.entries.end() && entry->place == CGridCell{column, row};
            out << quint8(isPresent);
            if (!isPresent)
                continue;
            out.writeRawData(entry->record.data(), CCellValue::RecordSize);
            WriteText(out, entry->text);
            WriteText(out, entry->infoText);
            ++entry;
        }
    }
    return bytes;
}

std::optional<CGridCellBlock> ReadGridCells(const QByteArray& bytes)
{
    QDataStream in(bytes);
    in.setByteOrder(QDataStream::LittleEndian);
    qint32 version = 0;
    qint32 encoding = Latin1;
    CGridCellBlock block;
    in >> version;
    if (version == Version)
        in >> encoding;
    in >> block.columns >> block.rows;
    if (in.status() != QDataStream::Ok || version < 1 || version > Version || block.columns <= 0 || block.rows <= 0)
        return {};

    for (int cell = 0; cell < qint64(block.columns) * block.rows && !in.atEnd(); ++cell) {
        quint8 isPresent = 0;
        in >> isPresent;
        if (!isPresent)
            continue;
        CGridCellBlock::Entry entry{{cell / block.rows, cell % block.rows}, {}, {}, {}};
        if (in.readRawData(entry.record.data(), CCellValue::RecordSize) != CCellValue::RecordSize)
            break;
        entry.text = ReadText(in, encoding);
        entry.infoText = ReadText(in, encoding);
        if (in.status() != QDataStream::Ok)
            break;
        block.entries.push_back(std::move(entry));
    }
    return block;
}
