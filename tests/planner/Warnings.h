#pragma once

#include <QStringList>

// Collects what Qt warns about while it lives, on whatever thread: QML only warns of
// misspelt names. One at a time.
class Warnings
{
public:
    Warnings();
    ~Warnings();
    Warnings(const Warnings&) = delete;
    Warnings& operator=(const Warnings&) = delete;

    // Those since the last call, a line each.
    QString Take();
};
