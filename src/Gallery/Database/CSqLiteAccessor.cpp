#include "Gallery/Database/CSqLiteAccessor.h"

namespace ZnSqLite {

int CSqLiteAccessor::MoveFirst()
{
    return Fetch(ResetAndStep());
}
int CSqLiteAccessor::MoveNext()
{
    return Fetch(StepResult());
}

void CSqLiteAccessor::AddColumn(std::unique_ptr<CColumn> column)
{
    m_columns.push_back(std::move(column));
}

int CSqLiteAccessor::Fetch(int result)
{
    if (result == Row) {
        for (int i = 0; i < static_cast<int>(m_columns.size()) && i < GetColumnCount(); ++i)
            m_columns[static_cast<std::size_t>(i)]->Read(*this, i);
    }
    return result;
}

} // namespace ZnSqLite
