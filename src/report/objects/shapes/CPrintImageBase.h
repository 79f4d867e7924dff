#pragma once

#include "paint/pictures/CBitmapFile.h"
#include "paint/pictures/CMetaFileBase.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"

class QSvgRenderer;

class CPrintRenderDataImage : public CPrintRenderDataObject
{
public:
    QCString fileName;
};

// A picture from a file whose name may differ from page to page. The name is settled when the page is laid out, and the
// file is read when it is painted. If the file can't be read, only the frame is painted.
class CPrintImageBase : public CPrintObject
{
public:
    using CPrintObject::CPrintObject;

    void SetFileName(const QCString& name) { m_fileName = name; }
    // An expression, if given, replaces the fixed file name.
    void SetFileNameExpression(CExpressionHolder expression) { m_fileNameExpression = std::move(expression); }
    // Returns the value of the expression; empty without one.
    QCString EvaluateFileName() const;

    PrintObjectType GetObjectType() const override { return PrintObjectType::MetaFile; }
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

protected:
    // Loads the file, replacing the picture that was loaded before.
    [[nodiscard]] virtual bool Load(const QString& path) = 0;
    virtual void Draw(QmPainter& painter, const QRect& rect) = 0;

private:
    QCString GetCurrentFileName() const;

    CExpressionHolder m_fileNameExpression;
    QCString m_fileName;
    QCString m_loadedName;
};

// Any raster image that Qt reads.
class CPrintPicture : public CPrintImageBase
{
public:
    using CPrintImageBase::CPrintImageBase;

    // A picture that keeps its proportions lies in the top left corner of the rectangle.
    void SetKeepAspectRatio(bool keep) { m_keepAspectRatio = keep; }

    PrintObjectType GetObjectType() const override { return PrintObjectType::Picture; }

protected:
    bool Load(const QString& path) override { return m_image.LoadFile(path); }
    void Draw(QmPainter& painter, const QRect& rect) override;

private:
    CBitmapFile m_image;
    bool m_keepAspectRatio = false;
};

// A metafile is not drawn: the object shows only its frame.
class CPrintMetaFile : public CPrintImageBase
{
public:
    using CPrintImageBase::CPrintImageBase;

    void FitToRect(const QRect& rect, MeasureUnit unit, const QmPainter* painter = nullptr);
    void SetPlacement(const QRect& rect, MeasureUnit unit) { m_metaFile.SetPlacement(rect, unit); }

protected:
    bool Load(const QString& path) override { return m_metaFile.LoadFile(path); }
    void Draw(QmPainter&, const QRect&) override {}

private:
    CMetaFileBase m_metaFile;
};

class CPrintSvg : public CPrintImageBase
{
public:
    explicit CPrintSvg(CPrintObject* parent);
    ~CPrintSvg() override;

    PrintObjectType GetObjectType() const override { return PrintObjectType::Svg; }

protected:
    bool Load(const QString& path) override;
    void Draw(QmPainter& painter, const QRect& rect) override;

private:
    std::unique_ptr<QSvgRenderer> m_renderer;
};
