#pragma once

#include <QSize>
#include <QString>

// A text cut between two lines, for two pages. Both parts are plain text or HTML, as the
// whole was.
struct CTextSplit
{
    enum class Status { NotSplit, Split, AllFits, NothingFits };

    bool HasFirstPart() const { return status == Status::Split || status == Status::AllFits; }
    bool HasRest() const { return !rest.isEmpty(); }

    Status status = Status::NotSplit;
    QString firstPart;
    QString rest;
    // Of the first part, in pixels.
    int height = 0;
};
