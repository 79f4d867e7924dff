#pragma once

#include "paint/styles/CFontElement.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/output/text/CPrintTextField.h"
#include "report/output/text/CTextSplit.h"

class CTextLayout;
class QTextCharFormat;

// The numbers are those of the definition language.
enum class PrintTextSource : int { Text = 0, Html = 1 };

// Beside the base's: what a text that goes over pages prints on this one, and what is left.
class CPrintTextObjectState : public CPrintObjectState
{
public:
    void CopyFrom(const CPrintObjectBaseState& other) override;
    std::unique_ptr<CPrintObjectBaseState> CreateEmpty() const override { return std::make_unique<CPrintTextObjectState>(); }
    void Reset() override;
    void ResetForPage() override;

    bool HasRest() const { return split && split->HasRest(); }

    std::optional<CTextSplit> split;
};

// A text as it was when its page was laid out.
class CPrintRenderDataText : public CPrintRenderDataObject
{
public:
    QCString text;
    CFontElementPtr fontElement;
    // For a text that goes over pages.
    std::optional<CTextSplit> split;
};

// Prints a template whose placeholders are filled by its fields, which it owns:
//   %1 to %9, %(12)   a field's value
//   %1<%d/%m>         the same in another format
//   %1%               ends the placeholder, for a '<' or a placeholder right behind it
//   %%                a per cent sign
// A value is never read for placeholders. Without fields the template is printed as it stands.
//
// With AllowSplitCell a text that doesn't fit goes on on the next page. One that grows with
// its text and has no such leave moves there first, and is split where that can't help.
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
    // Both tell of the last BuildText.
    const QCString& GetBuiltText() const { return m_builtText; }
    virtual bool IsTextEmpty() const { return m_builtText.isEmpty(); }

    // In the place of the field at the index, else behind the last; returns the index.
    int SetField(CPrintTextFieldHolder field, int index = NewField);
    // The joined field lives as long as the tree.
    void SetJoinField(int index, CPrintTextField& joined);
    // Clones, in place of the own fields.
    void CopyFieldsFrom(const CPrintTextObject& other);
    int GetFieldCount() const { return static_cast<int>(m_fields.size()); }
    // Null beyond the last.
    CPrintTextField* GetField(int index) const;

    PrintTextSource GetTextSource() const { return m_textSource; }
    void SetTextSource(PrintTextSource source) { m_textSource = source; }
    // Whether <, > and & in values are written as entities.
    void SetEscapesValues(bool escapes) { m_escapesValues = escapes; }
    // An empty value takes the blank behind it along.
    void SetRemoveSpaceAfterNull(bool removes) { m_removesSpaceAfterNull = removes; }
    void SetTrim(bool trims) { m_trims = trims; }

    // --- Its look

    // The render data's, else the own; never null.
    virtual const CFontElementPtr& GetFontElement(const CPrintRenderDataText* data = nullptr) const;
    // Null changes nothing.
    void SetFontElement(CFontElementPtr element);

    const CDimensionalRect& GetInnerMargins() const { return m_innerMargins; }
    void SetInnerMargins(const CDimensionalRect& margins) { m_innerMargins.SetValuesFrom(margins); }
    // The inner margins in pixels, as the edges of a rectangle.
    QRect GetTextDeviceRect(const CPrintContext& context) const;
    // Those and the borders.
    QMargins GetInnerRect(const CPrintContext& context);
    void ApplyInnerRect(const CPrintContext& context, QRect& rect) { rect = rect.marginsRemoved(GetInnerRect(context)); }

    // From the top of the text's rectangle; one that isn't given takes it away.
    void SetBaseLine(const CDimensionalValue& distance) { m_baseLine = distance; }

    // Where the character stands in the text's rectangle; an offset of 0 means nowhere.
    void SetNumberAlign(const CUnitValue& offset, ZnChar character);
    const CUnitValue& GetNumberAlign() const { return m_numberAlign; }
    ZnChar GetAlignChar() const { return m_alignChar; }
    // In pixels; below 0 it counts digits.
    int GetOffsetInDevice(const CPrintContext& context) const;

    // Builds the text of an item anew, now that more is known. The object is at its repetition.
    void RefreshPageText(CPrintPageItem& item);

    // --- As a print object

    PrintObjectType GetObjectType() const override { return PrintObjectType::Text; }
    bool IsObjectType(PrintObjectType type) const override { return type == PrintObjectType::Text || type == GetObjectType(); }
    bool IsContentObject() const override { return true; }
    bool IsDataDependent() const override;
    unsigned GetAggregateFlags(AggregateOf whom) override;
    std::unique_ptr<CPrintObjectState> CreateState() override { return std::make_unique<CPrintTextObjectState>(); }

    bool PrepareLayout(CPrintFormatRequest& request) override;
    bool PlaceOnPage(CPrintOutput& output) override;
    bool FindText(CPrintFormatRequest& request) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    CPrintPageItem* AddToPage(CPrintFormatRequest& request) override;
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;

    void PrintObject(CPrintOutput& output) override;
    void Paint(CPrintOutput& output, const CPrintPageItem* item) override;

private:
    CPrintTextObjectState* GetTextState() { return static_cast<CPrintTextObjectState*>(GetState()); }
    bool IsHtml() const { return m_textSource == PrintTextSource::Html; }

    // Measuring, splitting and painting all go through these.
    std::unique_ptr<CTextLayout> LayOut(const QString& text, const CFontElement& element, const CPrintOutput& output, int width) const;
    static QFont GetFontOf(const CFontElement& element, const CPrintOutput& output);
    int GetNumberIndent(const QString& text, const QFontMetrics& metrics, const CPrintOutput& output) const;
    int GetBaseLineShift(int firstBaseLine, const CPrintOutput& output) const;

    bool HasRest();
    void FitHeight(CPrintOutput& output, CPrintTextObjectState& state);
    CTextSplit BeginSplit(const QString& text, int width, const CPrintOutput& output);
    bool FitText(CPrintFormatRequest& request, CPrintTextObjectState& state, CTextSplit split, int top);
    QTextCharFormat MakeRunFormat();

    void PaintText(CPrintOutput& output, const QString& text, const CFontElement& element, const QRect& rect) const;
    void PaintBand(CPrintOutput& output, const CTextSplit& split, const CFontElement& element, const QRect& rect);
    DrawTextFlags GetDrawTextFlags() const;

    QCString m_template;
    QCString m_builtText;
    std::vector<CPrintTextFieldHolder> m_fields;
    // Joins and expressions may still point to them.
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
    // While it is laid out: it didn't fit on the page before either.
    bool m_wasMoved = false;
    // While it is laid out: what FitHeight measured of a text that is higher than the free area.
    CTextSplit m_tallText;

    // The layout of the text whose bands are being painted, kept until the last of them. GUI thread.
    struct PaintedSplit
    {
        std::shared_ptr<const CTextLines> lines;
        std::unique_ptr<CTextLayout> layout;
    };
    PaintedSplit m_paintedSplit;
};
