#include "report/definitions/items/ImageItems.h"

#include "report/definitions/values/ValueReaders.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/shapes/CPrintBitmap.h"
#include "report/objects/shapes/CPrintImageBase.h"

void CPrintDocumentFile::CImageBase::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::AutoRedirectFilename: autoRedirect = ToBoolean(value); break;
    case PrintProperty::Filename: filename = document.ResolvePicture(value); break;
    case PrintProperty::FilenameExpression: filenameExpression = AtCurrentLine(value, document); break;
    default: CItem::SetProperty(id, value, document);
    }
}

void CPrintDocumentFile::CImageBase::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& image = static_cast<CPrintImageBase&>(object);
    image.SetFileName(filename);
    if (!filenameExpression.IsEmpty())
        image.SetFileNameExpression(
            SourceFor(object, document, filenameExpression.line).Compile(filenameExpression.text));
    CItem::ConfigureObject(object, document);
}

void CPrintDocumentFile::CMetaFile::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    if (id == PrintProperty::KeepAspectRatio)
        keepAspectRatio = ToBoolean(value);
    else
        CImageBase::SetProperty(id, value, document);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CMetaFile::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintMetaFile>(context.parent);
}

void CPrintDocumentFile::CMetaFile::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    CImageBase::ConfigureObject(object, document);
    auto& metaFile = static_cast<CPrintMetaFile&>(object);
    const CDimensionalRect& place = object.GetDefinitionRect();
    const MeasureUnit unit = place.values[CDimensionalRect::Left].unit;
    if (keepAspectRatio)
        metaFile.FitToRect(place.ToRect(), unit);
    else
        metaFile.SetPlacement(place.ToRect(), unit);
}

void CPrintDocumentFile::CPicture::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    if (id == PrintProperty::KeepAspectRatio)
        keepAspectRatio = ToBoolean(value);
    else
        CImageBase::SetProperty(id, value, document);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CPicture::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintPicture>(context.parent);
}

void CPrintDocumentFile::CPicture::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    static_cast<CPrintPicture&>(object).SetKeepAspectRatio(keepAspectRatio);
    CImageBase::ConfigureObject(object, document);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CSvg::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintSvg>(context.parent);
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::QmBitmap::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintBitmap>(context.parent);
}

void CPrintDocumentFile::QmBitmap::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    static_cast<CPrintBitmap&>(object).LoadImage(name);
    CItemBase::ConfigureObject(object, document);
}
