#pragma once

#include "paint/styles/CFontElement.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/output/text/CPrintTextField.h"
#include "report/output/text/CTextSplit.h"
#include "report/output/text/TextTemplate.h"

class CTextLayout;
class QTextCharFormat;

// Tells whether a text is plain or HTML. Keywords of definitions map to these numbers.
enum class PrintTextSource : int { Text = 0, Html = 1 };

// The layout state of a text object. For a text that runs over several pages, it holds which part is printed on the
// current page and where the rest begins.
class CPrintTextObjectState : public CPrintObjectState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override
    {
        return std::make_unique<CPrintTextObjectState>();
    }
    void Reset() override;
    void ResetForPage() override;

    bool HasRest() const { return split && split->HasRest(); }

    std::optional<CTextSplit> split;
};

// The value of one placeholder, as it was when the text was placed.
struct CPrintPlacedValue
{
    QCString text;
    bool readsPageCount;
};

// A text as it was when its page was laid out.
class CPrintRenderDataText : public CPrintRenderDataObject
{
public:
    QCString text;
    // For a text that must be made anew once the number of pages is known: its values in the order of the template, and
    // the answers that its functions gave. Otherwise both are empty.
    std::vector<CPrintPlacedValue> values;
    CExpressionAnswers answers;
    CFontElementPtr fontElement;
    // This is set only for a text that runs over several pages.
    std::optional<CTextSplit> split;
    // Below 1 when the number of pages has made the text longer than the place that it was given.
    qreal scale = 1;
};

// Prints a template whose placeholders are filled by its fields, which it owns:
//   %1 to %9, %(12)   a field's value
//   %1<%d/%m>         the same in another format
//   %1%               ends the placeholder, for a '<' or a placeholder right behind it
//   %%                a per cent sign
// A value is never read for placeholders. Without fields the template is printed as it stands.
//
// With AllowSplitCell, a text that doesn't fit continues on the next page. Without it, an object that grows with its
// text first moves to the next page, and is split only when moving doesn't help.
class CPrintTextObject : public CPrintObject
{
public:
    static constexpr int NewField = -1;

    explicit CPrintTextObject(CPrintObject* parent);
    ~CPrintTextObject() override;

    // --- The text

    virtual void SetTemplate(const QCString& text) { m_template = text; }
    virtual const QCString& GetText() const { return m_template; }
    // Fills the template with the values as they are now.
    virtual const QCString& BuildText();
    // These two describe the result of the last BuildText.
    const QCString& GetBuiltText() const { return m_builtText; }
    virtual bool IsTextEmpty() const { return m_builtText.isEmpty(); }

    // Replaces the field at the index, or appends the field when there is none. Returns the field's index.
    int SetField(CPrintTextFieldHolder field, int index = NewField);
    // The joined field must live as long as the tree of print objects.
    void SetJoinField(int index, CPrintTextField& joined);
    // Replaces this object's fields by clones of the other's.
    void CopyFieldsFrom(const CPrintTextObject& other);
    int GetFieldCount() const { return static_cast<int>(m_fields.size()); }
    // Returns null when there is no such field.
    CPrintTextField* GetField(int index) const;

    PrintTextSource GetTextSource() const { return m_textSource; }
    void SetTextSource(PrintTextSource source) { m_textSource = source; }
    // When this is on, <, > and & in values are written as entities.
    void SetEscapesValues(bool escapes) { m_escapesValues = escapes; }
    // When this is set, the blank behind a placeholder is dropped if its value is empty.
    void SetRemoveSpaceAfterNull(bool removes) { m_removesSpaceAfterNull = removes; }
    void SetTrim(bool trims) { m_trims = trims; }

    // --- Its look

    // Returns the render data's font element if it has one, or else the object's own. It is never null.
    virtual const CFontElementPtr& GetFontElement(const CPrintRenderDataText* data = nullptr) const;
    // A null element is ignored.
    void SetFontElement(CFontElementPtr element);

    void SetInnerMargins(const CDimensionalRect& margins) { m_innerMargins.SetValuesFrom(margins); }
    // The inner margins in pixels, as the edges of a rectangle.
    QRect GetTextDeviceRect(const CPrintContext& context) const;
    // Returns the inner margins plus the widths of the borders, in pixels.
    QMargins GetInnerRect(const CPrintContext& context);
    void ApplyInnerRect(const CPrintContext& context, QRect& rect)
    {
        rect = rect.marginsRemoved(GetInnerRect(context));
    }

    // Sets the first base line's distance from the top of the text's rectangle. A distance that isn't given removes the
    // setting.
    void SetBaseLine(const CDimensionalValue& distance) { m_baseLine = distance; }

