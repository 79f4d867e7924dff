#pragma once

#include <QString>

class QRect;
class QmPainter;

// Where the first line of the text ends when it may be so wide: at a blank, at a line end,
// or at the text's end. 0 when not even the first word fits.
int FindLineBreak(const QmPainter& painter, const QString& text, int width);

// Draws the text line by line from the top of the rectangle; broken lines fill its width.
// Nothing for a negative width.
void DrawJustifiedText(QmPainter& painter, const QRect& rect, const QString& text);
