#pragma once

#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/objects/states/CPrintObjectState.h"

class CPrintCollectionState;
class CPrintRepeat;

// A walk over the repetitions of a state, which must outlive the walk. Without a state the walk is empty.
class CPrintRepeatParamEnumBase : public CPrintCollectionEnumParam
{
public:
    explicit CPrintRepeatParamEnumBase(CPrintCollectionState* state = nullptr) { Attach(state); }

    void Attach(CPrintCollectionState* state);
    // Makes Next return the repetition with this index.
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

// A walk over the repetitions on the page that was laid out last; over all of them while there is no such page.
class CPrintRepeatParamPageEnum : public CPrintRepeatParamEnumBase
{
public:
    explicit CPrintRepeatParamPageEnum(CPrintCollectionState* state) : CPrintRepeatParamEnumBase(state)
    {
        CPrintRepeatParamPageEnum::Reset();
    }

    void Reset() override;
};

// A walk that makes each repetition the repeat's current one, and restores the former one when it is destroyed.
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

// Attaches the walk to the object's repetitions; false for a kind of object that has no repetitions.
bool AttachRepetitionEnum(CPrintObject& object, CPrintRepeatParamEnumBase& walk);
