#include "report/objects/repeat/ListReport.h"

#include "report/definitions/items/CInstantiateContext.h"
#include "report/definitions/items/CRepeat.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/definitions/tables/CPrintExpressionGridParse.h"
#include "report/objects/repeat/CPrintDataParam.h"
#include "report/objects/repeat/CPrintRepeat.h"

namespace {

constexpr int ItemsProperty = 1000;
using WordParam = CPrintDataParamPtr<QString, 1>;

class ListRepeat : public CPrintRepeat
{
public:
    ListRepeat(CPrintObject* parent, QStringList words) : CPrintRepeat(parent), m_words(std::move(words)) {}

    QString current;

private:
    void CollectRepetitions(CPrintOutput*) override
    {
        for (const QString& word : m_words)
            OfferItem(WordParam(&word));
    }
    void SetCurrentItem(const CPrintDataParam& item) override
    {
        if (const QString* word = WordParam::GetObject(item))
            current = *word;
    }

    const QStringList m_words;
};

class ListItem : public CPrintDocumentFile::CRepeat
{
    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override
    {
        if (id != ItemsProperty)
            CRepeat::SetProperty(id, value, document);
        else if (!value.startsWith('#'))
            m_words = value.split(' ', Qt::SkipEmptyParts);
        for (int number = 1; id == ItemsProperty && value.startsWith('#') && number <= value.midRef(1).toInt();
             ++number)
            m_words.append(QString::number(number));
    }
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override
    {
        return std::make_unique<ListRepeat>(context.parent, m_words);
    }

    QStringList m_words;
};

class ItemNode : public CExpression
{
public:
    ItemNode(ListRepeat& repeat, bool isIndex) : m_repeat(repeat), m_isIndex(isIndex) {}

    ExpressionType GetResultType() const override { return m_isIndex ? ExpressionType::Long : ExpressionType::String; }
    bool Evaluate(const CTypedValuePtr& target) override
    {
        return m_isIndex ? target.SetFromInt(m_repeat.GetStateStore()->index)
                         : m_repeat.current != "?" && target.SetFromString(m_repeat.current);
    }

private:
    ListRepeat& m_repeat;
    const bool m_isIndex;
};

ListRepeat* FindRepeat(CPrintObject* object)
{
    while (object && !dynamic_cast<ListRepeat*>(object))
        object = object->GetParent();
    return static_cast<ListRepeat*>(object);
}

class ListParser : public CPrintExpressionGridParse
{
public:
    using CPrintExpressionGridParse::CPrintExpressionGridParse;

private:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override
    {
        ListRepeat* const nearest = FindRepeat(GetEnvironmentObject(environment));
        if (nearest && TakeWord(position, u"Item"))
            return new ItemNode(*nearest, TakeMark(position, '.') && TakeWord(position, u"Index"));
        if (nearest && TakeWord(position, u"Outer"))
            return new ItemNode(*FindRepeat(nearest->GetParent()), false);
        return CPrintExpressionGridParse::ParseIdentifier(position, environment);
    }
};

class ListDocument : public CPrintDocumentGrid
{
public:
    using CPrintDocumentGrid::CPrintDocumentGrid;

    void InitKeywordTables() override
    {
        CPrintDocumentGrid::InitKeywordTables();
        GetObjectKinds().Add({{"Repeat", &MakeItem<ListItem>}});
        GetProperties().Add({{"Items", ItemsProperty}});
    }
    CExpressionHolder CreateExpression(const ZnChar** position, CDefinitionSource& source) override
    {
        source.SetDocument(this);
        return ListParser(source).ParseText(position);
    }
};

} // namespace

ListReport::ListReport(const QString& text) : TestReport(QString(text).replace(" | ", "\n"))
{
    makeDocument = [this](CPrintObjects& root, const QString& path) {
        return std::make_unique<ListDocument>(GetDocument(), "Documents", "Zadeve", path, &root);
    };
}

QString ListReport::Pages()
{
    if (!Render())
        return "failed: " + Messages().join('\n');
    QStringList pages;
    for (const QStringList& texts : PageTexts())
        pages.append(texts.join(' '));
    return pages.join(" / ");
}
