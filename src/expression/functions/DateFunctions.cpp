#include "expression/functions/CExpressionBinaryFoos.h"

namespace {

class CExpressionFooAddDays : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        COleDateTime date;
        int days = 0;
        return Read(0, date) && Read(1, days)
               && target.SetFromDate(date.IsValid() ? COleDateTime(date.GetQDateTime().addDays(days)) : date);
    }
};

// Date(year, month, day), optionally followed by hour, minute and second.
class CExpressionFooDate : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        int parts[6] = {};
        for (int i = 0; i < 6; ++i) {
            if (!(i < 3 ? Read(i, parts[i]) : ReadOptional(i, parts[i])))
                return false;
        }
        if (!QTime::isValid(parts[3], parts[4], parts[5]))
            return false;
        COleDateTime date;
        return date.SetDateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]) == 0
               && target.SetFromDate(date);
    }
};

template<int (QDate::*getter)() const> class CDatePart : public CExpressionFoo
{
    using CExpressionFoo::CExpressionFoo;
    bool Evaluate(const CTypedValuePtr& target) override
    {
        COleDateTime date;
        return Read(0, date) && target.SetFromInt((date.GetDate().*getter)());
    }
};

using CExpressionFooDay = CDatePart<&QDate::day>;
using CExpressionFooMonth = CDatePart<&QDate::month>;
using CExpressionFooYear = CDatePart<&QDate::year>;

} // namespace

void RegisterDateFunctions(CExpressionBinaryFoos& functions)
{
    functions.RegisterBuiltin("AddDays", CreateFunction<CExpressionFooAddDays, ExpressionType::Date>);
    functions.RegisterBuiltin("Date", CreateFunction<CExpressionFooDate, ExpressionType::Date>);
    functions.RegisterBuiltin("Day", CreateFunction<CExpressionFooDay, ExpressionType::Long>);
    functions.RegisterBuiltin("Month", CreateFunction<CExpressionFooMonth, ExpressionType::Long>);
    functions.RegisterBuiltin("Year", CreateFunction<CExpressionFooYear, ExpressionType::Long>);
}
