#pragma once

#include <QCoreApplication>
#include <QObject>

#include <atomic>

// The reference count of a shared object, with two marker bits in the same word. Any thread may use it. A new object
// starts at 0, and its first holder adds the first reference.
class CReferencer
{
public:
    // Marks an object that outlives its holders, so that no Release deletes it.
    static constexpr int StaticMarker = 0x10000000;
    // Marks an object that is a member of another object and is destroyed with it.
    static constexpr int NoDeleteMarker = 0x20000000;

    CReferencer() = default;
    // A copy of a counted object is an object of its own, without references.
    CReferencer(const CReferencer&) {}
    CReferencer& operator=(const CReferencer&) { return *this; }

    int AddRef() const { return ++m_count; }

    // Returns the new count, which is 0 when the last reference is gone, and never deletes the object. A static object
    // without references stays unchanged.
    int Release() const;

    void MarkStatic() { m_count |= StaticMarker; }
    bool ClearStatic() { return (m_count &= ~StaticMarker) == 0; }
    void MarkNoDelete() { m_count |= NoDeleteMarker; }
    void ClearNoDelete() { m_count &= ~NoDeleteMarker; }

    int GetReferenceWord() const { return m_count; }

protected:
    ~CReferencer() = default;

private:
    mutable std::atomic<int> m_count{0};
};

// An object that deletes itself when its last reference is released. Create it with new and hand it to a CReferencePtr
// at once.
class CReferenceObject : public CReferencer
{
public:
    virtual ~CReferenceObject() = default;

    // Returns 0 when the object was deleted.
    int Release() const;
    // Takes the static marker away; deletes the object when nobody holds it.
    void ReleaseStatic();
};

// A smart pointer that holds one reference to its object; each copy adds another.
template<class T> class CReferencePtr
{
public:
    CReferencePtr() = default;
    CReferencePtr(std::nullptr_t) {}
    CReferencePtr(T* object) : m_object(object)
    {
        if (m_object)
            m_object->AddRef();
    }
    CReferencePtr(const CReferencePtr& other) : CReferencePtr(other.m_object) {}
    CReferencePtr(CReferencePtr&& other) noexcept : m_object(other.m_object) { other.m_object = nullptr; }
    template<class U> CReferencePtr(const CReferencePtr<U>& other) : CReferencePtr(other.get()) {}
    ~CReferencePtr()
    {
        if (m_object)
            m_object->Release();
    }

    CReferencePtr& operator=(CReferencePtr other) noexcept
    {
        std::swap(m_object, other.m_object);
        return *this;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    explicit operator bool() const { return m_object != nullptr; }

    friend bool operator==(const CReferencePtr& a, const CReferencePtr& b) { return a.m_object == b.m_object; }
    friend bool operator!=(const CReferencePtr& a, const CReferencePtr& b) { return a.m_object != b.m_object; }

private:
    T* m_object = nullptr;
};

template<class T> using CReferenceHolder = CReferencePtr<T>;

// The functions below release objects that derive from both QObject and CReferencer. Such an object is deleted by its
// own event loop, or at once while the application is closing down.
template<class Object> void DeleteQObject(Object* object)
{
    if (QCoreApplication::closingDown())
        delete object;
    else
        object->deleteLater();
}

template<class Object> int ReleaseQObjectReference(Object* object)
{
    const int left = object->CReferencer::Release();
    if (left == 0)
        DeleteQObject(object);
    return left;
}

template<class Object> int ReleaseQObjectStatic(Object* object)
{
    if (object->ClearStatic())
        DeleteQObject(object);
    else
        return object->GetReferenceWord();
    return 0;
}
