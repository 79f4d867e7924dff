#pragma once

#include "expression/nodes/CExpression.h"

class CPrintDocumentFile;
class CPrintObject;

// A value that a definition gives as a text. It is compiled when it is first needed, for the
// object that asks then, and evaluated whenever it is read. Copies share the expression; the
// document outlives them.
class CPrintValueText
{
public:
    enum class State { NotGiven, Text, Constant, Expression };

    // A line of -1 stands for the one that the document is reading.
    void SetText(const QCString& source, CPrintDocumentFile* sourceDocument, int sourceLine = -1);
    bool IsGiven() const { return state != State::NotGiven; }
    // A text that doesn't compile counts as not given from then on.
    void Compile(CPrintObject* object);

    CPrintDocumentFile* document = nullptr;
    int line = -1;
    State state = State::NotGiven;
    QCString text;
    CExpressionHolder expression;
};

// A constant or an expression of the type T, which must be one that expressions know, such as double or QCString.
template<class T> class CPrintValueSpec : public CPrintValueText
{
public:
    void SetConstant(T value)
    {
        constant = std::move(value);
        state = State::Constant;
    }

    T Get(CPrintObject* object)
    {
        Compile(object);
        if (state == State::Constant)
            return constant;
        T value = fallback;
        if (state == State::Expression)
            expression->EvaluateAs(CTypedValuePtr(&value));
        return value;
    }

    // Stores the result of Get, and returns whether the definition gave a value.
    bool GetInto(CPrintObject* object, T& value)
    {
        value = Get(object);
        return IsGiven();
    }

    T constant{};
    // Get returns this when nothing was given or the expression has no value.
    T fallback{};
};

// An integer value. A text that is a plain number becomes a constant without being compiled.
class CPrintIntSpec : public CPrintValueSpec<int>
{
public:
    void Compile(CPrintObject* object);
    int Get(CPrintObject* object);
};
