#pragma once

#include "agendareport/fields/CPrintField.h"

#include <memory>
#include <vector>

namespace Zadeve {

class CParts;

// Knows the word for one kind of the agenda's objects, and the fields of that kind. Never
// changes; any thread.
class CPrintItemParser
{
public:
    // The registry isn't owned; it knows the kinds that fields lead to.
    CPrintItemParser(const CParts& parts, ItemTp kind, std::vector<CPrintField> fields) : m_parts(parts), m_kind(kind), m_fields(std::move(fields)) {}
    virtual ~CPrintItemParser() = default;

    ItemTp GetKind() const { return m_kind; }

    // The field of the object whose name stands at the position, with the fields that follow
    // it: "Course.Teacher.FullName". Null, and the position stays, when there is none.
    CExpressionHolder ParseField(const ZnChar** position, const CExpressionHolder& object) const;

private:
    const CParts& m_parts;
    const ItemTp m_kind;
    const std::vector<CPrintField> m_fields;
};

// Goes along with an object into the variables that take it, so that its fields can be
// named there too.
class CObjectParser : public CExpressionOwner
{
public:
    explicit CObjectParser(const CPrintItemParser& parser) : m_parser(parser) {}

    CExpressionHolder ParseField(const ZnChar** position, const CExpressionHolder& object) const { return m_parser.ParseField(position, object); }
    int Notify(int, CExpression*) override { return 0; }

private:
    const CPrintItemParser& m_parser;
};

// The parsers of all kinds.
class CParts
{
public:
    CParts() { RegisterPrintParsers(); }
    Q_DISABLE_COPY(CParts)

    // Null for Unknown.
    const CPrintItemParser* Find(ItemTp kind) const;

private:
    void RegisterPrintParsers();

    std::vector<std::unique_ptr<CPrintItemParser>> m_parsers;
};

// The kind that a definition calls so, letter for letter; Unknown for any other word.
ItemTp FindItemKind(const QString& word);

} // namespace Zadeve
