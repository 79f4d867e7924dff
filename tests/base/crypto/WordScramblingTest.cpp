#include "base/crypto/WordScrambling.h"
#include "support/TestMain.h"

#include <QTest>

class WordScramblingTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Stable();
    void RoundTrip_data();
    void RoundTrip();
    void ChecksTheMarker();
    void Seals();
};

// Users' stored records were written with these bytes.
void WordScramblingTest::Stable()
{
    CScrambledBlob blob;
    blob.ScrambleTextMarked("demo;jan;geheim");
    QCOMPARE(blob.GetBytes().toHex(), QByteArray("010000007ff3a2d2e577edfe8caa1439320d8fa1"));
}

void WordScramblingTest::RoundTrip_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("size");
    QTest::newRow("empty") << "" << 4;
    QTest::newRow("part word") << "hello" << 8;
    QTest::newRow("whole words") << "12345678" << 12;
    QTest::newRow("beyond the tables") << QString(150, QChar(0xE9)) << 152;
}

void WordScramblingTest::RoundTrip()
{
    QFETCH(QString, text);
    QFETCH(int, size);
    CScrambledBlob blob;
    blob.ScrambleTextPlain(text);
    QCOMPARE(blob.GetLength(), size);
    QCOMPARE(CScrambledData(blob.GetBytes()).ToQCString(), QCString(text));
    CSafeStringAllocBase<char, true> buffer;
    QVERIFY(UnscrambleToStringPlain(blob.GetData(), size, buffer));
    QCOMPARE(QString::fromLatin1(buffer.GetString()), text);

    blob.ScrambleTextMarked(text);
    QCOMPARE(blob.GetLength(), size + 4);
    QCOMPARE(CScrambledData(blob.GetBytes()).ToQCStringMarked(), QCString(text));
}

void WordScramblingTest::ChecksTheMarker()
{
    CScrambledBlob blob;
    blob.ScrambleTextPlain("a record without one");
    QVERIFY(UnscrambleToQCStringMarked(blob.GetData(), blob.GetLength()).isEmpty());
    QVERIFY(UnscrambleToQCStringMarked("\1", 1).isEmpty());
    CSafeStringChar<8> small;
    QVERIFY(!UnscrambleToStringPlain(blob.GetData(), blob.GetLength(), small));
}

void WordScramblingTest::Seals()
{
    CScrambledBlob first;
    CScrambledBlob second;
    for (const QString& text : {QString("x"), QString("wachtwoord"), QString(0xFFFF, 'z')}) {
        QVERIFY(first.SealText(text) && second.SealText(text));
        QVERIFY(first.GetBytes() != second.GetBytes());
        QCOMPARE(UnsealTextToQCString(first.GetData(), first.GetLength()), QCString(text));
        QVERIFY(UnsealTextToQCString(first.GetData(), first.GetLength() - 8).isEmpty());
    }
    QVERIFY(!first.SealText(QString(0x10000, 'z')));
    QVERIFY(first.SealText({}));
    QVERIFY(UnsealTextToQCString(first.GetData(), first.GetLength()).isEmpty());
}

ZN_TEST(WordScramblingTest)
#include "WordScramblingTest.moc"
