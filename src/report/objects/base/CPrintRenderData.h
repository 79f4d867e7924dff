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

// What painting needs of an object on one page: the object itself has moved on by then. Made
// on the formatter's thread, owned by the page item, and only read once the page is complete.
class CPrintRenderData
{
public:
    CPrintRenderData() = default;
    virtual ~CPrintRenderData() = default;
    Q_DISABLE_COPY(CPrintRenderData)

    virtual void Init(CPrintObject&, const CPrintFormatRequest&) {}
    // Whether it has a rectangle.
    virtual bool HasObject() const { return false; }
    // On the page, in pixels; null without an object.
    virtual QRect GetRect() const { return {}; }
    // What a tooltip tells of a point of the page.
    virtual QCString GetTextAt(const QPoint&) const { return {}; }
    // Passes the visitor on to page items that lie inside.
    virtual void Accept(CActOnPageItem&) const {}

    // How far an object that goes over pages has come, in numbers of its own choosing. They tell its
    // pages apart, which may look alike in all else.
    using Progress = std::array<int, 3>;
    Progress progress{};
};

class CPrintRenderDataObject : public CPrintRenderData
{
public:
    void Init(CPrintObject& object, const CPrintFormatRequest& request) override;
    bool HasObject() const override { return true; }
    QRect GetRect() const override { return rect; }

    // The object's place in the free area becomes a place on the page. Nothing happens when
    // the output only measures.
    void CaptureRect(CPrintObject& object, const CPrintOutput& output);

    QRect rect;
};

// Owns a text document, and may end on any thread: the document goes on its own.
struct CTextDocumentDeleter
{
    void operator()(QTextDocument* document) const;
};
using CTextDocumentPtr = std::unique_ptr<QTextDocument, CTextDocumentDeleter>;

class CPrintRenderDataCollection : public CPrintRenderDataObject
{
public:
    // Takes the running text over, so that the collection begins a new one. Only while a
    // format scope is open.
    void TakeTextDocument(const CPrintFormatRequest& request, CPrintCollection& collection);
    // Null when there is no running text.
    QTextDocument* GetTextDocument() const { return m_document.get(); }
    // Where the text begins, from the corner of the rectangle.
    QPoint GetTextOffset() const { return m_textOffset; }

private:
    CTextDocumentPtr m_document;
    QPoint m_textOffset;
};
