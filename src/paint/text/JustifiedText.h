#pragma once

#include <QString>

class QRect;
class QmPainter;

// Returns where the text's first line ends for the given width: at a blank, at a line break or at the text's end.
// Returns 0 when not even the first word fits.
int FindLineBreak(const QmPainter& painter, const QString& text, int width);

// Draws the text from the top of the rectangle down, stretching wrapped lines to its width. Draws nothing when the
// width is negative.
void DrawJustifiedText(QmPainter& painter, const QRect& rect, const QString& text);
