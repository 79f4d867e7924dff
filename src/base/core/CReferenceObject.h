#pragma once

#include <QCoreApplication>
#include <QObject>

#include <atomic>

// The count word of a shared object. It may be used from any thread. A new object
// has no reference; the first holder that takes it makes one.
class CReferencer
{
public:
    // An object that no release deletes: it outlives its holders.
    static constexpr int StaticMarker = 0x10000000;
    // An object embedded in another one, which ends it.
    static constexpr int NoDeleteMarker = 0x20000000;

    CReferencer() = default;
    // A copy of a counted object is an object of its own, without references.
    CReferencer(const CReferencer&) {}
    CReferencer& operator=(const CReferencer&) { return *this; }

    int AddRef() const { return ++m_count; }

    // Never deletes; 0 tells that the last reference went. A static object without
    // references stays as it is.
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

// An object that deletes itself when its last reference goes. Made with new and
// handed to a CReferencePtr at once.
class CReferenceObject : public CReferencer
{
public:
    virtual ~CReferenceObject() = default;

    // Returns 0 after the deletion.
    int Release() const;
    // Takes the static marker away; deletes the object when nobody holds it.
    void ReleaseStatic();
};

// Holds one reference. One pointer wide; copies count.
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

// The same counting for classes that derive from QObject and CReferencer. They are
// deleted by their own event loop, or at once while the application closes down.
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
