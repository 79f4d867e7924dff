#include "report/objects/base/CPrintRenderData.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/collections/CPrintCollection.h"

#include <QTextDocument>
#include <QThread>

void CPrintRenderDataObject::Init(CPrintObject& object, const CPrintFormatRequest& request)
{
    CaptureRect(object, *request.context);
}

void CPrintRenderDataObject::CaptureRect(CPrintObject& object, const CPrintOutput& output)
{
    if (!output.IsMeasuring())
        rect = object.GetStateRect(output).translated(output.GetFreeRect().topLeft());
}

void CTextDocumentDeleter::operator()(QTextDocument* document) const
{
    // The document's layout may have timers running, which only the thread that made it may stop.
    QThread* home = document->thread();
    if (home && home != QThread::currentThread() && home == QCoreApplication::instance()->thread())
        document->deleteLater();
    else
        delete document;
}

void CPrintRenderDataCollection::TakeTextDocument(const CPrintFormatRequest& request, CPrintCollection& collection)
{
    if (request.scope)
        m_document = collection.ReleaseTextDocument();
    m_textOffset = collection.GetTextOffset();
}
