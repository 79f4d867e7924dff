#include "base/text/Accents.h"
#include "base/text/CXmlEscaper.h"
#include "base/text/TextEscapes.h"
#include "base/text/TextUtilities.h"
#include "base/text/WhiteSpace.h"
#include "expression/functions/CExpressionBinaryFoos.h"
#include "expression/nodes/Arithmetic.h"

#include <algorithm>

namespace {

// A function that makes one text from another.
class CTextFunction : public CExpressionFoo
{
public:
    using CExpressionFoo::CExpressionFoo;

    bool Evaluate(const CTypedValuePtr& target) final
    {
        QCString text;
        if (!Read(0, text))
            return false;
        const QCString result = Convert(text);
        return result.size() <= std::max(text.size(), MaxTextLength) && target.SetFromString(result);
    }

private:
    virtual QCString Convert(const QCString& text) const = 0;
};

class CExpressionFooCEscape : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return DecodeCEscapes(text.GetWideBuffer()); }
};

class CExpressionFooHtmlDecode : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override
    {
        CSafeStringBuilder out;
        for (const ZnChar* at = text.GetWideBuffer(); *at;) {
            if (*at == '&')
                CXmlEscaper::DecodeXmlEntity(&at, out);
            else
                out.AppendChar(*at++);
        }
        return out.GetQCString();
    }
};

class CExpressionFooHtmlEncode : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override
    {
        CSafeStringBuilder out;
        CXmlEscaper(CXmlEscaper::EscapeAll).EscapeXmlToBuilder(text.GetWideBuffer(), out);
        return out.GetQCString();
    }
};

// Replaces each run of white space with one space, also at the start and end of the text.
class CExpressionFooMergeWhiteCharacters : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override
    {
        QString merged;
        merged.reserve(text.size());
        bool wasWhite = false;
        for (const QChar character : text) {
            const bool isWhite = IsWhiteSpace(character.unicode());
            if (!isWhite || !wasWhite)
                merged.append(isWhite ? QChar(' ') : character);
            wasWhite = isWhite;
        }
        return merged;
    }
};

class CExpressionFooNormalizeFilename : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return MakeValidFileName(text.GetWideBuffer()); }
};

class CExpressionFooProperCase : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override
    {
        QCString result = text;
        TitleCase(result);
        return result;
    }
};

class CExpressionFooRemoveAccents : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return RemoveAccents(text); }
};

class CExpressionFooToLower : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return text.toLower(); }
};

class CExpressionFooToUpper : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return text.toUpper(); }
};

class CExpressionFooTrim : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override { return text.trimmed(); }
};

// Trims ASCII white space only, unlike Trim, which also removes the other white space of Unicode.
class CExpressionFooTrimNL : public CTextFunction
{
    using CTextFunction::CTextFunction;
    QCString Convert(const QCString& text) const override
    {
        constexpr ZnChar white[] = u" \t\n\v\f\r";
        QCString result = text;
        TrimRightChars(TrimLeftChars(result, white), white);
        return result;
    }
};

class CExpressionFooCompareNoCase : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString left, right;
        return Read(0, left) && Read(1, right) && target.SetFromInt(left.compare(right, Qt::CaseInsensitive));
    }
};

class CExpressionFooLeft : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text;
        int count = 0;
        return Read(0, text) && Read(1, count) && target.SetFromString(text.left(count));
    }
};

class CExpressionFooLen : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text;
        return Read(0, text) && target.SetFromInt(text.size());
    }
};

class CExpressionFooMid : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text;
        int start = 0;
        int count = -1;
        return Read(0, text) && Read(1, start) && ReadOptional(2, count)
               && target.SetFromString(text.mid(start, count));
    }
};

// Pos(text, wanted, start) gives the index of wanted, or -1. A negative start counts from the end.
class CExpressionFooPos : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text, wanted;
        int start = 0;
        return Read(0, text) && Read(1, wanted) && ReadOptional(2, start)
               && target.SetFromInt(text.indexOf(wanted, start));
    }
};

