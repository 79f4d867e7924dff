#pragma once

#include <QRect>

#include <atomic>

class CPrintObjects;
class CRunDocuments;

// A flag that one thread may change while another reads it. Unlike std::atomic it can be copied.
class CSharedFlag
{
public:
    CSharedFlag(bool value) : m_value(value) {}
    CSharedFlag(const CSharedFlag& other) : m_value(bool(other)) {}
    CSharedFlag& operator=(const CSharedFlag& other)
    {
        m_value = bool(other);
        return *this;
    }
    operator bool() const { return m_value; }

private:
    std::atomic<bool> m_value;
};

// The state of one print run, to which every context of that run points. The page loop owns it. Only the thread that is
// laying out or painting may use it, except for shouldContinue, which any thread may use.
class CPrintLayoutArea
{
public:
    static constexpr unsigned UnknownLastPage = 0xFFFF;
    enum StopFlag : unsigned { Overflow = 1, BreakRequested = 2 };

    // True when nothing more can be placed on this page.
    bool IsFull() const { return stopFlags != 0 || freeRect.width() == 0 || freeRect.height() == 0; }

    // The part of the page that is still free, in device units.
    QRect freeRect;
    unsigned stopFlags = 0;

    // The page that the page loop is printing. All page numbers count from 1.
    unsigned currentPage = 0;
    unsigned firstPage = 1;
    unsigned lastPage = UnknownLastPage;
    // The range that the user chose.
    unsigned fromPage = 1;
    unsigned toPage = UnknownLastPage;
    int copies = 1;

    CPrintObjects* root = nullptr;
    // Null for the preview, which shows all documents of the report as one.
    CRunDocuments* documents = nullptr;
    // Cleared when the report has ended, failed or was cancelled.
    CSharedFlag shouldContinue = true;
    // True when the pages go to the preview.
    bool isPreview = false;
};
