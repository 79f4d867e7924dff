#pragma once

#include "agendareport/fields/CPrintField.h"

#include <memory>
#include <vector>

namespace Zadeve {

class CParts;

// Parses the field names of one kind of the agenda's objects. It never changes, so any thread may use it.
class CPrintItemParser
{
public:
    // The registry, which isn't owned, supplies the parsers for fields that lead to other objects.
    CPrintItemParser(const CParts& parts, ItemTp kind, std::vector<CPrintField> fields)
        : m_parts(parts), m_kind(kind), m_fields(std::move(fields))
    {
    }
    virtual ~CPrintItemParser() = default;

    ItemTp GetKind() const { return m_kind; }

    // Parses the field name at the position and any that follow it, such as "Course.Teacher.FullName". Returns null and
    // leaves the position alone when the object has no such field.
    CExpressionHolder ParseField(const ZnChar** position, const CExpressionHolder& object) const;

private:
    const CParts& m_parts;
    const ItemTp m_kind;
    const std::vector<CPrintField> m_fields;
};

// Is attached to an object's expression and passed on to variables that take the object, so that fields can be named
// after such a variable too.
class CObjectParser : public CExpressionOwner
{
public:
    explicit CObjectParser(const CPrintItemParser& parser) : m_parser(parser) {}

    CExpressionHolder ParseField(const ZnChar** position, const CExpressionHolder& object) const
    {
        return m_parser.ParseField(position, object);
    }
    int Notify(int, CExpression*) override { return 0; }

private:
    const CPrintItemParser& m_parser;
};

// The registry that owns the parsers of all kinds.
class CParts
{
public:
    CParts() { RegisterPrintParsers(); }
    Q_DISABLE_COPY(CParts)

    // Returns null for Unknown.
    const CPrintItemParser* Find(ItemTp kind) const;

private:
    void RegisterPrintParsers();

    std::vector<std::unique_ptr<CPrintItemParser>> m_parsers;
};

// Returns the kind that definitions call by this word, matching case, or Unknown.
ItemTp FindItemKind(const QString& word);

} // namespace Zadeve
