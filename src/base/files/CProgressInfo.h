#pragma once

#include <QtGlobal>

// Receives the progress of a download or upload, on the thread that runs the transfer. Sizes are in bytes. The transfer
// never owns this object.
class CProgressInfo
{
public:
    virtual ~CProgressInfo() = default;

    // Called before each block; returning true ends the transfer.
    virtual bool IsAborted() { return false; }
    // Called during a download with the size of the block that has just arrived.
    virtual void SetProgress(qint64 step) { Q_UNUSED(step) }
    // Called during an upload with the number of bytes sent so far.
    virtual void SetPosition(qint64 position) { Q_UNUSED(position) }
    // Called once, before the first block, when the size is known.
    virtual void SetTotal(qint64 total) { Q_UNUSED(total) }
    virtual void Finished() {}
};
