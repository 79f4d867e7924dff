#include "report/objects/shapes/CPrintImageBase.h"

#include "paint/painter/QmPainter.h"
#include "platform/files/LocalPath.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintPageItem.h"

#include <QFileInfo>
#include <QSvgRenderer>

namespace {

// Returns the largest rectangle of these proportions that fits into rect, in its top left corner.
QRect FitInto(const QRect& rect, const QSize& proportions)
{
    return proportions.isEmpty() ? rect : QRect(rect.topLeft(), proportions.scaled(rect.size(), Qt::KeepAspectRatio));
}

} // namespace

QCString CPrintImageBase::EvaluateFileName() const
{
    QCString name;
    if (m_fileNameExpression)
        m_fileNameExpression->EvaluateAs(&name);
    return name;
}

QCString CPrintImageBase::GetCurrentFileName() const
{
    if (!m_fileNameExpression)
        return m_fileName;
    const QCString name = EvaluateFileName();
    const CPrintDocumentFile* document = GetDocumentContext();
    return document && !name.isEmpty() ? document->ResolvePicture(name) : name;
}

std::unique_ptr<CPrintRenderData> CPrintImageBase::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataImage>();
    data->Init(*this, request);
    data->fileName = GetCurrentFileName();
    return data;
}

void CPrintImageBase::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    CPrintObject::Paint(output, item);
    if (!output.painter || output.IsMeasuring())
        return;
    const auto* data = item ? static_cast<const CPrintRenderDataImage*>(item->GetRenderData()) : nullptr;
    const QCString name = data ? data->fileName : GetCurrentFileName();
    // Reading a pipe or a device might never end.
    if (name != m_loadedName)
        m_loadedName = QFileInfo(ToLocalPath(name)).isFile() && Load(name) ? name : QCString();
    if (!m_loadedName.isEmpty())
        Draw(*output.painter, GetPrintRect(output, data));
}

void CPrintPicture::Draw(QmPainter& painter, const QRect& rect)
{
    m_image.Draw(painter, m_keepAspectRatio ? FitInto(rect, m_image.size()) : rect);
}

void CPrintMetaFile::FitToRect(const QRect& rect, MeasureUnit unit, const QmPainter* painter)
{
    m_metaFile.FitToRect(rect, unit, painter);
}

CPrintSvg::CPrintSvg(CPrintObject* parent) : CPrintImageBase(parent) {}

CPrintSvg::~CPrintSvg() = default;

bool CPrintSvg::Load(const QString& path)
{
    m_renderer = std::make_unique<QSvgRenderer>();
    return m_renderer->load(ToLocalPath(path));
}

void CPrintSvg::Draw(QmPainter& painter, const QRect& rect)
{
    // Given an empty rectangle, the renderer would draw over the whole page.
    if (!rect.isEmpty())
        m_renderer->render(&painter, rect);
}
