#pragma once

#include "paint/measures/CUnitValue.h"

#include <Qt>

class CMetricsContext;
class QPaintDevice;
class QRect;
class QmPainter;
struct CPrintContext;

// These functions convert lengths from one unit into another by way of twips (1440 per inch). The direction is
// horizontal for widths and x coordinates, and vertical for heights and y coordinates.
//
// Without a context, a pixel or a character counts as one twip, and converting into characters gives 0. A value whose
// unit has no length (NotGiven, Percentage) comes back unchanged, and converting into such a unit gives 0. Positive
// whole numbers are rounded half up.
int ConvertUnits(int value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context,
    Qt::Orientation direction);
double ConvertUnitsF(double value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context,
    Qt::Orientation direction);

// These measure against the painter's device and font, or against the screen when the painter is null.
int ConvertUnitsForPainter(int value, MeasureUnit from, MeasureUnit to, const QmPainter* painter,
    Qt::Orientation direction);
double ConvertUnitsFForPainter(double value, MeasureUnit from, MeasureUnit to, const QmPainter* painter,
    Qt::Orientation direction);
int ConvertUnitsForHolder(int value, MeasureUnit from, MeasureUnit to, const CPrintContext* context,
    Qt::Orientation direction);
int ConvertUnitsForDevice(int value, MeasureUnit from, MeasureUnit to, QPaintDevice* device, Qt::Orientation direction);

// Converts each edge separately, taking right and bottom as exclusive edges.
QRect ConvertRectUnits(const QRect& rect, MeasureUnit from, MeasureUnit to, const QmPainter* painter);

// True when exactly one of the two units is a character unit.
bool MixesCharacterUnits(MeasureUnit a, MeasureUnit b);

// Returns value * numerator / denominator, rounded half away from zero, or -1 when the denominator is zero.
int MulDiv(int value, int numerator, int denominator);

// These convert between pixels and hundredths of a millimetre ("himetric") at the painter's resolution.
QRect PixelsToHimetricRect(const QmPainter* painter, const QRect& rect);
QRect HimetricToPixelsRect(const QmPainter* painter, const QRect& rect);
