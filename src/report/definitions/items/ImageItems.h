#pragma once

#include "report/definitions/items/CItem.h"

// An image from a file whose name is written or computed.
class CPrintDocumentFile::CImageBase : public CItem
{
public:
    using CItem::CItem;

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    QCString filename;
    CPropertyText filenameExpression;
    bool autoRedirect = false;
};

class CPrintDocumentFile::CMetaFile : public CImageBase
{
public:
    CMetaFile() : CImageBase(MetaFileType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    bool keepAspectRatio = true;
};

class CPrintDocumentFile::CPicture : public CImageBase
{
public:
    CPicture() : CImageBase(PictureType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    bool keepAspectRatio = false;
};

class CPrintDocumentFile::CSvg : public CImageBase
{
public:
    CSvg() : CImageBase(SvgType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};

// The kind Bitmap, whose property Name is the path of its file.
class CPrintDocumentFile::QmBitmap : public CItemBase
{
public:
    QmBitmap() : CItemBase(BitmapType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
};
