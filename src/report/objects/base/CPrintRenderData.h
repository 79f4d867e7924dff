#pragma once

#include "base/strings/QCString.h"

#include <QRect>

#include <array>
#include <memory>

class CActOnPageItem;
class CPrintCollection;
class CPrintObject;
class QTextDocument;
struct CPrintFormatRequest;
struct CPrintOutput;

// What is needed to paint an object on one page, since the object's state has moved on by then. It is made on the
// formatter's thread and owned by the page item.
class CPrintRenderData
{
public:
    CPrintRenderData() = default;
    virtual ~CPrintRenderData() = default;
    Q_DISABLE_COPY(CPrintRenderData)

    virtual void Init(CPrintObject&, const CPrintFormatRequest&) {}
    // True when the render data has a rectangle.
    virtual bool HasObject() const { return false; }
    // The rectangle on the page, in pixels; null when HasObject is false.
    virtual QRect GetRect() const { return {}; }
    // The text that the preview's tooltip shows for a point of the page.
    virtual QCString GetTextAt(const QPoint&) const { return {}; }
    // Passes the visitor on to nested page items, such as those in the cells of a table.
    virtual void Accept(CActOnPageItem&) const {}

    // How far an object that goes over pages has come, in numbers of its own choosing. CLayoutWatchdog uses them to
    // tell apart pages that look alike in everything else.
    using Progress = std::array<int, 3>;
    Progress progress{};
};

// Render data with a rectangle, which is all that most kinds of object need.
class CPrintRenderDataObject : public CPrintRenderData
{
public:
    void Init(CPrintObject& object, const CPrintFormatRequest& request) override;
    bool HasObject() const override { return true; }
    QRect GetRect() const override { return rect; }

    // Turns the object's rectangle in the free area into a rectangle on the page. Does nothing when the output only
    // measures.
    void CaptureRect(CPrintObject& object, const CPrintOutput& output);

    QRect rect;
};

// Deletes a text document from any thread. A document of the GUI thread is handed to that thread to be deleted.
struct CTextDocumentDeleter
{
    void operator()(QTextDocument* document) const;
};
using CTextDocumentPtr = std::unique_ptr<QTextDocument, CTextDocumentDeleter>;

class CPrintRenderDataCollection : public CPrintRenderDataObject
{
public:
    // Takes over the collection's running text, so that the collection starts a new one. The text is only taken while
    // the request has a format scope.
    void TakeTextDocument(const CPrintFormatRequest& request, CPrintCollection& collection);
    // Null when there is no running text.
    QTextDocument* GetTextDocument() const { return m_document.get(); }
    // Where the text begins, from the corner of the rectangle.
    QPoint GetTextOffset() const { return m_textOffset; }

private:
    CTextDocumentPtr m_document;
    QPoint m_textOffset;
};
