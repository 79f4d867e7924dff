#include "sample-school/protocol/Cipher.h"
#include "support/TestMain.h"

#include <QTest>

class CipherTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void AgreesWithTheService();
    void RefusesWhatAnotherKeyEnciphered();
};

void CipherTest::AgreesWithTheService()
{
    const Cipher cipher("stand-in key for tests");
    const QByteArray text = "School=demo&User=jan&Password=geheim&Code=";
    const QByteArray enciphered = QByteArray::fromHex(
        "bf9a1bb068f6c98c87cf54bbcf83c0f800a4940c2a227a43dbeb775538433753228ad5cfb961111eea89b6fc2eddeba0");
    QCOMPARE(cipher.Encipher(text).toHex(), enciphered.toHex());
    QCOMPARE(cipher.Decipher(enciphered).value_or("nothing"), text);
}

void CipherTest::RefusesWhatAnotherKeyEnciphered()
{
    const Cipher cipher("one key");
    QVERIFY(!cipher.Decipher(Cipher("another key").Encipher("School=demo")));
    QVERIFY(!cipher.Decipher("no block at all"));
    QVERIFY(!cipher.Decipher({}));
}

ZN_TEST(CipherTest)
#include "CipherTest.moc"
