#pragma once

#include <QStringList>

// Collects Qt's warnings from all threads while it lives. Tests need them, because a misspelt name in QML is only a
// warning. Only one object may exist at a time.
class Warnings
{
public:
    Warnings();
    ~Warnings();
    Warnings(const Warnings&) = delete;
    Warnings& operator=(const Warnings&) = delete;

    // Returns the warnings since the last call, one a line.
    QString Take();
};
