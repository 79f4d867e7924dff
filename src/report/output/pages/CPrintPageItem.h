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
        // Only items with this flag are painted.
        Printable = 1,
        // The item stands for an object that is not complete on this page.
        Forced = 4,
        // The item ends an item block, whose frame is painted by the opening item.
        Closing = 0x20,
    };

    CPrintPageItem(CPrintPage* page, CPrintObject* object, std::unique_ptr<CPrintRenderData> renderData);
    ~CPrintPageItem();
    Q_DISABLE_COPY(CPrintPageItem)

    CPrintObject* GetObject() const { return m_object; }
    // Unregisters the item from its former object and registers it with the new one, which may be null.
    void SetObject(CPrintObject* object);
    CPrintRenderData* GetRenderData() const { return m_renderData.get(); }
    void SetRenderData(std::unique_ptr<CPrintRenderData> renderData);
    // Returns the state store that the object had when the item was made, which identifies the repetition.
    CPrintBaseParam* GetStateStore() const { return m_stateStore; }
    CPrintPage* GetPage() const { return m_page; }

    bool HasFlag(Flag flag) const { return m_flags & flag; }
    void SetFlag(Flag flag, bool on = true) { m_flags = on ? m_flags | flag : m_flags & ~flag; }
    bool IsPrintable() const { return HasFlag(Printable); }
    void SetPrintable(bool printable) { SetFlag(Printable, printable); }
    bool IsPageSetup() const;

    // Returns false for an item that has no rectangle.
    bool Contains(const QPoint& point) const;
    // Leads the visitor to the items that lie within this one.
    void Accept(CActOnPageItem& visitor) const;
    // Returns the object's line number and name, and the text that it shows at the point.
    QCString GetTooltipText(const QPoint& point) const;
    // Draws a frame with the object's line number, if the context asks for debug marks.
    void DrawDebugFrame(CPrintOutput& context) const;

private:
    CPrintPage* const m_page;
    CPrintObject* m_object = nullptr;
    std::unique_ptr<CPrintRenderData> m_renderData;
    CPrintBaseParam* m_stateStore = nullptr;
    unsigned m_flags = Printable;
};
