// How a text object takes its place on the pages.

#include "report/output/text/CPrintTextObject.h"

#include "expression/nodes/CExpressionUndoScope.h"
#include "paint/styles/CFontElementPool.h"
#include "report/definitions/expressions/PrintRelations.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/output/pages/CPrintPageItem.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/text/CPlainTextLayout.h"
#include "report/output/text/CRichTextLayout.h"

#include <algorithm>
#include <utility>

namespace {

// The width, in pixels, in which a piece of running text is measured.
constexpr int RunWidth = 1600;

QTextOption MakeTextOption(const CPrintObject& object)
{
    QTextOption option;
    if (object.HasAlign(PrintAlign::Justified))
        option.setAlignment(Qt::AlignJustify);
    else if (object.HasAlign(PrintAlign::CenterOfRect))
        option.setAlignment(Qt::AlignHCenter);
    else
        option.setAlignment(
            Qt::AlignAbsolute | (object.HasAlign(PrintAlign::RightOfRect) ? Qt::AlignRight : Qt::AlignLeft));
    option.setTextDirection(object.HasAlign(PrintAlign::RTLReading) ? Qt::RightToLeft : Qt::LeftToRight);
    return option;
}

QTextCharFormat::UnderlineStyle ToUnderlineStyle(unsigned penWord)
{
    switch (penWord & PenWord::StyleMask) {
    case Qt::DashLine: return QTextCharFormat::DashUnderline;
    case Qt::DotLine: return QTextCharFormat::DotLine;
    case Qt::DashDotLine: return QTextCharFormat::DashDotLine;
    case Qt::DashDotDotLine: return QTextCharFormat::DashDotDotLine;
    case Qt::CustomDashLine: return QTextCharFormat::SpellCheckUnderline;
    case PenWord::Alternate: return QTextCharFormat::WaveUnderline;
    default: return QTextCharFormat::SingleUnderline;
    }
}

void SetHeight(QRect& rect, int height, bool keepsBottom)
{
    if (keepsBottom)
        rect.setTop(BottomEdge(rect) - height);
    else
        rect.setHeight(height);
}

CTextSplit MakeSplit(const QString& text, int width, const CTextLayout& layout)
{
    return {text, width, std::make_shared<CTextLines>(layout.MeasureLines()), {}};
}

} // namespace

void CPrintTextObjectState::CopyFrom(const CPrintObjectBaseState& other)
{
    CPrintObjectState::CopyFrom(other);
    split = static_cast<const CPrintTextObjectState&>(other).split;
}

void CPrintTextObjectState::Reset()
{
    CPrintObjectState::Reset();
    split.reset();
}

void CPrintTextObjectState::ResetForPage()
{
    CPrintObjectState::ResetForPage();
    split.reset();
}

QFont CPrintTextObject::GetFontOf(const CFontElement& element, const CPrintOutput& output)
{
    const CFontPtr font = (element.GetLogFont() ? element : *GetDefaultFontElement()).GetFont(CMetricsContext(&output));
    return font ? QFont(*font) : QFont();
}

std::unique_ptr<CTextLayout> CPrintTextObject::LayOut(const QString& text, const CFontElement& element,
    const CPrintOutput& output, int width) const
{
    CTextStyle style;
    style.device = output.GetDevice();
    style.font = GetFontOf(element, output);
    style.color = QColor::fromRgba(element.GetTextColor());
    style.width = width;
    style.option = MakeTextOption(*this);
    // A word that is too long is cut only where its end can be seen on a further line.
    const bool hasMoreLines = IsHtml() || HasAlign(PrintAlign::CanGrowHeight | PrintAlign::Justified)
                              || HasExtent(PrintExtent::AllowSplitCell);
    style.option.setWrapMode(HasAlign(PrintAlign::NoWordBreak) || width <= 0 ? QTextOption::ManualWrap
                             : hasMoreLines                                  ? QTextOption::WrapAtWordBoundaryOrAnywhere
                                                                             : QTextOption::WordWrap);
    if (IsHtml())
        return std::make_unique<CRichTextLayout>(text, style);
    if (m_numberAlign.value != 0)
        style.indent = GetNumberIndent(text, QFontMetrics(style.font, style.device), output);
    return std::make_unique<CPlainTextLayout>(text, style);
}

