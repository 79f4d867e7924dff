#pragma once

#include <QByteArray>
#include <QRectF>
#include <QSizeF>

#include <optional>

class QPainter;

struct CEnhancedHeader
{
    // In hundredths of a millimetre.
    QRect frame;
    QSizeF devicePixels;
    QSizeF deviceMillimetres;
};

// Nothing when the data aren't an enhanced metafile.
std::optional<CEnhancedHeader> ReadEnhancedHeader(const QByteArray& data);

// The frame fills the target.
void PlayEnhancedMetaFile(const QByteArray& data, QPainter& painter, const QRectF& target);
