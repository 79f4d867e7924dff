#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/SafeString.h"
#include "support/TestMain.h"

#include <QTest>

class StringBuildersTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void CollectsPiecesOfAnyLength();
    void BoundedTextsAreClipped();
    void ViewsGrowTheirOwner();
};

void StringBuildersTest::CollectsPiecesOfAnyLength()
{
    CSafeStringBuilder builder;
    QCOMPARE(builder.GetQCString(), QCString(u""));
    QString expected;
    for (const int length : {127, 1, 128, 3, 300}) {
        const QString piece(length, QChar('a' + length % 26));
        builder.AppendQString(piece);
        expected += piece;
        QCOMPARE(builder.GetQCString(), QCString(expected));
    }
    builder.Append(u"abcd", 10);
    builder.Append(nullptr);
    builder.AppendInt(-42);
    builder.AppendUInt64(255, 16);
    builder.AppendA("\xE9");
    QCOMPARE(builder.GetQCString(), QCString(expected + QString::fromUtf16(u"abcd-42ffé")));

    CSafeStringBuilderA narrow;
    narrow.AppendWide(u"€é", 2);
    QCOMPARE(QByteArray(narrow.GetText()), QByteArray("?\xE9"));
}

void StringBuildersTest::BoundedTextsAreClipped()
{
    CSafeString<260> path;
    path.Assign(ToZnChars(QString(300, 'x')));
    QCOMPARE(path.GetLength(), 259);
    QVERIFY(!path.ReverseFind('y').GetString());
    QCOMPARE(CSafeString<8>(u"1234567").GetLength(), 7);
    QCOMPARE(CSafeString<8>(u"12345678").GetLength(), 0);

    ZnChar field[4];
    QCOMPARE(CopyWideBounded(field, 4, u"abcdef", 6, true), 3);
    QCOMPARE(field[3], ZnChar(0));
    QCOMPARE(CopyWideBounded(field, 4, u"abcdef", 4, false), 4);
    QCOMPARE(field[3], ZnChar('d'));

    CSafeStringPtr view(field, 4);
    view.Assign(u"ab");
    view.AppendChar('c');
    view.AppendChar('d');
    view.InsertChar('e');
    QCOMPARE(ToQString(view.GetString()), QString("abc"));
}

void StringBuildersTest::ViewsGrowTheirOwner()
{
    CSafeStringAutoAlloc text(4);
    CSafeStringPtr cursor(text);
    for (int i = 0; i < 100; ++i)
        cursor.AppendAdvance(u"0123456789");
    QCOMPARE(text.GetLength(), 1000);

    CSafeStringAlloc fixed(4);
    fixed.Assign(u"abcdef");
    QCOMPARE(ToQString(fixed.GetString()), QString("abc"));
}

ZN_TEST(StringBuildersTest)
#include "StringBuildersTest.moc"
