#pragma once

#include "report/definitions/items/CItemBase.h"
#include "report/definitions/positions/CDimensionalText.h"
#include "report/objects/attributes/CPrintAttributes.h"

// An item with a place on the page, and a look.
class CPrintDocumentFile::CItem : public CItemBase
{
public:
    enum class RepeatIfAny { NotGiven = 0, Yes = 1, No = 2 };

    using CItemBase::CItemBase;
    // Copies the place and the look as well, besides what the base class copies.
    CItem& operator=(const CItem& other);

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    CDimensionalTextRect rect;
    int rectLine = -1;
    CDimensionalTextQuad margins;
    int marginLine = -1;
    // alignFlags holds the property Align as bits of PrintAlign, and options holds Extent as bits of PrintExtent.
    unsigned alignFlags = 0;
    unsigned options = 0;
    RepeatIfAny repeatIfAny = RepeatIfAny::NotGiven;
    CPrintAttributes attributes;
    CPropertyText onPreparePrint;

private:
    // Sets a property of the look, such as Border or Brush; returns false for any other property.
    bool SetAttribute(int id, const QCString& value, CPrintDocumentFile& document);
    void SetRepeatIfAny(const QCString& value);
};
