#pragma once

#include "Gallery/Database/CSqLiteStatement.h"

#include <memory>
#include <vector>

class CXmlWriteBase;

namespace ZnSqLite {

// Ties a column of a query to a variable of the caller. ColumnBindings.h has the implementations.
class CColumn
{
public:
    virtual ~CColumn() = default;

    virtual void Read(const CSqLiteStatement& statement, int column) = 0;
    // Writes the variable as an XML element, or nothing when it holds the value that stands for NULL.
    virtual void Write(CXmlWriteBase& xml) const = 0;
};

// A statement that steps through its rows and copies each row's columns into the variables bound with AddColumn.
class CSqLiteAccessor : public CSqLiteStatement
{
public:
    // Both return Row, Done or an error code.
    int MoveFirst();
    int MoveNext();

    // Binds the next column. Its variable must live as long as this object reads rows.
    void AddColumn(std::unique_ptr<CColumn> column);

private:
    int Fetch(int result);

    std::vector<std::unique_ptr<CColumn>> m_columns;
};

} // namespace ZnSqLite
