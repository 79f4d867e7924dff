#include "base/core/CException.h"
#include "base/core/SystemErrors.h"
#include "base/core/UserHooks.h"
#include "support/TestMain.h"

#include <QTest>

#include <cerrno>

class CExceptionTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void KnowsItsKind();
    void ClipsItsMessage();
    void AsksThroughTheHook();
    void SystemErrors();
};

void CExceptionTest::KnowsItsKind()
{
    try {
        ThrowMemoryException();
    } catch (ZentaException::CException* caught) {
        const std::unique_ptr<ZentaException::CException> exception(caught);
        QVERIFY(exception->IsKindOf(&ZentaException::CMemoryException::Class));
        QVERIFY(exception->IsKindOf(&CCheckClassDerivates::Class));
        QVERIFY(!exception->IsKindOf(&ZentaException::CUserException::Class));
        QVERIFY(!exception->IsKindOf(nullptr));
    }
}

void CExceptionTest::ClipsItsMessage()
{
    ZnChar buffer[10];
    QVERIFY(ZentaException::CException().GetErrorMessage(buffer, 10));
    QCOMPARE(ToQString(buffer), QString("Unspecifi"));
}

void CExceptionTest::AsksThroughTheHook()
{
    ZentaException::CException exception;
    QCOMPARE(exception.ReportError(0, {}), int(UserHooks::Cancel));
    QString shown;
    UserHooks::SetAsker([&](const QString& title, const QString& text, int flags) {
        shown = title + '|' + text + '|' + QString::number(flags);
        return int(UserHooks::No);
    });
    QCOMPARE(exception.ReportError(0x24, {}), int(UserHooks::No));
    UserHooks::SetAsker({});
    QCOMPARE(shown, QString("File exception|Unspecified error occured.|36"));
}

void CExceptionTest::SystemErrors()
{
    QCOMPARE(GetSystemErrorText(ENOENT), QCString("No such file or directory"));
    QCOMPARE(GetSystemErrorText(1234567), QCString("Undocumented error 1234567(0x12d687)"));
    ZnChar buffer[64] = {};
    QVERIFY(!GetSystemErrorText(1234567, buffer, 32));
    QVERIFY(GetSystemErrorText(0x80000001, buffer, 64));
    QCOMPARE(ToQString(buffer), QString("Undocumented error 2147483649(0x80000001)"));
}

ZN_TEST(CExceptionTest)
#include "CExceptionTest.moc"
