#pragma once

#include <QtGlobal>

// An observer that is told of every piece of a body that was sent.
class CHttpPostNotify
{
public:
    virtual ~CHttpPostNotify() = default;

    virtual void OnDataSent(qint64 count) = 0;
};
