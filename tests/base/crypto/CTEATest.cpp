#include "base/crypto/CSha256.h"
#include "base/crypto/CTEA.h"
#include "support/TestMain.h"

#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>

#include <functional>
#include <stdexcept>

namespace {

constexpr std::uint8_t StartVector[8] = {1, 2, 3, 4, 5, 6, 7, 8};

void SetKey(CTEA& cipher, const QByteArray& key, int chainMode = 0, int fillMode = 0)
{
    cipher.SetKeyBytes(key.constData(), key.size(), StartVector, chainMode, fillMode);
}

QByteArray Apply(CTEA& cipher, int (CTEA::*operation)(const CEncryptBuffer&, CEncryptBuffer&), QByteArray bytes)
{
    CEncryptBuffer buffer(reinterpret_cast<std::uint8_t*>(bytes.data()), bytes.size());
    (cipher.*operation)(buffer, buffer);
    return bytes;
}

int CaughtCode(const std::function<void()>& action)
{
    try {
        action();
    } catch (CEncryptionException* caught) {
        return std::unique_ptr<CEncryptionException>(caught)->GetCode();
    }
    return -1;
}

void WriteFile(const QString& path, const QByteArray& content)
{
    QFile file(path);
    QVERIFY(file.open(QIODevice::WriteOnly));
    file.write(content);
}

QByteArray ReadFile(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

} // namespace

class CTEATest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Published();
    void Chaining_data();
    void Chaining();
    void RollingKey();
    void RefusesWrongUse();
    void Digest();
    void Files_data();
    void Files();
    void RefusesDamagedFiles();
};

// Checks the cipher against a published XTEA test vector.
void CTEATest::Published()
{
    CTEA cipher;
    SetKey(cipher, QByteArray::fromHex("000102030405060708090a0b0c0d0e0f"));
    QCOMPARE(Apply(cipher, &CTEA::EncryptBuffer, "ABCDEFGH").toHex(), QByteArray("497df3d072612cb5"));
}

void CTEATest::Chaining_data()
{
    QTest::addColumn<int>("mode");
    QTest::addColumn<bool>("repeats");
    QTest::newRow("none") << 0 << true;
    QTest::newRow("CBC") << 1 << false;
    QTest::newRow("CFB") << 2 << false;
}

void CTEATest::Chaining()
{
    QFETCH(int, mode);
    CTEA cipher;
    SetKey(cipher, "secret", mode);
    const QByteArray plain("same textsame text and more text");
    QByteArray text = Apply(cipher, &CTEA::EncryptBuffer, plain.left(24));
    text += Apply(cipher, &CTEA::EncryptBuffer, plain.mid(24));
    cipher.ResetChain();
    QCOMPARE(Apply(cipher, &CTEA::DecryptBuffer, text), plain);
    cipher.ResetChain();
    const QByteArray twice = Apply(cipher, &CTEA::EncryptBuffer,
        "12345678"
        "12345678");
    QTEST(twice.left(8) == twice.mid(8), "repeats");
}

void CTEATest::RollingKey()
{
    CTEA cipher;
    cipher.SetRollingKey(true);
    SetKey(cipher, "0123456789abcdefghij");
    QCOMPARE(cipher.GetKeyLength(), 32);
    const QByteArray text = Apply(cipher, &CTEA::EncryptBuffer, QByteArray(24, 'x'));
    QCOMPARE(text.left(8), text.mid(16));

    CTEA second;
    SetKey(second, "ghij0123456789ab");
    QCOMPARE(Apply(second, &CTEA::EncryptBuffer, QByteArray(8, 'x')), text.mid(8, 8));
}

void CTEATest::RefusesWrongUse()
{
    CTEA cipher;
    QCOMPARE(CaughtCode([&] { cipher.ResetChain(); }), int(CEncryptionException::NoKey));
    QCOMPARE(CaughtCode([&] { SetKey(cipher, ""); }), int(CEncryptionException::EmptyKey));
    QCOMPARE(CaughtCode([&] { SetKey(cipher, "key", 3); }), int(CEncryptionException::BadChainMode));
    QCOMPARE(CaughtCode([&] { SetKey(cipher, "key", 0, -1); }), int(CEncryptionException::BadFillMode));
    SetKey(cipher, "key");
    QCOMPARE(CaughtCode([&] { Apply(cipher, &CTEA::EncryptBuffer, "twelve bytes"); }),
        int(CEncryptionException::BadLength));
    QCOMPARE(CaughtCode([&] { Apply(cipher, &CTEA::DecryptBuffer, ""); }), int(CEncryptionException::BadLength));

    ZnChar message[64] = {};
    QVERIFY(!CEncryptionException(CEncryptionException::NoKey).GetErrorMessage(message, 64));
    QVERIFY(CEncryptionException(CEncryptionException::BadLength).GetErrorMessage(message, 64));
    QCOMPARE(ToQString(message), QString("Encryption error 5"));
}

