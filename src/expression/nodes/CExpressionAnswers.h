#pragma once

#include "expression/nodes/CExpression.h"

#include <functional>
#include <vector>

// What the functions with a memory, such as HasChanged, answered when an expression was evaluated. While a Scope with
// these answers lives, the same call gives the same answer again and remembers nothing new. So an expression can be
// asked several times about one thing.
class CExpressionAnswers
{
public:
    // The scopes of a thread nest, and only the innermost counts. Null stands for no answers: each call counts anew.
    class Scope
    {
    public:
        explicit Scope(CExpressionAnswers* answers) : m_outer(std::exchange(s_current, answers)) {}
        ~Scope() { s_current = m_outer; }
        Q_DISABLE_COPY(Scope)

    private:
        CExpressionAnswers* const m_outer;
    };

    // Returns the answer that the call has given within the current scope; null when it has given none.
    static const bool* Find(const CExpression& call);
    // Adds an answer to the current scope. takeBack, if given, makes the call forget what it has remembered with it.
    static void Add(CExpression& call, bool answer, std::function<void()> takeBack);

    // Forgets the answers, and what the functions remembered with them.
    void TakeBack();

private:
    struct Answer
    {
        CExpressionHolder call;
        bool answer;
        std::function<void()> takeBack;
    };

    static inline thread_local CExpressionAnswers* s_current = nullptr;

    std::vector<Answer> m_answers;
};
