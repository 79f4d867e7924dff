#pragma once

#include <QRect>
#include <QString>

#include <atomic>

class CPrintObjects;

// A flag that one thread may clear while another reads it. Copies have the same value.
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

// The record of one print run, which every context of that run points to. The page loop owns
// it. But for shouldContinue, it belongs to the thread that formats or paints at the moment.
class CPrintLayoutArea
{
public:
    static constexpr unsigned UnknownLastPage = 0xFFFF;
    enum StopFlag : unsigned { Overflow = 1, BreakRequested = 2 };

    // Nothing more goes onto this page.
    bool IsFull() const { return stopFlags != 0 || freeRect.width() == 0 || freeRect.height() == 0; }

    // What is left of the page, in device units.
    QRect freeRect;
    unsigned stopFlags = 0;

    // Pages count from 1. The one that the page loop is printing.
    unsigned currentPage = 0;
    unsigned firstPage = 1;
    unsigned lastPage = UnknownLastPage;
    // The range that the user chose.
    unsigned fromPage = 1;
    unsigned toPage = UnknownLastPage;
    int copies = 1;
    // The file that the user chose, if any. Documents that the report names are written beside it.
    QString chosenFile;

    CPrintObjects* root = nullptr;
    // Cleared when the report has ended, failed or was cancelled.
    CSharedFlag shouldContinue = true;
    // The pages go into the preview, where all output documents are one.
    bool isPreview = false;
};
