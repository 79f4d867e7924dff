#include "base/core/CExpressionTypedRoot.h"
#include "expression/values/CExpressionValueHolder.h"
#include "expression/values/CExpressionVariant.h"
#include "support/LocaleScope.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QLocale>
#include <QTest>

#include <cmath>
#include <limits>

// Tests the conversions between value types, and the order in which values sort.
class ConversionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void WholeNumbers();
    void RealNumbers();
    void MoneyAndFractions();
    void Texts();
    void Dates();
    void Bytes();
    void References();
    void ChangeType();
    void Order();
    void NaturalOrder_data();
    void NaturalOrder();
    void SortedValues();
};

namespace {

template<class Target, class Source> Target As(Source value)
{
    Target target{};
    return ConvertValue(target, value) ? target : throw std::runtime_error("no conversion");
}

} // namespace

void ConversionTest::WholeNumbers()
{
    QCOMPARE(As<std::uint64_t>(-1), std::numeric_limits<std::uint64_t>::max());
    QCOMPARE(As<std::uint64_t>(4294967295u), std::uint64_t(4294967295));
    QCOMPARE(As<std::uint8_t>(300), std::uint8_t(44));
    QCOMPARE(As<CCurrency>(300000).GetValue(), std::int64_t(3000000000));
    QCOMPARE(As<CCurrency>(std::int64_t(300000)).GetValue(), std::int64_t(300000));
    QCOMPARE(As<QCString>(4294967291u), QCString("4294967291"));
    QCOMPARE(As<CFraction>(std::int16_t(-5)), CFraction(-5));
}

void ConversionTest::RealNumbers()
{
    QCOMPARE(As<int>(-2.9f), -2);
    QCOMPARE(As<int>(1e20), std::numeric_limits<int>::max());
    QCOMPARE(As<std::int64_t>(-1e300), std::numeric_limits<std::int64_t>::min());
    QCOMPARE(As<unsigned>(std::nan("")), 0u);
    QCOMPARE(As<CCurrency>(-1.23456).GetValue(), std::int64_t(-12346));
    QVERIFY(As<CCurrency>(1e300).IsNull());
    QCOMPARE(As<QCString>(1e7), QCString("1e+07"));
    double number = 1;
    COleDateTime date;
    CTypedValuePtr(&date).SetFromDoubleOrDate(2);
    CTypedValuePtr(&number).SetFromDoubleOrDate(2);
    QCOMPARE(date.GetDate(), QDate(1900, 1, 1));
    QCOMPARE(number, 2.0);
}

void ConversionTest::MoneyAndFractions()
{
    QCOMPARE(As<int>(CCurrency(-123456)), -12);
    QCOMPARE(As<std::int64_t>(CCurrency(50000000000000)), std::int64_t(5000000000));
    QCOMPARE(As<CFraction>(CCurrency(123456)), CFraction(12));
    QCOMPARE(As<QCString>(CCurrency(CCurrency::Null)), QCString());
    QCOMPARE(As<std::int64_t>(CFraction(-7, 2)), std::int64_t(-3));
    QCOMPARE(As<CCurrency>(CFraction(7, 2)).GetValue(), std::int64_t(35000));
    QCOMPARE(As<int>(CFraction()), 0);
    QVERIFY(As<CCurrency>(CFraction()).IsNull());
}

void ConversionTest::Texts()
{
    QCOMPARE(As<int>(QCString(" -7x")), -7);
    QCOMPARE(As<unsigned>(QCString("3000000000")), 3000000000u);
    QCOMPARE(As<std::uint64_t>(QCString("-7")), std::uint64_t(-7));
    QCOMPARE(As<double>(QCString("12.5")), 12.5);
    const LocaleScope dutch{QLocale(QLocale::Dutch, QLocale::Netherlands)};
    QCOMPARE(As<double>(QCString("12,5")), 12.5);
    QCOMPARE(As<CCurrency>(QCString("12.50")).GetValue(), std::int64_t(125000));
    QCOMPARE(As<CCurrency>(QCString("1.250,05")).GetValue(), std::int64_t(12500500));
    QCOMPARE(As<CCurrency>(QCString("900000000000000,0001")).GetValue(), std::int64_t(9000000000000000001));
    QCOMPARE(CTypedValuePtr(std::make_unique<QCString>("1,5").get()).GetAsDouble(), 1.5);
}

void ConversionTest::Dates()
{
    const COleDateTime noon(2023, 3, 15, 12, 0, 0);
    QCOMPARE(As<double>(noon), 45000.5);
    QCOMPARE(As<int>(noon), 45000);
    QCOMPARE(As<COleDateTime>(QCString("45000.5")), noon);
    QCOMPARE(As<int>(COleDateTime()), 0);
}

void ConversionTest::Bytes()
{
    CByteBlock block;
    QVERIFY(CTypedValuePtr(&block).SetFromInt(0x01020304));
    QCOMPARE(block.GetSize(), 4u);
    QVERIFY(CTypedValuePtr(&block).SetFromDouble(1));
    QCOMPARE(block.GetSize(), 8u);
    QVERIFY(CTypedValuePtr(&block).SetFromByte(7));
    QCOMPARE(block.GetSize(), 8u);
    QCOMPARE(block.GetData()[0], static_cast<unsigned char>(7));
    int number = 5;
    QVERIFY(!CTypedValuePtr(&number).SetFromValue(&block));
    QCOMPARE(number, 5);
}

