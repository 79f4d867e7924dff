#pragma once

#include <QByteArray>
#include <QRectF>

#include <optional>

class QPainter;

// The window that the records set, in their own coordinates; empty when they set none.
// Nothing when the data aren't a metafile.
std::optional<QRect> ReadWindowsBounds(const QByteArray& data);

// The window fills the target; it is the bounds until the records set another one.
void PlayWindowsMetaFile(const QByteArray& data, const QRect& bounds, QPainter& painter, const QRectF& target);