int CPrintTextObject::GetNumberIndent(const QString& text, const QFontMetrics& metrics,
    const CPrintOutput& output) const
{
    const int offset = GetOffsetInDevice(output);
    const qint64 place = offset < 0 ? qint64(-offset) * metrics.horizontalAdvance('0') : offset;
    const int before = metrics.horizontalAdvance(text.left(text.indexOf(QChar(m_alignChar))));
    return static_cast<int>(qBound<qint64>(0, place - before, CDimensionalValue::MaxLength));
}

int CPrintTextObject::GetBaseLineShift(int firstBaseLine, const CPrintOutput& output) const
{
    return m_baseLine.IsGiven() ? m_baseLine.ToDevice(&output, MeasureUnit::Pixels, Qt::Vertical) - firstBaseLine : 0;
}

bool CPrintTextObject::HasRest()
{
    const CPrintTextObjectState* const state = GetTextState();
    return state && state->IsPlaced() && state->HasRest();
}

bool CPrintTextObject::PrepareLayout(CPrintFormatRequest& request)
{
    CPrintTextObjectState* const state = GetTextState();
    if (!state || request.IsFirstPass() || request.context->IsMeasuring())
        return CPrintObject::PrepareLayout(request);

    const bool continues = HasRest() && !request.HasFlag(CPrintFormatRequest::Restart);
    if (!continues) {
        state->split.reset();
        m_wasMoved = state->flags & PrintStateFlag::BreakRequested;
        return CPrintObject::PrepareLayout(request);
    }

    state->Prepare(GetStateStore(), request);
    state->flags &= ~PrintStateFlag::All;
    // What has begun is printed to its end, even if the object that it is linked to has ended.
    state->verdictPage = state->page;
    state->verdict = true;
    if (CPrintObject::PlaceOnPage(*request.context)
        && FitText(request, *state, *state->split, *state->split->band.restTop)) {
        GetPageContent().SetHasNew();
        return true;
    }
    state->split->band.height = 0;
    state->rect = {};
    state->flags |= PrintStateFlag::BreakRequested;
    return false;
}

bool CPrintTextObject::PlaceOnPage(CPrintOutput& output)
{
    CPrintTextObjectState* const state = GetTextState();
    if (!state)
        return false;
    // A part of a split text keeps the rectangle that it was cut for.
    if (state->split)
        return state->split->band.height > 0;
    const bool isRun = HasExtent(PrintExtent::UpdateCursor);
    if (isRun)
        state->rect = {QPoint(),
            LayOut(MeasureText(), *GetFontElement(), output, RunWidth)->GetSize().grownBy(GetInnerRect(output))};
    if (!CPrintObject::PlaceOnPage(output))
        return false;
    if (!isRun && HasHeightOfText())
        FitHeight(output, *state);
    return true;
}

// The text may be made again when it is placed, so its functions mustn't remember that it was measured.
const QCString& CPrintTextObject::MeasureText()
{
    CExpressionUndoScope measuring;
    const QCString& text = BuildText();
    measuring.Undo();
    return text;
}

bool CPrintTextObject::IsBlank()
{
    return MeasureText().trimmed().isEmpty() && !GetAttributes().IsBrushSet() && !GetAttributes().HasBorder();
}

void CPrintTextObject::FitHeight(CPrintOutput& output, CPrintTextObjectState& state)
{
    const QMargins insets = GetInnerRect(output);
    const int width = state.rect.marginsRemoved(insets).width();
    const auto layout = LayOut(MeasureText(), *GetFontElement(), output, width);
    const int shift = GetBaseLineShift(layout->GetFirstBaseLine(), output);
    const int height = insets.top() + shift + layout->GetSize().height() + insets.bottom();
    const bool isTall = height > output.GetFreeRect().height();
    m_tallText = isTall ? MakeSplit(GetBuiltText(), width, *layout) : CTextSplit();
    if (IsHtml())
        SetHeight(state.rect, height, HasAlign(PrintAlign::BottomOfPage | PrintAlign::BottomOfParent));
    else if (HasAlign(height > state.rect.height() ? PrintAlign::CanGrowHeight : PrintAlign::CanShrink))
        SetHeight(state.rect, height, HasExtent(PrintExtent::ExtentBottom));
}

