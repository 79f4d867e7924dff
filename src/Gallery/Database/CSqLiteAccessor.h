#pragma once

#include "Gallery/Database/CSqLiteStatement.h"

#include <memory>
#include <vector>

class CXmlWriteBase;

namespace ZnSqLite {

// Ties a column to a field of the caller's: see ColumnBindings.h.
class CColumn
{
public:
    virtual ~CColumn() = default;

    virtual void Read(const CSqLiteStatement& statement, int column) = 0;
    // As an element; nothing for the value that stands for NULL.
    virtual void Write(CXmlWriteBase& xml) const = 0;
};

// A statement that reads its rows one after the other. Fields that are bound get the
// columns of each row.
class CSqLiteAccessor : public CSqLiteStatement
{
public:
    // Row, Done or a failure.
    int MoveFirst();
    int MoveNext();

    // The fields must live as long as this object reads.
    void AddColumn(std::unique_ptr<CColumn> column);

private:
    int Fetch(int result);

    std::vector<std::unique_ptr<CColumn>> m_columns;
};

} // namespace ZnSqLite
