#pragma once

#include <QVector>

// A vector whose additions tell the index, and that grows to any index written to.
template<class T> class CArrayCount : public QVector<T>
{
public:
    using QVector<T>::QVector;

    int Add(const T& item)
    {
        this->append(item);
        return this->size() - 1;
    }

    // Places between the old end and index are default values.
    void SetAt(int index, const T& item)
    {
        if (index >= this->size())
            this->resize(index + 1);
        (*this)[index] = item;
    }
};