bool CPrintTextObject::FindText(CPrintFormatRequest& request)
{
    const bool grows = IsHtml() || HasAlign(PrintAlign::CanGrowHeight);
    const bool maySplit =
        HasExtent(PrintExtent::AllowSplitCell) || (grows && (m_wasMoved || !GetPageContent().HasNextPageMoreRoom()));
    CPrintTextObjectState* const state = GetTextState();
    if (!maySplit || HasExtent(PrintExtent::UpdateCursor | PrintExtent::RepeatIfAny) || !state)
        return false;
    // Only a text that grows was built when it was placed.
    const QCString text = grows ? GetBuiltText() : MeasureText();
    const int width = state->rect.marginsRemoved(GetInnerRect(*request.context)).width();
    return !text.isEmpty() && FitText(request, *state, BeginSplit(text, width, *request.context), 0);
}

CTextSplit CPrintTextObject::BeginSplit(const QString& text, int width, const CPrintOutput& output)
{
    const CTextSplit measured = std::exchange(m_tallText, {});
    if (measured.lines && measured.width == width && measured.text == text)
        return measured;
    return MakeSplit(text, width, *LayOut(text, *GetFontElement(), output, width));
}

bool CPrintTextObject::FitText(CPrintFormatRequest& request, CPrintTextObjectState& state, CTextSplit split, int top)
{
    const CPrintOutput& output = *request.context;
    QRect rect = state.rect;
    rect.setTop(qMax(rect.top(), 0));
    int room = output.GetFreeRect().height() - rect.top();
    if (!IsHtml() && !HasAlign(PrintAlign::CanGrowHeight))
        room = qMin(room, rect.height());

    const QMargins insets = GetInnerRect(output);
    const int around = insets.top() + GetBaseLineShift(split.lines->GetFirstBaseLine(), output) + insets.bottom();
    const std::optional<CTextBand> band = split.lines->SplitAt(top, room - around);
    if (!band || band->height <= 0)
        return false;

    split.band = *band;
    rect.setHeight(band->height + around);
    request.rect = state.rect = rect;
    // The objects that follow must wait until the text has ended.
    if (split.HasRest())
        state.flags |= PrintStateFlag::BreakRequested;
    else if (HasAlign(PrintAlign::PageBreakAfter))
        state.flags |= PrintStateFlag::BreakRequested | PrintStateFlag::BreakWanted;
    state.split = std::move(split);
    return true;
}

bool CPrintTextObject::IsFormatComplete(CPrintOutput& output, bool doneAnswer)
{
    return !HasRest() && CPrintObject::IsFormatComplete(output, doneAnswer);
}

CPrintPageItem* CPrintTextObject::AddToPage(CPrintFormatRequest& request)
{
    if (!HasExtent(PrintExtent::UpdateCursor))
        return CPrintObject::AddToPage(request);
    if (request.scope && ConditionHolds())
        request.scope->AddFragment({BuildText(), MakeRunFormat()});
    return nullptr;
}

QTextCharFormat CPrintTextObject::MakeRunFormat()
{
    const CFontElement& element = *GetFontElement();
    const CFrameElement& frame =
        GetAttributes().GetFrame(CDefinitionSource(GetDocumentContext(), this, GetLineNumber()));
    QTextCharFormat format;
    if (const CFontPtr font = element.GetFont(CMetricsContext()))
        format.setFont(*font);
    if (const CBrushElement* const fill = frame.GetBrush())
        format.setBackground(fill->MakeQBrush());
    if (const CFrameLine& line = frame.lines[CFrameElement::Bottom]) {
        format.setUnderlineStyle(ToUnderlineStyle(line.style));
        format.setUnderlineColor(QColor(line.brush.color));
    }
    // The colour is set even when it is black, because a run without one would take the colour of the desktop's theme.
    format.setForeground(QColor::fromRgba(element.GetTextColor()));
    return format;
}

std::unique_ptr<CPrintRenderData> CPrintTextObject::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataText>();
    data->Init(*this, request);
    data->fontElement = GetFontElement();
    const CPrintTextObjectState* const state = GetTextState();
    if (state)
        data->split = state->split;
    // A text over several pages was made when it was measured, but its functions must remember it once.
    if (!data->split || data->split->band.top == 0)
        PlaceText(*data);
    if (data->split) {
        data->progress = {data->split->band.top};
        data->text = data->split->text;
    }
    return data;
}

