#include "expression/CVariableParse.h"
#include "expression/nodes/CExpressionBindingList.h"

#include <QDateTime>

// The first byte chooses how numbers are read, and the rest is the expression's text. Whatever tree that gives must
// tell its type, evaluate into every kind of variable and restore the variables it assigned, without a crash.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    if (size == 0)
        return 0;
    CVariableParse host;
    host.SetExpectedType(static_cast<ExpressionType>(data[0] % 16));
    host.SetDecimalSeparator(data[0] & 0x80 ? ' ' : data[0] & 0x40 ? ',' : '.');
    const QCString text = QString::fromUtf8(reinterpret_cast<const char*>(data) + 1, static_cast<int>(size) - 1);
    const ZnChar* position = text.GetWideBuffer();
    while (const auto expression = host.ParseSource(&position, false)) {
        CExpressionBindingList before;
        expression->Visit(before);
        expression->GetResultType();
        for (int type = 0; type <= 20; ++type) {
            CExpressionVariant value(static_cast<ExpressionType>(type));
            expression->EvaluateAs(value.GetTypedPtr());
            CSafeStringBuilder out;
            value.GetTypedPtr().FormatDebugText(out);
            value.ChangeType(static_cast<ExpressionType>(data[0] % 20));
        }
        before.RefreshAll();
        if (!*position)
            break;
    }
    return 0;
}
