#include "grid/editing/CellInput.h"

#include "base/text/CNumberSeparators.h"
#include "expression/nodes/ExpressionOperator.h"
#include "grid/cells/CCellValue.h"

namespace {

bool IsDigitOf(QChar character, int radix)
{
    return QLatin1String("0123456789abcdefghijklmnopqrstuvwxyz", radix).contains(character.toLower());
}

bool IsUnsigned(CellKind kind)
{
    return kind == CellKind::UShort || kind == CellKind::UInteger || kind == CellKind::UInt64;
}

bool IsDecimalMark(QChar character)
{
    return character == '.' || character == ',' || character == QChar(GetDecimalPointCRT());
}

} // namespace

bool AcceptsCharacter(const CCellValue& value, QChar character)
{
    const CellKind kind = value.GetKind();
    if (!IsNumericKind(kind) || value.flags & (CellFlag::ListInput | CellFlag::CellCallback | CellFlag::Expression))
        return true;
    if (character == '-')
        return !IsUnsigned(kind);
    if (IsOperatorChar(character.unicode()) || IsDigitOf(character, value.GetRadix()))
        return true;
    switch (kind) {
    case CellKind::Double:
    case CellKind::Float: return IsDecimalMark(character) || character.toLower() == 'e';
    case CellKind::Decimal:
    case CellKind::Currency: return IsDecimalMark(character);
    // A blank separates the whole number from the fraction.
    case CellKind::Fraction: return character == ' ';
    default: return false;
    }
}

bool NeedsParsing(const CCellValue& value)
{
    const CellKind kind = value.GetKind();
    return !value.text.isEmpty() && !value.flags.testFlag(CellFlag::CellCallback)
           && (IsNumericKind(kind) || kind == CellKind::Date || kind == CellKind::Colour);
}
