#include "report/output/text/CPrintTextObject.h"

#include "base/text/TextEscapes.h"
#include "base/text/WhiteSpace.h"
#include "paint/styles/CFontElementPool.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/output/text/CTextLayout.h"
#include "report/output/text/TextFields.h"

#include <algorithm>
#include <iterator>

namespace {

unsigned GetAggregateFlagsOf(const CPrintTextField& field)
{
    const unsigned statistic = field.GetStatistic();
    if (!(statistic & FieldStatistic::KindMask))
        return 0;
    if (statistic & FieldStatistic::OnPage)
        return PrintAggregate::StatisticOnPage;
    if (statistic & FieldStatistic::OnDocument)
        return PrintAggregate::StatisticOnDocument;
    return statistic & FieldStatistic::OnRepeat ? PrintAggregate::StatisticOnRepeat | PrintAggregate::BeginPrinting : 0;
}

} // namespace

CPrintTextObject::CPrintTextObject(CPrintObject* parent) : CPrintObject(parent), m_fontElement(GetDefaultFontElement())
{
    SetExtentFlags(PrintExtent::AllowVerticalBreakBefore);
}

CPrintTextObject::~CPrintTextObject() = default;

const QCString& CPrintTextObject::BuildText()
{
    // A field may stand in the template several times.
    CExpressionAnswers answers;
    const CExpressionAnswers::Scope scope(&answers);
    return FillText([this](int index, const ZnChar* formatOverride) { return FormatField(index, formatOverride); });
}

QCString CPrintTextObject::FormatField(int index, const ZnChar* formatOverride)
{
    ExpressionType type = ExpressionType::None;
    const QCString value = m_fields[index]->FormatText(formatOverride, type);
    return m_escapesValues ? EscapeEntities(value.GetWideBuffer()) : value;
}

const QCString& CPrintTextObject::FillText(const CTemplateValue& valueOf)
{
    m_builtText =
        m_fields.empty() ? GetText() : FillTemplate(GetText(), GetFieldCount(), m_removesSpaceAfterNull, valueOf);
    if (m_trims)
        TrimString(m_builtText);
    return m_builtText;
}

int CPrintTextObject::SetField(CPrintTextFieldHolder field, int index)
{
    SetExtentFlag(PrintExtent::DoSaveState);
    field->Attach(*this);
    if (GetField(index)) {
        m_replacedFields.push_back(std::exchange(m_fields[index], std::move(field)));
        return index;
    }
    m_fields.push_back(std::move(field));
    return GetFieldCount() - 1;
}

void CPrintTextObject::SetJoinField(int index, CPrintTextField& joined)
{
    SetField(std::make_unique<CPrintJoinField>(joined), index);
}

void CPrintTextObject::CopyFieldsFrom(const CPrintTextObject& other)
{
    if (&other == this)
        return;
    std::move(m_fields.begin(), m_fields.end(), std::back_inserter(m_replacedFields));
    m_fields.clear();
    for (const CPrintTextFieldHolder& field : other.m_fields)
        SetField(field->Clone());
}

CPrintTextField* CPrintTextObject::GetField(int index) const
{
    return index >= 0 && index < GetFieldCount() ? m_fields[index].get() : nullptr;
}

const CFontElementPtr& CPrintTextObject::GetFontElement(const CPrintRenderDataText* data) const
{
    return data && data->fontElement ? data->fontElement : m_fontElement;
}

void CPrintTextObject::SetFontElement(CFontElementPtr element)
{
    if (element)
        m_fontElement = std::move(element);
}

QRect CPrintTextObject::GetTextDeviceRect(const CPrintContext& context) const
{
    return m_innerMargins.ToDeviceRect(&context, MeasureUnit::Pixels);
}

QMargins CPrintTextObject::GetInnerRect(const CPrintContext& context)
{
    QMargins insets = EdgesToMargins(GetTextDeviceRect(context));
    if (GetAttributes().HasBorder())
        insets +=
            GetAttributes().GetLineInsets(&context, CDefinitionSource(GetDocumentContext(), this, GetLineNumber()));
    return insets;
}

void CPrintTextObject::SetNumberAlign(const CUnitValue& offset, ZnChar character)
{
    m_numberAlign = offset;
    m_alignChar = character;
}

int CPrintTextObject::GetOffsetInDevice(const CPrintContext& context) const
{
    const CDimensionalValue offset(m_numberAlign);
    return offset.unit == MeasureUnit::Characters ? -offset.GetValue()
                                                  : offset.ToDevice(&context, MeasureUnit::Pixels, Qt::Horizontal);
}

bool CPrintTextObject::IsDataDependent() const
{
    if (TakesRoom())
        return true;
    if (HasExtent(PrintExtent::RepeatIfAny))
        return false;
    return GetText().contains(QLatin1String("%1"))
           || HasAlign(PrintAlign::BottomOfPage | PrintAlign::RightOfPage | PrintAlign::PageBreaks)
           || HasExtent(PrintExtent::UpdateCursor) || GetCondition();
}

unsigned CPrintTextObject::GetAggregateFlags(AggregateOf whom)
{
    if (whom != AggregateOf::Descendants && whom != AggregateOf::Self)
        return 0;
    unsigned flags = 0;
    for (const CPrintTextFieldHolder& field : m_fields)
        flags |= GetAggregateFlagsOf(*field);
    return flags;
}
