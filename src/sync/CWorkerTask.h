#pragma once

#include <QMetaType>

// A piece of work that one thread hands to another. The receiver runs it once and
// deletes it right after.
class CWorkerTask
{
public:
    virtual ~CWorkerTask() = default;
    virtual void Run() = 0;
};

Q_DECLARE_METATYPE(CWorkerTask*)
