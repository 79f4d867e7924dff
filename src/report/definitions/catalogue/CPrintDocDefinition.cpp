#include "report/definitions/catalogue/CPrintDocDefinition.h"

#include "base/text/WhiteSpace.h"
#include "report/definitions/catalogue/CPrintObjectManager.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/values/ValueReaders.h"

#include <QPrinter>

#include <algorithm>

namespace {

// Splits the text of a condition into names and the symbols "!", "(", ")", "&", "&&", "|" and "||".
class CConditionTokens
{
public:
    explicit CConditionTokens(QStringView text) : m_rest(text) { Take(); }

    // Returns the next token without taking it; empty at the end of the text.
    QStringView Peek() const { return m_next; }
    QStringView Take() { return std::exchange(m_next, Read()); }
    bool TakeIf(QStringView token) { return m_next == token && !Take().isEmpty(); }

private:
    static bool IsSymbol(QChar character) { return QStringView(u"!()&|").contains(character); }

    QStringView Read()
    {
        m_rest = m_rest.mid(SkipDefinitionSpaces(m_rest, 0));
        int length = 0;
        while (length < m_rest.size() && !IsSymbol(m_rest[length]) && !IsWhiteSpace(m_rest[length].unicode()))
            ++length;
        if (length == 0 && !m_rest.isEmpty())
            length = m_rest.startsWith(u"&&") || m_rest.startsWith(u"||") ? 2 : 1;
        return std::exchange(m_rest, m_rest.mid(length)).left(length);
    }

    QStringView m_rest;
    QStringView m_next;
};

class CConditionEvaluator
{
public:
    CConditionEvaluator(const CPrintDocDefinition& entry, QStringView text) : m_entry(entry), m_tokens(text) {}

    bool Evaluate() { return Alternatives(0) && !m_isTooDeep; }

private:
    static constexpr int MaxDepth = 200;

    bool Alternatives(int depth)
    {
        bool value = false;
        do {
            value |= Conjunction(depth);
        } while (m_tokens.TakeIf(u"||") || (!m_tokens.Peek().isEmpty() && m_tokens.Peek() != u")"));
        return value;
    }

    bool Conjunction(int depth)
    {
        bool value = true;
        do {
            value &= Primary(depth);
        } while (m_tokens.TakeIf(u"&&"));
        return value;
    }

    bool Primary(int depth)
    {
        const QStringView token = m_tokens.Take();
        m_isTooDeep = m_isTooDeep || depth > MaxDepth;
        if (m_isTooDeep)
            return false;
        if (token == u"!")
            return !Primary(depth + 1);
        if (token != u"(")
            return m_entry.IsConditionSet(token.toString());
        const bool value = Alternatives(depth + 1);
        return m_tokens.TakeIf(u")") && value;
    }

    const CPrintDocDefinition& m_entry;
    CConditionTokens m_tokens;
    bool m_isTooDeep = false;
};

} // namespace

int CPrintDocDefinition::GetNextWizardPage(int page) const
{
    return page != OptionalConditionsPage && HasOptionalCondition() ? OptionalConditionsPage : nextPage;
}

void CPrintDocDefinition::SetTitle(const QString& text)
{
    const int tab = text.indexOf('\t');
    title = tab > 0 ? text.left(tab) : text;
    if (tab > 0)
        description = text.mid(tab + 1);
}

void CPrintDocDefinition::SetPrinterCount(const QString& text)
{
    printerCount = ParseUnsigned(ToZnChars(text));
}

void CPrintDocDefinition::Reset()
{
    *this = CPrintDocDefinition();
    write = true;
}

void CPrintDocDefinition::AddConditions(const QString& text)
{
    for (CConditionTokens tokens(text); !tokens.Peek().isEmpty();) {
        const QString name = tokens.Take().toString();
        if (!HasCondition(name))
            SetCondition(name, {}, CPrintCondition::Set);
    }
}

void CPrintDocDefinition::SetCondition(const QString& name, const QString& text, int flags)
{
    if (CPrintCondition* condition = FindCondition(name))
        *condition = {name, text, flags};
    else if (conditions.size() < MaxConditions)
        conditions.push_back({name, text, flags});
}

void CPrintDocDefinition::RemoveConditions(const QString& text)
{
    for (CConditionTokens tokens(text); !tokens.Peek().isEmpty();)
        RemoveCondition(tokens.Take().toString());
}

void CPrintDocDefinition::RemoveCondition(const QString& name)
{
    if (const CPrintCondition* condition = FindCondition(name))
        conditions.erase(conditions.begin() + (condition - conditions.data()));
}

CPrintCondition* CPrintDocDefinition::FindCondition(const QString& name)
{
    return const_cast<CPrintCondition*>(std::as_const(*this).FindCondition(name));
}

const CPrintCondition* CPrintDocDefinition::FindCondition(const QString& name) const
{
    const auto condition =
        std::find_if(conditions.begin(), conditions.end(), [&](const auto& each) { return each.name == name; });
    return condition == conditions.end() ? nullptr : &*condition;
}

bool CPrintDocDefinition::IsConditionSet(const QString& name) const
{
    const CPrintCondition* condition = name.isEmpty() ? nullptr : FindCondition(name);
    return condition && condition->IsSet();
}

bool CPrintDocDefinition::HasOptionalCondition() const
{
    return std::any_of(conditions.begin(), conditions.end(), std::mem_fn(&CPrintCondition::IsOptional));
}

bool CPrintDocDefinition::EvaluateCondition(const QString& text) const
{
    return CConditionEvaluator(*this, text).Evaluate();
}

void CPrintDocDefinition::ReadOptionalCondition(CPrintDocumentFile& document, CPrintDocDefinition& entry)
{
    CPrintReadDef& reader = document.GetReader();
    QCString name;
    QCString text;
    if (!reader.IsLineExhausted() && reader.ReadToken(name, false) && !reader.IsLineExhausted()
        && reader.GetRestOfLine(text))
        entry.SetCondition(name, text, CPrintCondition::Optional);
}

void CPrintDocDefinition::NotifyFilter()
{
    if (document && document->GetObjectManager())
        document->GetObjectManager()->Register(*this);
}

void SetPrinterNameIfGiven(const QString& name, QPrinter& printer)
{
    if (!name.isEmpty())
        printer.setPrinterName(name);
}
