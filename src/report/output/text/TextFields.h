#pragma once

#include "report/output/text/CPrintTextField.h"

// A field that prints a variable of the program. Without a format it prints nothing, and a clone has no format.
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

// A field that prints an expression of a fixed type. Without a format, the value is simply converted to a text.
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

// A field for an expression whose type may differ from one use to the next, such as a variable or a choice between a
// number and a text. It prints each value through another field, which its creator makes for that value.
class CPrintTextFieldExpressionPtr : public CPrintTextField
{
public:
    explicit CPrintTextFieldExpressionPtr(CExpressionHolder source)
        : CPrintTextField(ExpressionType::None), m_source(std::move(source))
    {
    }

    ExpressionType GetType() const override { return m_source->GetResultType(); }
    bool GetValue(const CTypedValuePtr& target) override { return m_source->EvaluateAs(target); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override;
    bool WantsCreator() const override { return true; }
    void SetCreator(std::unique_ptr<CPrintTextFieldCreator> creator) override { m_creator = std::move(creator); }
    void CompileAnew(CPrintObject& object) override;

private:
    CExpressionHolder m_source;
    // Clones share the creator.
    std::shared_ptr<CPrintTextFieldCreator> m_creator;
};

// A field that prints the value of another text object's field, in that field's format unless it has its own.
class CPrintJoinField : public CPrintTextField
{
public:
    explicit CPrintJoinField(CPrintTextField& joined)
        : CPrintTextField(joined.GetType(), joined.GetStatistic()), m_joined(joined)
    {
    }

    bool GetValue(const CTypedValuePtr& target) override { return m_joined.GetValue(target); }
    QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) override;
    CPrintTextFieldHolder Clone() const override { return std::make_unique<CPrintJoinField>(m_joined); }

private:
    CPrintTextField& m_joined;
};

// A field whose text the user is asked for, once for as long as the report is open. Its default is printed when the
// user cancels.
class CPrintTextFieldAsk : public CPrintTextField
{
public:
    explicit CPrintTextFieldAsk(QCString prompt, QCString answer = {});

    // May be called on any thread; the dialog runs on the GUI thread.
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
