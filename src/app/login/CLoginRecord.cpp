#include "app/login/CLoginRecord.h"

#include "base/crypto/WordScrambling.h"

#include <QStringList>
#include <QUrl>

namespace {

// Older records end before the eighth field, the browser's login code.
constexpr int leastFields = 7;

// A text may hold the separator, and characters that scrambling doesn't know.
QString Escape(const QString& text)
{
    return QString::fromLatin1(QUrl::toPercentEncoding(text));
}
QString Unescape(const QString& text)
{
    return QUrl::fromPercentEncoding(text.toLatin1());
}

} // namespace

QByteArray CLoginRecord::Write(const CLoginData& login)
{
    const QStringList fields{QString::number(login.userType), QString::number(login.userID), Escape(login.schoolname),
        Escape(login.username), Escape(login.password), QString::number(login.kwotelTeacherID),
        QString::number(login.schoolID), Escape(login.loginCode)};
    CScrambledBlob blob;
    blob.ScrambleTextMarked(fields.join(';'));
    return blob.GetBytes();
}

std::optional<CLoginData> CLoginRecord::Read(const QByteArray& record)
{
    const QStringList fields = CScrambledData(record).ToQCStringMarked().split(';');
    if (fields.size() < leastFields)
        return {};
    CLoginData login;
    login.userType = fields[0].toInt();
    if (login.userType == 0)
        login.userType = Zadeve::UserType::Teacher;
    login.userID = fields[1].toInt();
    login.schoolname = Unescape(fields[2]);
    login.username = Unescape(fields[3]);
    login.password = Unescape(fields[4]);
    login.kwotelTeacherID = fields[5].toInt();
    login.schoolID = fields[6].toInt();
    login.loginCode = Unescape(fields.value(7));
    return login;
}
