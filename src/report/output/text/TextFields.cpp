#include "report/output/text/TextFields.h"

#include "expression/nodes/CExpressionBasic.h"
#include "report/output/desktop/RunOnGuiThread.h"
#include "widgets/dialogs/CDialogString.h"

#include <QCoreApplication>
#include <QScopeGuard>

namespace {

QCString EvaluateAsText(CExpression& expression)
{
    QCString text;
    expression.EvaluateAs(&text);
    return text;
}

} // namespace

QCString CPrintTextFieldPtr::FormatText(const ZnChar* formatOverride, ExpressionType& type)
{
    type = GetType();
    return GetFormat() ? FormatValue(m_variable, formatOverride, type) : QCString();
}

CPrintTextFieldHolder CPrintTextFieldPtr::Clone() const
{
    return std::make_unique<CPrintTextFieldPtr>(m_variable, GetType(), 0);
}

CPrintTextFieldExpression::CPrintTextFieldExpression(CExpressionHolder source, ExpressionType type, unsigned statistic)
    : CPrintTextField(type, statistic), m_source(std::move(source))
{
}

QCString CPrintTextFieldExpression::FormatText(const ZnChar* formatOverride, ExpressionType& type)
{
    if (!GetFormat())
        return EvaluateAsText(*m_source);
    type = GetType();
    const CExpressionScratchValue scratch(type);
    const CTypedValuePtr value = scratch.GetTypedPtr();
    if (!m_source->EvaluateAs(value) || m_source->IsSuppressedValue(value))
        return {};
    return FormatValue(value, formatOverride, type);
}

CPrintTextFieldHolder CPrintTextFieldExpression::Clone() const
{
    auto copy = std::make_unique<CPrintTextFieldExpression>(m_source, GetType(), GetStatistic());
    if (GetFormat())
        copy->SetFormat(GetFormat()->Clone(GetType()));
    return copy;
}

QCString CPrintTextFieldExpressionPtr::FormatText(const ZnChar* formatOverride, ExpressionType& type)
{
    type = ExpressionType::String;
    CExpressionScratchValue value;
    if (!m_source->EvaluateInto(value) || m_source->IsSuppressedValue(value.GetTypedPtr()))
        return {};
    const CExpressionHolder constant = new CExpressionBasic(std::move(value));
    const CPrintTextFieldHolder typed = m_creator ? m_creator->Create(constant) : nullptr;
    if (!typed)
        return EvaluateAsText(*constant);
    if (GetObject())
        typed->Attach(*GetObject());
    return typed->FormatText(formatOverride, type);
}

void CPrintTextFieldExpressionPtr::CompileAnew(CPrintObject& object)
{
    if (CExpressionHolder source = m_creator ? m_creator->Compile(object) : nullptr)
        m_source = std::move(source);
}

CPrintTextFieldHolder CPrintTextFieldExpressionPtr::Clone() const
{
    auto copy = std::make_unique<CPrintTextFieldExpressionPtr>(m_source);
    copy->m_creator = m_creator;
    return copy;
}

QCString CPrintJoinField::FormatText(const ZnChar* formatOverride, ExpressionType& type)
{
    if (!GetFormat())
        return m_joined.FormatText(formatOverride, type);
    std::unique_ptr<CPrintFormat> setAside = m_joined.SetFormat(SetFormat(nullptr));
    const auto giveBack = qScopeGuard([&] { SetFormat(m_joined.SetFormat(std::move(setAside))); });
    return m_joined.FormatText(formatOverride, type);
}

CPrintTextFieldAsk::CPrintTextFieldAsk(QCString prompt, QCString answer)
    : CPrintTextField(ExpressionType::String), m_prompt(std::move(prompt)), m_answer(std::move(answer))
{
}

void CPrintTextFieldAsk::Ask(bool force)
{
    if (m_isAnswered && !force)
        return;
    RunOnGuiThread([this] {
        const QString buttons = QCoreApplication::translate("CPrintTextFieldAsk", "OK\tCancel");
        CDialogString dialog(nullptr);
        dialog.caption = m_prompt;
        dialog.value = m_answer;
        dialog.okText = buttons.section('\t', 0, 0);
        dialog.cancelText = buttons.section('\t', 1, 1);
        dialog.SetupDialog();
        if (dialog.DoModal() == QDialog::Accepted)
            m_answer = dialog.value;
        m_isAnswered = true;
    });
}

bool CPrintTextFieldAsk::GetValue(const CTypedValuePtr& target)
{
    Ask(false);
    return target.SetFromString(m_answer);
}

QCString CPrintTextFieldAsk::FormatText(const ZnChar*, ExpressionType& type)
{
    Ask(false);
    type = ExpressionType::String;
    return m_answer;
}

CPrintTextFieldHolder CPrintTextFieldAsk::Clone() const
{
    auto copy = std::make_unique<CPrintTextFieldAsk>(m_prompt, m_answer);
    copy->m_isAnswered = m_isAnswered;
    return copy;
}

QCString CPrintTextFieldDummy::FormatText(const ZnChar*, ExpressionType& type)
{
    type = ExpressionType::String;
    return {};
}
