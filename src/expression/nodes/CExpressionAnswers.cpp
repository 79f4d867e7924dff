#include "expression/nodes/CExpressionAnswers.h"

#include <algorithm>

const bool* CExpressionAnswers::Find(const CExpression& call)
{
    if (!s_current)
        return nullptr;
    const std::vector<Answer>& answers = s_current->m_answers;
    const auto known =
        std::find_if(answers.begin(), answers.end(), [&](const Answer& each) { return each.call.get() == &call; });
    return known == answers.end() ? nullptr : &known->answer;
}

void CExpressionAnswers::Add(CExpression& call, bool answer, std::function<void()> takeBack)
{
    if (s_current)
        s_current->m_answers.push_back({&call, answer, std::move(takeBack)});
}

void CExpressionAnswers::TakeBack()
{
    for (const Answer& answer : m_answers) {
        if (answer.takeBack)
            answer.takeBack();
    }
    m_answers.clear();
}
