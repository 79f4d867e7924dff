#include "base/crypto/CStringEncryptor.h"
#include "base/crypto/WordScrambling.h"
#include "support/TestMain.h"

#include <QTest>

namespace {

CStringEncryptor MakeEncryptor(const char* key)
{
    CScrambledBlob scrambled;
    scrambled.ScrambleTextPlain(key);
    return CStringEncryptor(scrambled.GetData(), scrambled.GetLength());
}

} // namespace

class CStringEncryptorTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void MatchesTheService();
    void RoundTrip_data();
    void RoundTrip();
    void KeepsTheLargestSize();
    void ReadsForeignBytes();
};

void CStringEncryptorTest::MatchesTheService()
{
    CStringEncryptor encryptor = MakeEncryptor("stand-in key for tests");
    encryptor.EncryptQCString("School=demo&User=jan&Password=geheim&Code=");
    QCOMPARE(encryptor.GetOutputBytes().toHex(),
        QByteArray("bf9a1bb068f6c98c87cf54bbcf83c0f800a4940c2a227a43dbeb775538433753228ad5cfb961111eea89b6fc2eddeba0"));
}

void CStringEncryptorTest::RoundTrip_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<int>("size");
    QTest::addColumn<QString>("expected");
    QTest::newRow("empty") << QString() << 8 << QString("");
    QTest::newRow("fits") << "1234" << 8 << "1234";
    QTest::newRow("one more") << "12345" << 16 << "12345";
    QTest::newRow("beyond Latin-1") << "café €" << 16 << "café ?";
}

void CStringEncryptorTest::RoundTrip()
{
    QFETCH(QString, text);
    CStringEncryptor encryptor = MakeEncryptor("key");
    encryptor.EncryptQCString(text);
    const QByteArray cipher = encryptor.GetOutputBytes();
    QTEST(cipher.size(), "size");
    QString plain;
    encryptor.DecryptToQString(cipher.constData(), cipher.size(), plain);
    QTEST(plain, "expected");
}

void CStringEncryptorTest::KeepsTheLargestSize()
{
    CStringEncryptor encryptor = MakeEncryptor("key");
    encryptor.EncryptAnsiText("a text of 20 letters");
    QCOMPARE(encryptor.GetOutput().GetLength(), 24);
    encryptor.EncryptWideText(u"abc");
    const QByteArray cipher = encryptor.GetOutputBytes();
    QCOMPARE(cipher.size(), 24);
    char text[2];
    QCOMPARE(encryptor.DecryptToBuffer(cipher.constData(), cipher.size(), text, 2), 2);
    QCOMPARE(QByteArray(text, 2), QByteArray("ab"));
}

// A length that lies about the bytes behind it must not be believed.
void CStringEncryptorTest::ReadsForeignBytes()
{
    CStringEncryptor encryptor = MakeEncryptor("key");
    for (int i = 0; i < 50; ++i) {
        const QByteArray bytes(16, static_cast<char>(i));
        QString text;
        encryptor.DecryptToQString(bytes.constData(), bytes.size(), text);
        QVERIFY(text.size() <= 12);
    }
}

ZN_TEST(CStringEncryptorTest)
#include "CStringEncryptorTest.moc"
