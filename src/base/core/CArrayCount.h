#pragma once

#include <QVector>

// A QVector whose Add returns the new item's index, and whose SetAt grows the vector when needed.
template<class T> class CArrayCount : public QVector<T>
{
public:
    using QVector<T>::QVector;

    int Add(const T& item)
    {
        this->append(item);
        return this->size() - 1;
    }

    // Grows the vector when index lies beyond its end; the gap is filled with default values.
    void SetAt(int index, const T& item)
    {
        if (index >= this->size())
            this->resize(index + 1);
        (*this)[index] = item;
    }
};
