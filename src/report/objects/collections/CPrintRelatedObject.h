#pragma once

#include <QMultiHash>
#include <QPair>

#include <memory>
#include <vector>

class CPrintCollection;
class CPrintObject;
struct CPrintFormatRequest;

// That the layout of an object depends on something that is only known later: another object,
// the number of pages. It holds no layout of its own, and owns no object.
class CPrintRelatedObject
{
public:
    enum class Kind { Plain, RelatedObjects, NumberOfPages, ObjectLink };
    using Ends = QPair<const void*, const void*>;
    // The mode of a relation that a condition made, and that of two related objects. The others
    // are the modes in which expressions are parsed.
    static constexpr int ConditionMode = 3;
    static constexpr int RelatedObjectsMode = 7;

    explicit CPrintRelatedObject(int mode) : m_mode(mode) {}
    virtual ~CPrintRelatedObject() = default;

    int GetMode() const { return m_mode; }

    // After the children were laid out; sets RunAgain when they have to be once more.
    virtual void UpdateRequest(CPrintFormatRequest&) {}
    virtual bool IsReady(CPrintFormatRequest&, CPrintCollection&) { return true; }
    virtual bool MayForceRelayout() const { return m_mode == ConditionMode; }
    // Once every object of the definition is there.
    virtual bool ResolveAfterLoad() { return false; }
    virtual bool Involves(const CPrintObject*) const { return false; }
    // Whether the relation starts from the object: that is the one that depends.
    virtual bool IsSource(const CPrintObject*) const { return false; }
    virtual Kind GetKind() const { return Kind::Plain; }
    virtual bool Equals(const CPrintRelatedObject& other) const { return m_mode == other.m_mode && GetKind() == other.GetKind(); }
    // What the relation ties together. Equal relations have equal ends, by which a list finds them.
    virtual Ends GetEnds() const { return {}; }

private:
    int m_mode;
};

// Whether one object is printed depends on another.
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

// Owns relations. One may be added while the list is walked: a delayed expression does so.
class CPrintRelatedList
{
public:
    // Returns the one that is kept: an equal one that was there, else this one.
    CPrintRelatedObject& AddUnique(std::unique_ptr<CPrintRelatedObject> relation);
    int GetCount() const { return static_cast<int>(m_relations.size()); }

    // Whether one MayForceRelayout.
    bool AnyReports() const;
    // UpdateRequest of all.
    void RunAll(CPrintFormatRequest& request);
    // All are asked.
    bool AreAllReady(CPrintFormatRequest& request, CPrintCollection& collection);
    // Whether one IsSource.
    bool Concerns(const CPrintObject* object) const;
    // ResolveAfterLoad of all.
    void ResolveAll();

private:
    std::vector<std::unique_ptr<CPrintRelatedObject>> m_relations;
    QMultiHash<CPrintRelatedObject::Ends, CPrintRelatedObject*> m_byEnds;
};
