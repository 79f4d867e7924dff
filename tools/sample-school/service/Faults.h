#pragma once

#include <QByteArray>
#include <QStringList>
#include <QVector>

#include <random>

// The faults that were asked for, in the form KIND[@REQUEST][:TIMES]. REQUEST is the
// name of a connection or the number of a table; TIMES is a count, or a chance when it
// holds a point. Without them the fault strikes every request it fits.
class Faults
{
public:
    static QStringList Kinds();

    // False, with nothing changed, when the text isn't a fault. "none" ends all.
    bool Add(const QString& text);

    // True when a fault of this kind applies to the request, which is known by its connection and perhaps a table. The
    // fault is then counted, and remembered for the log.
    bool Strike(const char* kind, const QString& connection, int table = 0);

    // Returns the kinds of the faults that were applied since the last call, joined by "+", and forgets them.
    QByteArray TakeStruck();

private:
    struct Fault
    {
        QString kind;
        QString request;
        int timesLeft;
        double chance;
    };

    bool DoesStrike(Fault& fault);

    QVector<Fault> m_faults;
    QByteArray m_struck;
    std::mt19937 m_random;
};
