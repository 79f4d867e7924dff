#include "TableReport.h"

#include "report/definitions/expressions/CPrintExpressionGetters.h"
#include "report/definitions/expressions/CPrintExpressionParse.h"
#include "report/definitions/items/CRepeat.h"
#include "report/definitions/tables/CPrintDocumentGrid.h"
#include "report/objects/repeat/CPrintDataParam.h"
#include "report/objects/repeat/CPrintRepeat.h"

#include <numeric>

namespace {

class Numbers : public CPrintRepeat
{
public:
    using Item = CPrintDataParamPtr<int, 99>;

    Numbers(CPrintObject* parent, unsigned count) : CPrintRepeat(parent), m_numbers(count)
    {
        std::iota(m_numbers.begin(), m_numbers.end(), 1);
    }

    int current = 0;

private:
    void CollectRepetitions(CPrintOutput*) override
    {
        for (const int& number : m_numbers)
            OfferItem(Item(&number));
    }
    void SetCurrentItem(const CPrintDataParam& item) override { current = *Item::GetObject(item); }

    std::vector<int> m_numbers;
};

class NumbersItem : public CPrintDocumentFile::CRepeat
{
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override
    {
        return std::make_unique<Numbers>(context.parent, std::exchange(partCount, 0));
    }
};

Numbers* FindNumbers(CPrintObject* object)
{
    while (object && !dynamic_cast<Numbers*>(object))
        object = object->GetParent();
    return static_cast<Numbers*>(object);
}

class NumbersDocument : public CPrintDocumentGrid
{
public:
    NumbersDocument(CPrintObjects& root, const QString& path)
        : CPrintDocumentGrid(nullptr, "Documents", "Zadeve", path, &root)
    {
    }

private:
    void InitKeywordTables() override
    {
        CPrintDocumentGrid::InitKeywordTables();
        GetObjectKinds().Add({{"Numbers", &MakeItem<NumbersItem>}});
    }

    CExpressionHolder ParseIdentifier(const ZnChar** position, CDefinitionSource& source) override
    {
        Numbers* numbers = FindNumbers(source.object);
        if (numbers && CPrintExpressionParse::TakeWord(position, u"Outer"))
            numbers = FindNumbers(numbers->GetParent());
        else if (!CPrintExpressionParse::TakeWord(position, u"Number"))
            return {};
        return CExpressionHolder(new CPrintExpressionGlobal<Numbers, ExpressionType::Long>(numbers,
            [](Numbers& found) { return found.current; }));
    }
};

QString Object(const QString& kind, const QString& body)
{
    return "{ " + kind + " | " + body + " | } | ";
}

} // namespace

TableReport::TableReport(const QString& text)
    : TestReport(QString(Object("PageSetup", "Papersize=A4 | Margin=100 100 100 100") + text).replace(" | ", "\n"))
{
    makeDocument = [](CPrintObjects& root, const QString& path) {
        return std::make_unique<NumbersDocument>(root, path);
    };
}

QStringList TableReport::Pages() const
{
    QStringList pages;
    for (int number = 1; number <= PageCount(); ++number)
        pages += Page(number).Lines().join('/');
    return pages;
}

QStringList TableReport::Words() const
{
    return Pages().join(' ').replace('/', ' ').split(' ', Qt::SkipEmptyParts);
}

bool RenderAndKeep(TestReport& report)
{
    const bool isRendered = report.Render();
    const QString folder = qEnvironmentVariable("ZN_TEST_PICTURES");
    for (int number = 1; number <= std::min(report.PageCount(), 6) && !folder.isEmpty(); ++number)
        report.Page(number).Image().save(
            QString("%1/%2-%3-%4.png").arg(folder, QTest::currentTestFunction(), QTest::currentDataTag()).arg(number));
    return isRendered;
}

QString Column(const QString& body)
{
    return Object("Column", body);
}

QString Grid(const QString& body)
{
    return Object("Grid", "Extent=ExtentTop | " + body);
}

QString Cell(const QString& text, const QString& more)
{
    return Object("Cell", "Formula=" + text + " | " + more);
}

QString Header(const QString& text, const QString& more)
{
    return Object("Header", "Formula=" + text + " | " + more);
}

QString Footer(const QString& text, const QString& more)
{
    return Object("Footer", "Formula=" + text + " | " + more);
}

QString NumberedCells(const QString& prefix, int count, const QString& more)
{
    return Object("Numbers", QString("Parts=%1 | ").arg(count) + Cell(prefix + "%1", "Expression=Number | " + more));
}

QStringList Numbered(const QString& prefix, int count)
{
    QStringList words;
    for (int number = 1; number <= count; ++number)
        words += prefix + QString::number(number);
    return words;
}
