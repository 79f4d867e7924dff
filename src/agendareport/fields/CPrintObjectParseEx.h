#pragma once

#include "agendareport/fields/CPrintItemParser.h"
#include "report/definitions/tables/CPrintExpressionGridParse.h"
#include "report/objects/base/CPrintParentInfo.h"

namespace Zadeve {

// An expression node that yields a repeat's current object at the moment of evaluation.
class CPrintExpressionObject : public CExpression
{
public:
    CPrintExpressionObject(const CPrintFoundData& current, const CPrintItemParser& parser);

    bool Evaluate(const CTypedValuePtr& target) override
    {
        return m_current && target.SetFromObjectPointer(*m_current.address);
    }
    ExpressionType GetResultType() const override { return ExpressionType::Object; }
    int GetObjectKind() const override { return static_cast<int>(m_kind); }
    CExpressionTypedRoot* LookupCurrentObject(int kind, int number) override
    {
        return LookupCurrentAddress(kind, number) ? *m_current.address : nullptr;
    }
    bool LookupCurrentAddress(int kind, int number) override;

private:
    CPrintFoundData m_current;
    const ItemTp m_kind;
};

// Adds the agenda's objects to the expressions of a report: Hour.Course.Teacher.FullName,
// Parent.Day.Date, Object(Name).Student.Name, [Info.Text], and the fields of an object that a
// variable holds. Lives for one expression.
class CPrintObjectParseEx : public CPrintExpressionGridParse
{
public:
    // Both arguments must outlive the parser, and the registry must also outlive the parsed expression.
    CPrintObjectParseEx(const CParts& parts, CDefinitionSource& context)
        : CPrintExpressionGridParse(context), m_parts(parts)
    {
    }

protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;

private:
    // Where the search for a current object begins.
    struct Start
    {
        CPrintObject* object = nullptr;
        // The name behind "Object" if no object has it yet.
        QCString unknownName = {};
    };

    const CPrintItemParser* FindItemParser(const QString& word) const { return m_parts.Find(FindItemKind(word)); }
    // Reads any "Parent." and "Object(Name)." steps, moving `start` along, and returns the word that follows them.
    QCString ReadPath(const ZnChar** at, Start& start) const;
    CExpressionHolder ParseItem(const ZnChar** at, const CPrintItemParser& parser, CPrintObject* start) const;
    CExpressionHolder ParseOtherName(const ZnChar** position, const CExpressionParseEnvironment* environment);

    const CParts& m_parts;
};

} // namespace Zadeve