void CTEATest::Digest()
{
    CSha256 digest;
    CTeaSignature signature;
    digest.AddData("a", 1);
    digest.AddData("bc", 2);
    digest.FinalDigest(signature);
    QCOMPARE(QByteArray(reinterpret_cast<char*>(signature.GetData()), signature.GetLength()).toHex(),
        QByteArray("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"));
    QVERIFY_EXCEPTION_THROWN(digest.FinalDigest(signature), std::runtime_error);
    QVERIFY_EXCEPTION_THROWN(digest.AddData("", 0), std::runtime_error);
}

void CTEATest::Files_data()
{
    QTest::addColumn<int>("size");
    QTest::addColumn<bool>("signature");
    QTest::addColumn<bool>("prefix");
    QTest::addColumn<int>("enciphered");
    QTest::addColumn<int>("deciphered");
    QTest::newRow("plain") << 1000 << false << false << 1152 << 1152;
    QTest::newRow("prefix") << 1000 << false << true << 1152 << 1000;
    QTest::newRow("full chunk") << 380 << false << true << 384 << 380;
    QTest::newRow("all") << 381 << true << true << 800 << 381;
    QTest::newRow("empty, prefix") << 0 << false << true << 384 << 0;
    QTest::newRow("empty") << 0 << true << false << 32 << 0;
}

void CTEATest::Files()
{
    QFETCH(int, size);
    QFETCH(bool, signature);
    QFETCH(bool, prefix);
    QFETCH(int, deciphered);
    const QTemporaryDir folder;
    const QString plain = folder.filePath("plain");
    const QString cipherText = folder.filePath("cipher");
    const QString back = folder.filePath("back");
    QByteArray content(size, 'a');
    WriteFile(plain, content);

    CTEA cipher;
    SetKey(cipher, "secret", CEncryptionBase::ChainCbc, CEncryptionBase::FillSpace);
    cipher.SetSignature(signature);
    cipher.SetLengthPrefix(prefix);
    QVERIFY(cipher.EncryptFile(plain, cipherText));
    QTEST(int(QFileInfo(cipherText).size()), "enciphered");
    QCOMPARE(cipher.CheckFileKeyKeepPosition(cipherText), signature);
    QVERIFY(cipher.DecryptFile(cipherText, back));
    QCOMPARE(ReadFile(back), content.leftJustified(deciphered, ' '));
}

void CTEATest::RefusesDamagedFiles()
{
    const QTemporaryDir folder;
    const QString cipherText = folder.filePath("cipher");
    const QString back = folder.filePath("back");
    WriteFile(folder.filePath("plain"), QByteArray(1000, 'a'));
    WriteFile(back, "precious");
    CTEA cipher;
    cipher.SetLengthPrefix(true);
    SetKey(cipher, "secret");
    QVERIFY(cipher.EncryptFile(folder.filePath("plain"), cipherText));

    CTEA other;
    SetKey(other, "another");
    QVERIFY(!other.CheckFileKey(cipherText));
    QCOMPARE(CaughtCode([&] { static_cast<void>(other.DecryptFile(cipherText, back)); }),
        int(CEncryptionException::WrongKey));
    QCOMPARE(ReadFile(back), QByteArray("precious"));

    const QByteArray whole = ReadFile(cipherText);
    for (const int length : {32, 32 + 384, 32 + 384 + 100, whole.size() - 1}) {
        WriteFile(cipherText, whole.left(length));
        QVERIFY(!cipher.DecryptFile(cipherText, back));
    }
    QVERIFY(!cipher.DecryptFile(folder.filePath("missing"), back));
}

ZN_TEST(CTEATest)
#include "CTEATest.moc"
