#pragma once

#include <functional>
#include <memory>

class CPrintBaseParam;
class CPrintCell;
class CPrintCollection;
class CPrintColumn;
class CPrintObject;
struct CPrintOutput;

// One repetition of a repeat inside a table, linked to the repetitions around it within that table.
struct CRepetition;
using CRepetitionPtr = std::shared_ptr<const CRepetition>;
struct CRepetition
{
    CPrintObject& repeat;
    CPrintBaseParam* store;
    CRepetitionPtr outer;
};

// Makes a repetition, which may be null, the current one while the scope lives. Afterwards its repeats have no current
// repetition. The repeats around the table are not affected.
class CRepetitionScope
{
public:
    CRepetitionScope(const CRepetitionPtr& repetition, CPrintOutput& output);
    ~CRepetitionScope();
    CRepetitionScope(const CRepetitionScope&) = delete;
    CRepetitionScope& operator=(const CRepetitionScope&) = delete;

private:
    const CRepetition* const m_repetition;
};

// Both visit the columns or cells once for each repetition, which is the current one during the visit, and skip what
// conditions leave out. They stop and return false as soon as the visitor returns false.
bool WalkColumns(CPrintCollection& table, CPrintOutput& output,
    const std::function<bool(CPrintColumn&, const CRepetitionPtr&)>& visit);
bool WalkCells(CPrintColumn& column, const CRepetitionPtr& repetition, CPrintOutput& output,
    const std::function<bool(CPrintCell&, const CRepetitionPtr&)>& visit);