    // Aligns the text so that the character, such as a decimal comma, stands at this offset in the text's rectangle. An
    // offset of 0 turns this off.
    void SetNumberAlign(const CUnitValue& offset, ZnChar character);
    ZnChar GetAlignChar() const { return m_alignChar; }
    // Returns that offset in pixels, or as a negative count of digit widths when it was given in characters.
    int GetOffsetInDevice(const CPrintContext& context) const;

    // Makes the values that read the page count anew, once that is known. The others stay as they were when the text
    // was placed. The object must be at the item's repetition and page. The first item of a text that runs over several
    // pages stands for all of them.
    void RefreshPageText(const CPrintOutput& output, CPrintPageItem& item);

    // --- As a print object

    PrintObjectType GetObjectType() const override { return PrintObjectType::Text; }
    bool IsObjectType(PrintObjectType type) const override
    {
        return type == PrintObjectType::Text || type == GetObjectType();
    }
    bool IsContentObject() const override { return true; }
    bool IsDataDependent() const override;
    unsigned GetAggregateFlags(AggregateOf whom) override;
    std::unique_ptr<CPrintObjectState> CreateState() override { return std::make_unique<CPrintTextObjectState>(); }

    bool PrepareLayout(CPrintFormatRequest& request) override;
    bool PlaceOnPage(CPrintOutput& output) override;
    bool FindText(CPrintFormatRequest& request) override;
    bool IsBlank() override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    CPrintPageItem* AddToPage(CPrintFormatRequest& request) override;
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;

    void PrintObject(CPrintOutput& output) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

private:
    const QCString& FillText(const CTemplateValue& valueOf);
    QCString FormatField(int index, const ZnChar* formatOverride);
    const QCString& MeasureText();
    void PlaceText(CPrintRenderDataText& data);
    CPrintTextObjectState* GetTextState() { return static_cast<CPrintTextObjectState*>(GetState()); }
    bool IsHtml() const { return m_textSource == PrintTextSource::Html; }
    bool HasHeightOfText() const { return IsHtml() || HasAlign(PrintAlign::CanGrowHeight | PrintAlign::CanShrink); }

    // Measuring, splitting and painting all go through these.
    std::unique_ptr<CTextLayout> LayOut(const QString& text, const CFontElement& element, const CPrintOutput& output,
        int width) const;
    static QFont GetFontOf(const CFontElement& element, const CPrintOutput& output);
    int GetNumberIndent(const QString& text, const QFontMetrics& metrics, const CPrintOutput& output) const;
    int GetBaseLineShift(int firstBaseLine, const CPrintOutput& output) const;

    bool HasRest();
    void FitHeight(CPrintOutput& output, CPrintTextObjectState& state);
    CTextSplit BeginSplit(const QString& text, int width, const CPrintOutput& output);
    bool FitText(CPrintFormatRequest& request, CPrintTextObjectState& state, CTextSplit split, int top);
    QTextCharFormat MakeRunFormat();

    // The render data of one text, page by page.
    using TextParts = std::vector<CPrintRenderDataText*>;
    TextParts FindParts(const CPrintPageItem& first) const;
    // Takes the text of the first part for all of them. The other text is the one that the places were made for.
    void FitIntoPlace(const TextParts& parts, const QString& measured, const CPrintOutput& output);
    // Divides a text over the places of the parts. Returns nothing when it is too long for them.
    std::vector<CTextSplit> Divide(const QString& text, const TextParts& parts, qreal scale,
        const CPrintOutput& output);

    void PaintText(CPrintOutput& output, const QString& text, const CFontElement& element, const QRect& rect) const;
    void PaintBand(CPrintOutput& output, const CTextSplit& split, const CFontElement& element, const QRect& rect);
    DrawTextFlags GetDrawTextFlags() const;

    QCString m_template;
    QCString m_builtText;
    std::vector<CPrintTextFieldHolder> m_fields;
    // Replaced fields are kept alive, because joins and expressions may still point to them.
    std::vector<CPrintTextFieldHolder> m_replacedFields;
    PrintTextSource m_textSource = PrintTextSource::Text;
    bool m_escapesValues = false;
    bool m_removesSpaceAfterNull = false;
    bool m_trims = false;

    CFontElementPtr m_fontElement;
    CDimensionalRect m_innerMargins;
    CDimensionalValue m_baseLine;
    CUnitValue m_numberAlign;
    ZnChar m_alignChar = 0;
    // True during layout when the text was moved here because it didn't fit on the previous page.
    bool m_wasMoved = false;
    // FitHeight keeps here the lines of a text that is taller than the free area, so that it isn't measured twice.
    CTextSplit m_tallText;

    // The layout of a split text, kept until its last band has been painted. Only the GUI thread uses it.
    struct PaintedSplit
    {
        std::shared_ptr<const CTextLines> lines;
        std::unique_ptr<CTextLayout> layout;
    };
    PaintedSplit m_paintedSplit;
};
