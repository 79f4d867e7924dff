#pragma once

#include "paint/measures/CUnitValue.h"

#include <Qt>

class CMetricsContext;
class QPaintDevice;
class QRect;
class QmPainter;
struct CPrintContext;

// Lengths from one unit into another, by way of twips (1440 an inch). Horizontal serves
// widths and x coordinates, vertical heights and y coordinates.
//
// Without a context, pixels and characters count as twips; into characters gives 0. A
// value in no known unit (not given, percentage) comes back unchanged; into such a unit
// gives 0. Whole numbers round half up.
int ConvertUnits(int value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context, Qt::Orientation direction);
double ConvertUnitsF(double value, MeasureUnit from, MeasureUnit to, const CMetricsContext* context, Qt::Orientation direction);

// Against the painter's device and font; a null painter measures the screen.
int ConvertUnitsForPainter(int value, MeasureUnit from, MeasureUnit to, const QmPainter* painter, Qt::Orientation direction);
double ConvertUnitsFForPainter(double value, MeasureUnit from, MeasureUnit to, const QmPainter* painter, Qt::Orientation direction);
int ConvertUnitsForHolder(int value, MeasureUnit from, MeasureUnit to, const CPrintContext* context, Qt::Orientation direction);
int ConvertUnitsForDevice(int value, MeasureUnit from, MeasureUnit to, QPaintDevice* device, Qt::Orientation direction);

// Each edge on its own; right and bottom are exclusive.
QRect ConvertRectUnits(const QRect& rect, MeasureUnit from, MeasureUnit to, const QmPainter* painter);

// Exactly one of the two is a character unit.
bool MixesCharacterUnits(MeasureUnit a, MeasureUnit b);

// value * numerator / denominator, rounded half away from zero; -1 for a zero denominator.
int MulDiv(int value, int numerator, int denominator);

// Between pixels and hundredths of a millimetre, at the painter's resolution.
QRect PixelsToHimetricRect(const QmPainter* painter, const QRect& rect);
QRect HimetricToPixelsRect(const QmPainter* painter, const QRect& rect);
