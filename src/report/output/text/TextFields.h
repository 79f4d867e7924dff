#pragma once

#include "report/output/text/CPrintTextField.h"

// A variable of the program. Without a format it prints nothing; a clone has none.
class CPrintTextFieldPtr : public CPrintTextField
{
public:
    // The variable's value is converted when the field's type is another one.
    CPrintTextFieldPtr(const CTypedValuePtr& variable, ExpressionType type, unsigned statistic)
        : CPrintTextField(type, statistic), m_variable(variable)
    {
    }

    bool GetValue(const CTypedValuePtr& target) override { return target.SetFromValue(m_variable); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override;

private:
    CTypedValuePtr m_variable;
};

// An expression of one type. Without a format it prints the value as the language writes it.
class CPrintTextFieldExpression : public CPrintTextField
{
public:
    CPrintTextFieldExpression(CExpressionHolder source, ExpressionType type, unsigned statistic);

    bool GetValue(const CTypedValuePtr& target) override { return m_source->EvaluateAs(target); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override;

private:
    CExpressionHolder m_source;
};

// An expression whose type may differ from one use to the next, such as a variable. It prints
// through a field that its creator makes for the type at hand.
class CPrintTextFieldExpressionPtr : public CPrintTextField
{
public:
    explicit CPrintTextFieldExpressionPtr(CExpressionHolder source) : CPrintTextField(ExpressionType::None), m_source(std::move(source)) {}

    ExpressionType GetType() const override { return m_source->GetResultType(); }
    bool GetValue(const CTypedValuePtr& target) override { return m_source->EvaluateAs(target); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override;
    bool WantsCreator() const override { return true; }
    void SetCreator(std::unique_ptr<CPrintTextFieldCreator> creator) override { m_creator = std::move(creator); }

private:
    void UpdateTypedField();

    CExpressionHolder m_source;
    // Shared with clones.
    std::shared_ptr<CPrintTextFieldCreator> m_creator;
    CPrintTextFieldHolder m_typed;
};

// The value of another text object's field, in that field's format unless it has its own.
class CPrintJoinField : public CPrintTextField
{
public:
    explicit CPrintJoinField(CPrintTextField& joined) : CPrintTextField(joined.GetType(), joined.GetStatistic()), m_joined(joined) {}

    bool GetValue(const CTypedValuePtr& target) override { return m_joined.GetValue(target); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override { return std::make_unique<CPrintJoinField>(m_joined); }

private:
    CPrintTextField& m_joined;
};

// A text that the user is asked for at its first use, and at each use until there is an answer.
class CPrintTextFieldAsk : public CPrintTextField
{
public:
    explicit CPrintTextFieldAsk(QCString prompt, QCString answer = {});

    // Any thread; the dialog runs on the GUI thread.
    void Ask(bool force);

    bool GetValue(const CTypedValuePtr& target) override;
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override;

private:
    QCString m_prompt;
    QCString m_answer;
    bool m_isAnswered = false;
};

// Holds the place of a join that isn't resolved yet.
class CPrintTextFieldDummy : public CPrintTextField
{
public:
    CPrintTextFieldDummy() : CPrintTextField(ExpressionType::None) {}

    bool GetValue(const CTypedValuePtr&) override { return false; }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override { return std::make_unique<CPrintTextFieldDummy>(); }
};
