#pragma once

#include <QtGlobal>

// Watches a transfer, on the thread that runs it. Sizes are bytes. The transfer never
// owns it.
class CProgressInfo
{
public:
    virtual ~CProgressInfo() = default;

    // Asked before each block; true ends the transfer.
    virtual bool IsAborted() { return false; }
    // Of a download: the size of the block that just came.
    virtual void SetProgress(qint64 step) { Q_UNUSED(step) }
    // Of an upload: the bytes sent so far.
    virtual void SetPosition(qint64 position) { Q_UNUSED(position) }
    // Called once, before the first block, when the size is known.
    virtual void SetTotal(qint64 total) { Q_UNUSED(total) }
    virtual void Finished() {}
};
