#pragma once

#include "report/definitions/items/CItem.h"

// A rectangle, or a line through it with or without an arrow.
class CPrintDocumentFile::CGraph : public CItem
{
public:
    enum class Shape { Rectangle = 1, Line = 2, ArrowStart = 3, ArrowEnd = 4 };

    CGraph();

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    Shape shape = Shape::Line;
    CDimensionalText arrowLength;
    CDimensionalText arrowWidth;
};

// A circle, or a sector of one. Angles are in degrees.
class CPrintDocumentFile::CCircle : public CItem
{
public:
    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    double fromAngle = 0;
    double toAngle = 360;
    CDimensionalText radius;
};
