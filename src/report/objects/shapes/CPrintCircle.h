#pragma once

#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"

class CPrintRenderDataCircle : public CPrintRenderDataObject
{
public:
    double fromAngle = 0;
    double toAngle = 0;
};

// An ellipse or an arc; with a brush, a filled one or a slice.
class CPrintCircle : public CPrintObject
{
public:
    explicit CPrintCircle(CPrintObject* parent) : CPrintObject(parent) { SetExtentFlags(PrintExtent::RepeatIfAny); }

    // The angles are in degrees; from 0 to 360 is the whole ellipse.
    void SetAngles(double from, double to);
    // A radius, if given, replaces the size of the rectangle.
    void SetRadius(const CDimensionalValue& radius) { m_radius = radius; }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Circle; }
    bool IsContentObject() const override { return true; }
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

private:
    double m_fromAngle = 0;
    double m_toAngle = 0;
    CDimensionalValue m_radius;
};
