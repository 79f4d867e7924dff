#pragma once

#include <QtGlobal>

// Told of every piece of a body that went out.
class CHttpPostNotify
{
public:
    virtual ~CHttpPostNotify() = default;

    virtual void OnDataSent(qint64 count) = 0;
};
