#pragma once

#include <functional>
#include <memory>

class CPrintBaseParam;
class CPrintCell;
class CPrintCollection;
class CPrintColumn;
class CPrintObject;
struct CPrintOutput;

// A repetition of a repeat inside a table, with those around it.
struct CRepetition;
using CRepetitionPtr = std::shared_ptr<const CRepetition>;
struct CRepetition
{
    CPrintObject& repeat;
    CPrintBaseParam* store;
    CRepetitionPtr outer;
};

// Makes a repetition, which may be null, the current one for a while; afterwards its repeats
// are at none. The repeats around the table stay where they are.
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

// Both go through every repetition, which is the current one during the call, and pass over
// what conditions leave out. They end, and answer false, when the visitor does.
bool WalkColumns(CPrintCollection& table, CPrintOutput& output, const std::function<bool(CPrintColumn&, const CRepetitionPtr&)>& visit);
bool WalkCells(CPrintColumn& column, const CRepetitionPtr& repetition, CPrintOutput& output,
    const std::function<bool(CPrintCell&, const CRepetitionPtr&)>& visit);