void CPrintTextObject::PlaceText(CPrintRenderDataText& data)
{
    CPrintObjects* const root = GetPrintObjects();
    const auto countReads = [&] { return root ? root->GetPageCountReads() : 0; };
    const unsigned readsBefore = countReads();
    const CExpressionAnswers::Scope answers(&data.answers);
    data.text = FillText([&](int index, const ZnChar* formatOverride) {
        const unsigned reads = countReads();
        const QCString value = FormatField(index, formatOverride);
        data.values.push_back({value, countReads() != reads});
        return value;
    });
    if (countReads() != readsBefore) {
        // The expression may be that of another text's field, to which this one is joined.
        RegisterRelation(
            root->AddRelation(std::make_unique<CPrintRelationNumberOfPages>(CDefinitionSource::Property, *this)));
    } else {
        data.values.clear();
        data.answers = {};
    }
}

void CPrintTextObject::RefreshPageText(const CPrintOutput& output, CPrintPageItem& item)
{
    auto* const data = dynamic_cast<CPrintRenderDataText*>(item.GetRenderData());
    if (!data || data->values.empty())
        return;
    const CExpressionAnswers::Scope answers(&data->answers);
    auto placed = data->values.cbegin();
    const QCString& text = FillText([&](int index, const ZnChar* formatOverride) {
        const CPrintPlacedValue& value = *placed++;
        return value.readsPageCount ? FormatField(index, formatOverride) : value.text;
    });
    const QCString measured = std::exchange(data->text, text);
    if (text != measured && !data->rect.isNull() && (data->split || HasHeightOfText()))
        FitIntoPlace(FindParts(item), measured, output);
}

CPrintTextObject::TextParts CPrintTextObject::FindParts(const CPrintPageItem& first) const
{
    const auto getData = [](const CPrintPageItem& item) {
        return dynamic_cast<CPrintRenderDataText*>(item.GetRenderData());
    };
    TextParts parts{getData(first)};
    const auto end = GetPageItems().end();
    auto item = std::find(GetPageItems().begin(), end, &first);
    while (parts.back()->split && parts.back()->split->HasRest() && ++item < end) {
        CPrintRenderDataText* const data = getData(**item);
        const bool isNext = data && data->split && data->split->lines == parts.back()->split->lines;
        if (isNext && !(*item)->HasFlag(CPrintPageItem::Forced))
            parts.push_back(data);
    }
    return parts;
}

// The pages are settled by now, and what follows the text stays where it is. So a text that has become too long is
// printed a little smaller. Where that isn't enough, or the text was cut off all the same when it was measured, nothing
// is fitted.
void CPrintTextObject::FitIntoPlace(const TextParts& parts, const QString& measured, const CPrintOutput& output)
{
    constexpr qreal Step = 0.99;
    constexpr qreal Smallest = 0.8;
    const QCString text = parts.front()->text;
    if (!parts.front()->split && Divide(measured, parts, 1, output).empty())
        return;
    std::vector<CTextSplit> pieces;
    for (qreal scale = 1; pieces.empty() && scale > Smallest; scale *= Step) {
        pieces = Divide(text, parts, scale, output);
        for (std::size_t i = 0; i < pieces.size(); ++i) {
            parts[i]->text = text;
            parts[i]->scale = scale;
            if (parts[i]->split)
                parts[i]->split = pieces[i];
        }
    }
}

std::vector<CTextSplit> CPrintTextObject::Divide(const QString& text, const TextParts& parts, qreal scale,
    const CPrintOutput& output)
{
    const auto getPlace = [&](const CPrintRenderDataText& part) {
        QRect rect = part.rect;
        ApplyInnerRect(output, rect);
        return rect.size() / scale;
    };
    const int width = getPlace(*parts.front()).width();
    CTextSplit split = MakeSplit(text, width, *LayOut(text, *GetFontElement(parts.front()), output, width));
    const int shift = GetBaseLineShift(split.lines->GetFirstBaseLine(), output);
    std::vector<CTextSplit> pieces;
    for (const CPrintRenderDataText* const part : parts) {
        const int top = split.band.restTop.value_or(split.band.top + split.band.height);
        int room = getPlace(*part).height() - shift;
        // A text that has become shorter keeps a line for its last page, which would be blank otherwise.
        if (part != parts.back())
            room = qMin(room, split.lines->GetLastBottom() - top - 1);
        split.band = split.lines->SplitAt(top, room).value_or(CTextBand{top, 0, top});
        pieces.push_back(split);
    }
    return split.HasRest() ? std::vector<CTextSplit>() : pieces;
}
