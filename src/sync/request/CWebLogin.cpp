#include "sync/request/CWebLogin.h"

#include "base/files/CFileErrorData.h"
#include "base/files/CTemporaryFile.h"
#include "base/text/NumberText.h"
#include "model/base/CUserNoQObject.h"
#include "platform/files/PrivateFolder.h"
#include "sync/CSyncHost.h"
#include "sync/request/CReplyReader.h"
#include "sync/request/CRequestText.h"

#include <QCoreApplication>

namespace {

enum class Element { None, Error, User, KwotelTeacher, SchoolID };

constexpr struct
{
    const char* name;
    Element element;
    int userType;
} elements[] = {
    {"Error", Element::Error, 0},
    {"Student", Element::User, Zadeve::UserType::Student},
    {"Teacher", Element::User, Zadeve::UserType::Teacher},
    {"User", Element::User, Zadeve::UserType::User},
    {"KwotelTeacher", Element::KwotelTeacher, 0},
    {"SchoolID", Element::SchoolID, 0},
};

QString Translate(const char* text)
{
    return QCoreApplication::translate("CWebLogin", text);
}

QString MessageOf(const QString& code)
{
    if (code == QLatin1String(CReplyReader::SignOutCode))
        return Translate(QT_TRANSLATE_NOOP("CWebLogin", "Ongeldige schoolafkorting"));
    if (code.contains(QLatin1String("Password")))
        return Translate(QT_TRANSLATE_NOOP("CWebLogin", "Ongeldige gebruikersnaam/wachtwoord (foutcode %1)")).arg(code);
    return Translate(QT_TRANSLATE_NOOP("CWebLogin", "foutcode %1")).arg(code);
}

// Returns what the element that has just begun stands for. An unknown element inside an error is part of that error.
Element OpenElement(const CReplyReader& reply, Element current, CLoginData& login)
{
    for (const auto& entry : elements) {
        if (!reply.IsNamed(entry.name))
            continue;
        if (entry.element == Element::User)
            login.userType = entry.userType;
        return entry.element;
    }
    return current == Element::Error ? current : Element::None;
}

// The reply of the service is stored in this folder first.
QString GetFolderErrorMsg()
{
    return Translate(
        QT_TRANSLATE_NOOP("CWebLogin", "Aanmelden mislukt. In de map %1 kan geen bestand worden geschreven."))
        .arg(TemporaryFolderPath());
}

void SetError(CLoginData& login, const QString& code, const QString& message)
{
    login.errorCode = code;
    login.errorMsg = message;
}

} // namespace

QString CWebLogin::GetConnectionErrorMsg()
{
    return QCoreApplication::translate("CHttpBase",
        "Aanmelden mislukt. Controleer je internetverbinding of probeer later opnieuw.");
}

SyncResult CWebLogin::Login(CLoginData& login)
{
    PostRequestText(CRequestText().AddLogin(login).Fill(GetRequestFormat()));
    const CTemporaryFile reply;
    if (!reply.IsMade()) {
        SetError(login, ConnectionFailed, GetFolderErrorMsg());
        return SyncResult::NotDone;
    }
    CZnErrorDataPtr result = Open();
    if (!IsFailure(result))
        result = QueryToFile(reply.GetPath());
    if (IsFailure(result)) {
        const bool isFileFailure = result->GetKind() == CFileErrorData::Kind;
        SetError(login, ConnectionFailed, isFileFailure ? GetFolderErrorMsg() : GetConnectionErrorMsg());
        return SyncResult::NotDone;
    }
    return ReadReply(reply.GetPath(), login);
}

SyncResult CWebLogin::ReadReply(const QString& path, CLoginData& login)
{
    SyncResult result = SyncResult::Failed;
    Element element = Element::None;
    CReplyReader reply;
    if (reply.Open(path)) {
        while (reply.ReadNext()) {
            if (reply.IsStart())
                element = OpenElement(reply, element, login);
            if (!reply.IsText())
                continue;
            const int number = WideToLong(reply.GetText());
            switch (element) {
            case Element::Error:
                SetError(login, reply.GetValue(), MessageOf(reply.GetValue()));
                result = SyncResult::NotDone;
                break;
            case Element::User:
                SetError(login, {}, {});
                login.userID = number;
                result = SyncResult::Success;
                break;
            case Element::KwotelTeacher: login.kwotelTeacherID = number; break;
            case Element::SchoolID: login.schoolID = number; break;
            case Element::None: break;
            }
        }
    }
    if (result == SyncResult::Failed)
        SetError(login, {}, Translate(QT_TRANSLATE_NOOP("CWebLogin", "Inloggen mislukte.")));
    return result;
}
