#pragma once

#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/objects/states/CPrintObjectState.h"

class CPrintCollectionState;
class CPrintRepeat;

// A walk over the repetitions of a state, which outlives it. Without one it is empty.
class CPrintRepeatParamEnumBase : public CPrintCollectionEnumParam
{
public:
    explicit CPrintRepeatParamEnumBase(CPrintCollectionState* state = nullptr) { Attach(state); }

    void Attach(CPrintCollectionState* state);
    // Goes on at that index.
    void SkipTo(int index) { m_next = index; }

    void Reset() override;
    CPrintBaseParam* Next(int step = 1) override;
    void RemoveCurrent() override;

protected:
    CPrintCollectionState* m_state = nullptr;
    int m_next = 0;
    int m_end = 0;
    bool m_hasCurrent = false;
};

using CPrintRepeatParamEnum = CPrintRepeatParamEnumBase;

// Only those of the page that was laid out last; all, as long as there is none.
class CPrintRepeatParamPageEnum : public CPrintRepeatParamEnumBase
{
public:
    explicit CPrintRepeatParamPageEnum(CPrintCollectionState* state) : CPrintRepeatParamEnumBase(state) { CPrintRepeatParamPageEnum::Reset(); }

    void Reset() override;
};

// Makes each repetition of the walk the repeat's current one, and in the end the one that was.
template<class Walk> class CPrintPositioningEnum : public Walk
{
public:
    // The output may be null.
    CPrintPositioningEnum(CPrintRepeat& repeat, CPrintOutput* output, bool firstPass = false);
    ~CPrintPositioningEnum() override;
    Q_DISABLE_COPY(CPrintPositioningEnum)

    CPrintBaseParam* Next(int step = 1) override;

private:
    CPrintRepeat& m_repeat;
    CPrintPositionRecord m_former;
    int m_formerCursor;
};

using CPrintRepeatParamEnumSet = CPrintPositioningEnum<CPrintRepeatParamEnum>;
using CPrintRepeatParamPageEnumSet = CPrintPositioningEnum<CPrintRepeatParamPageEnum>;

// Lets the walk go over the object's own repetitions; false for an object that has none.
bool AttachRepetitionEnum(CPrintObject& object, CPrintRepeatParamEnumBase& walk);
