#pragma once

#include <QtGlobal>

// Returns a pseudo-random number that depends on the arguments alone. So the school that is generated today agrees with
// that of yesterday, which a planner may still hold.
inline quint64 Dice(quint64 a, quint64 b = 0, quint64 c = 0)
{
    quint64 value = 0;
    for (const quint64 part : {a, b, c}) {
        value += part + 0x9e3779b97f4a7c15u;
        value = (value ^ (value >> 30)) * 0xbf58476d1ce4e5b9u;
        value = (value ^ (value >> 27)) * 0x94d049bb133111ebu;
        value ^= value >> 31;
    }
    return value;
}

// Returns a number from 0 to sides - 1, again always the same for the same arguments.
inline int Throw(int sides, quint64 a, quint64 b = 0, quint64 c = 0)
{
    return int(Dice(a, b, c) % quint64(sides));
}
