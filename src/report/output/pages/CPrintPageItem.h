#pragma once

#include "base/strings/QCString.h"

#include <QPoint>

#include <memory>

class CActOnPageItem;
class CPrintBaseParam;
class CPrintObject;
class CPrintPage;
class CPrintRenderData;
struct CPrintOutput;

// One print object on one page, with what is needed to paint it there. Its page owns it; its
// object must outlive it.
class CPrintPageItem
{
public:
    enum Flag : unsigned {
        // Only these are painted.
        Printable = 1,
        // Stands for an object that is not complete on this page.
        Forced = 4,
        // Ends an item block, whose frame the opening item has painted.
        Closing = 0x20,
    };

    CPrintPageItem(CPrintPage* page, CPrintObject* object, std::unique_ptr<CPrintRenderData> renderData);
    ~CPrintPageItem();
    Q_DISABLE_COPY(CPrintPageItem)

    CPrintObject* GetObject() const { return m_object; }
    // The former object forgets the item, the new one learns of it. May be null.
    void SetObject(CPrintObject* object);
    CPrintRenderData* GetRenderData() const { return m_renderData.get(); }
    void SetRenderData(std::unique_ptr<CPrintRenderData> renderData);
    // That of the object when the item was made.
    CPrintBaseParam* GetStateStore() const { return m_stateStore; }
    CPrintPage* GetPage() const { return m_page; }

    bool HasFlag(Flag flag) const { return m_flags & flag; }
    void SetFlag(Flag flag, bool on = true) { m_flags = on ? m_flags | flag : m_flags & ~flag; }
    bool IsPrintable() const { return HasFlag(Printable); }
    void SetPrintable(bool printable) { SetFlag(Printable, printable); }
    bool IsPageSetup() const;

    // False for an item without a rectangle.
    bool Contains(const QPoint& point) const;
    // Leads the visitor to the items that lie within this one.
    void Accept(CActOnPageItem& visitor) const;
    // Where the object is defined, and what it shows at the point.
    QCString GetTooltipText(const QPoint& point) const;
    // When the context asks for debug marks: a frame with the object's line number.
    void DrawDebugFrame(CPrintOutput& context) const;

private:
    CPrintPage* const m_page;
    CPrintObject* m_object = nullptr;
    std::unique_ptr<CPrintRenderData> m_renderData;
    CPrintBaseParam* m_stateStore = nullptr;
    unsigned m_flags = Printable;
};