// PosReverse(text, wanted, limit) gives the index of the last occurrence that starts before limit, or -1.
class CExpressionFooPosReverse : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text, wanted;
        if (!Read(0, text) || !Read(1, wanted))
            return false;
        int limit = text.size();
        if (!ReadOptional(2, limit))
            return false;
        limit = std::min(limit, text.size());
        const bool canOccur = !wanted.isEmpty() && limit > 0;
        return target.SetFromInt(canOccur ? text.lastIndexOf(wanted, limit - 1) : -1);
    }
};

// Unlike QString::count, this leaves out matches that overlap an earlier one.
qint64 CountReplacements(const QString& text, const QString& from)
{
    if (from.isEmpty())
        return text.size() + 1;
    qint64 count = 0;
    for (int at = text.indexOf(from); at >= 0; at = text.indexOf(from, at + from.size()))
        ++count;
    return count;
}

class CExpressionFooReplace : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text, from, to;
        if (!Read(0, text) || !Read(1, from) || !Read(2, to))
            return false;
        const qint64 growth = to.size() > from.size() ? CountReplacements(text, from) * (to.size() - from.size()) : 0;
        return text.size() + growth <= MaxTextLength && target.SetFromString(text.replace(from, to));
    }
};

class CExpressionFooRight : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text;
        int count = 0;
        return Read(0, text) && Read(1, count) && target.SetFromString(text.right(count));
    }
};

// SkipFrom(text, separator) gives the text before the first separator.
class CExpressionFooSkipFrom : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        QCString text, separator;
        return Read(0, text) && Read(1, separator) && target.SetFromString(text.left(text.indexOf(separator)));
    }
};

} // namespace

void RegisterTextFunctions(CExpressionBinaryFoos& functions)
{
    constexpr ExpressionType text = ExpressionType::String;
    constexpr ExpressionType integer = ExpressionType::Long;
    functions.RegisterBuiltin("CEscape", CreateFunction<CExpressionFooCEscape, text>);
    functions.RegisterBuiltin("CompareNoCase", CreateFunction<CExpressionFooCompareNoCase, integer>);
    functions.RegisterBuiltin("HtmlDecode", CreateFunction<CExpressionFooHtmlDecode, text>);
    functions.RegisterBuiltin("HtmlEncode", CreateFunction<CExpressionFooHtmlEncode, text>);
    functions.RegisterBuiltin("Left", CreateFunction<CExpressionFooLeft, text>);
    functions.RegisterBuiltin("Len", CreateFunction<CExpressionFooLen, integer>);
    functions.RegisterBuiltin("MergeWhiteCharacters", CreateFunction<CExpressionFooMergeWhiteCharacters, text>);
    functions.RegisterBuiltin("Mid", CreateFunction<CExpressionFooMid, text>);
    functions.RegisterBuiltin("NormalizeFilename", CreateFunction<CExpressionFooNormalizeFilename, text>);
    functions.RegisterBuiltin("Pos", CreateFunction<CExpressionFooPos, integer>);
    functions.RegisterBuiltin("PosReverse", CreateFunction<CExpressionFooPosReverse, integer>);
    functions.RegisterBuiltin("ProperCase", CreateFunction<CExpressionFooProperCase, text>);
    functions.RegisterBuiltin("RemoveAccents", CreateFunction<CExpressionFooRemoveAccents, text>);
    functions.RegisterBuiltin("Replace", CreateFunction<CExpressionFooReplace, text>);
    functions.RegisterBuiltin("Right", CreateFunction<CExpressionFooRight, text>);
    functions.RegisterBuiltin("SkipFrom", CreateFunction<CExpressionFooSkipFrom, text>);
    functions.RegisterBuiltin("ToLower", CreateFunction<CExpressionFooToLower, text>);
    functions.RegisterBuiltin("ToUpper", CreateFunction<CExpressionFooToUpper, text>);
    functions.RegisterBuiltin("Trim", CreateFunction<CExpressionFooTrim, text>);
    functions.RegisterBuiltin("TrimNL", CreateFunction<CExpressionFooTrimNL, text>);
}