// No number or text of a definition may end up as the address of an object.
void ConversionTest::References()
{
    CExpressionTypedRoot object, other;
    const CObjectReference reference = &object;
    CObjectReference target = &other;
    const CTypedValuePtr typed(ExpressionType::Object, &target);
    QVERIFY(!typed.SetFromInt(5) && !typed.SetFromString("140737488355328") && !typed.SetFromDouble(5));
    QCOMPARE(target, CObjectReference(&other));
    QVERIFY(typed.SetFromInt(0));
    QCOMPARE(target.address, quintptr(0));
    QVERIFY(typed.SetFromPointer(reference));
    QCOMPARE(target, reference);
    QVERIFY(!CTypedValuePtr(ExpressionType::OtherObject, &target).SetFromObjectPointer({}));
    int flag = 0;
    QVERIFY(CTypedValuePtr(ExpressionType::Bool, &flag).SetFromObjectPointer(reference));
    QCOMPARE(flag, 1);
}

void ConversionTest::ChangeType()
{
    const auto changed = [](auto value, ExpressionType type) {
        CExpressionVariant variant{CTypedValuePtr(&value)};
        return variant.ChangeType(type) ? variant : CExpressionVariant();
    };
    QCOMPARE(changed(5, ExpressionType::Currency).As<CCurrency>(), CCurrency(5));
    QCOMPARE(changed(QCString("5"), ExpressionType::Currency).As<CCurrency>(), CCurrency(5));
    QCOMPARE(changed(CCurrency(12345), ExpressionType::String).As<QCString>(), QCString("12345"));
    QCOMPARE(changed(COleDateTime(2.0), ExpressionType::String).As<QCString>(), QCString("2"));
    QCOMPARE(changed(CFraction(7, 2), ExpressionType::Long).As<int>(), 4);
    QCOMPARE(changed(CFraction(600, 2), ExpressionType::Byte).GetType(), ExpressionType::None);
    QCOMPARE(changed(CFraction(1, 2), ExpressionType::Bool).As<int>(), 1);
    QCOMPARE(changed(5, ExpressionType::Bool).GetType(), ExpressionType::None);
    QCOMPARE(changed(5, ExpressionType::Object).GetType(), ExpressionType::None);
    CExpressionVariant block(ExpressionType::Bytes);
    block.GetTypedPtr().SetFromShort(-2);
    QVERIFY(block.ChangeType(ExpressionType::Long));
    QCOMPARE(block.As<int>(), -2);
}

void ConversionTest::Order()
{
    const auto isOrdered = [](auto a, auto b) {
        const CExpressionVariant first{CTypedValuePtr(&a)};
        const CExpressionVariant second{CTypedValuePtr(&b)};
        return first.IsLess(second) && !second.IsLess(first) && first.IsNotEqual(second);
    };
    QVERIFY(isOrdered(9, QCString("1")));
    QVERIFY(isOrdered(QCString("B"), QCString("a")));
    QVERIFY(isOrdered(CCurrency(1), CCurrency(CCurrency::Null)));
    QVERIFY(isOrdered(CFraction(), CFraction(-5)));
    QVERIFY(isOrdered(COleDateTime(), COleDateTime(1.0)));
    QVERIFY(isOrdered(1e300, std::nan("")));

    const auto list = [](std::initializer_list<int> numbers) {
        CGlobalUniqueItem item;
        for (int number : numbers)
            item.Append(CExpressionVariant(CTypedValuePtr(&number)));
        return item;
    };
    QVERIFY(list({9, 9}).IsLess(list({1, 1, 1})));
    QVERIFY(list({1, 2}).IsLess(list({1, 3})) && !list({1, 3}).IsLess(list({1, 2})));
    QVERIFY(list({1, 2}).IsEqual(list({1, 2})) && !list({1, 2}).IsLess(list({1, 2})));
}

void ConversionTest::NaturalOrder_data()
{
    QTest::addColumn<QString>("larger");
    QTest::newRow("a9") << "a10";
    QTest::newRow("a10x") << "a109";
    QTest::newRow("a09b") << "a9c";
    QTest::newRow("a9999999998") << "a9999999999";
    QTest::newRow("") << "a";
    QTest::newRow("ab") << "abc";
}

void ConversionTest::NaturalOrder()
{
    QFETCH(QString, larger);
    const QString smaller = QTest::currentDataTag();
    QVERIFY(IsTextLessNatural(smaller, larger));
    QVERIFY(!IsTextLessNatural(larger, smaller));
    QVERIFY(!IsTextLessNatural(larger, larger));
}

void ConversionTest::SortedValues()
{
    const auto holder = [](ExpressionType type, const char* text) {
        CExpressionValueHolder value = CExpressionValueHolder::CreateForType(type);
        value->GetTypedPtr().SetFromString(text);
        return value;
    };
    const auto nine = holder(ExpressionType::String, "9");
    const auto ten = holder(ExpressionType::String, "10");
    QVERIFY(ten->IsLess(*nine) && nine->IsLessNatural(*ten));
    const auto number = holder(ExpressionType::Bool, "7");
    QVERIFY(number->IsLess(*nine) && !number->IsEqual(*nine));
    QCOMPARE(number->GetType(), ExpressionType::Bool);
    QCOMPARE(number->GetTypedPtr().type, ExpressionType::Long);
    QCOMPARE(number->GetTypedPtr().As<int>(), 7);
    QVERIFY(CExpressionValueHolder::CreateForType(ExpressionType::Currency)->GetTypedPtr().As<CCurrency>().IsNull());
    QVERIFY(!CExpressionValueHolder::CreateForType(ExpressionType::Bytes));
    QVERIFY(!CExpressionValueHolder::CreateForType(static_cast<ExpressionType>(20)));
}

ZN_TEST(ConversionTest)
#include "ConversionTest.moc"
