#pragma once

#include <QMultiHash>
#include <QPair>

#include <memory>
#include <vector>

class CPrintCollection;
class CPrintObject;
struct CPrintFormatRequest;

// A relation: it records that an object's layout depends on something that is only known later, such as another object
// or the number of pages. It holds no layout and owns no print object.
class CPrintRelatedObject
{
public:
    enum class Kind { Plain, RelatedObjects, NumberOfPages, ObjectLink };
    using Ends = QPair<const void*, const void*>;
    // A relation's mode is the CDefinitionSource::Mode of the expression that made it; ConditionMode is that of a
    // PrintIf. CPrintRelatedObjects always has RelatedObjectsMode.
    static constexpr int ConditionMode = 3;
    static constexpr int RelatedObjectsMode = 7;

    explicit CPrintRelatedObject(int mode) : m_mode(mode) {}
    virtual ~CPrintRelatedObject() = default;

    int GetMode() const { return m_mode; }

    // Called after the children were laid out. Sets RunAgain when they have to be laid out once more.
    virtual void UpdateRequest(CPrintFormatRequest&) {}
    // False while the page can't be painted yet, because the relation may still change it.
    virtual bool IsReady(CPrintFormatRequest&, CPrintCollection&) { return true; }
    virtual bool MayForceRelayout() const { return m_mode == ConditionMode; }
    // Called once, when every object of the definition has been made.
    virtual bool ResolveAfterLoad() { return false; }
    virtual bool Involves(const CPrintObject*) const { return false; }
    // True when the relation starts from this object, that is, when the object depends on another.
    virtual bool IsSource(const CPrintObject*) const { return false; }
    virtual Kind GetKind() const { return Kind::Plain; }
    virtual bool Equals(const CPrintRelatedObject& other) const
    {
        return m_mode == other.m_mode && GetKind() == other.GetKind();
    }
    // The objects that the relation connects. Equal relations have equal ends, which a list uses as a hash key.
    virtual Ends GetEnds() const { return {}; }

private:
    int m_mode;
};

// The relation for an object that is printed or left out depending on another object.
class CPrintRelatedObjects : public CPrintRelatedObject
{
public:
    CPrintRelatedObjects(CPrintObject& dependent, CPrintObject& source)
        : CPrintRelatedObject(RelatedObjectsMode), m_dependent(&dependent), m_source(&source)
    {
    }

    void UpdateRequest(CPrintFormatRequest& request) override;
    bool MayForceRelayout() const override { return true; }
    bool Involves(const CPrintObject* object) const override { return object == m_dependent || object == m_source; }
    bool IsSource(const CPrintObject* object) const override { return object == m_dependent; }
    Kind GetKind() const override { return Kind::RelatedObjects; }
    bool Equals(const CPrintRelatedObject& other) const override;
    Ends GetEnds() const override { return {m_dependent, m_source}; }

private:
    CPrintObject* m_dependent;
    CPrintObject* m_source;
};

// Owns the relations of a collection. A relation may be added during a walk over the list, which happens when a delayed
// expression is parsed.
class CPrintRelatedList
{
public:
    // Returns the relation that is kept: an equal one that was already there, or else the given one.
    CPrintRelatedObject& AddUnique(std::unique_ptr<CPrintRelatedObject> relation);
    int GetCount() const { return static_cast<int>(m_relations.size()); }

    // True when any relation may ask for the objects to be laid out again.
    bool AnyReports() const;
    // Calls UpdateRequest on every relation.
    void RunAll(CPrintFormatRequest& request);
    // Calls IsReady on every relation, also after one has returned false.
    bool AreAllReady(CPrintFormatRequest& request, CPrintCollection& collection);
    // True when a relation starts from this object, that is, when it depends on another.
    bool Concerns(const CPrintObject* object) const;
    // Calls ResolveAfterLoad on every relation.
    void ResolveAll();

private:
    std::vector<std::unique_ptr<CPrintRelatedObject>> m_relations;
    QMultiHash<CPrintRelatedObject::Ends, CPrintRelatedObject*> m_byEnds;
};
