#include "app/login/CLoginEx.h"

#include "app/hub/CAppData.h"
#include "app/hub/CMainWindowBase.h"
#include "app/login/BrowserPages.h"
#include "app/login/CLoginRecord.h"
#include "app/login/CNativeExternalLogin.h"
#include "base/core/IsGuiThread.h"
#include "sync/request/CWebLogin.h"

#include <QCoreApplication>
#include <QUrlQuery>

namespace {

const QString loginKey = QStringLiteral("Login");
const QString autoLoginKey = QStringLiteral("AutoLogin");

// The administrator of a shared computer can forbid remembered logins for all its users.
bool MayRememberLogins()
{
    const QSettings machine(QSettings::SystemScope, QCoreApplication::organizationName(),
        QCoreApplication::applicationName());
    return !machine.value(QStringLiteral("NoAutoLogin")).toBool();
}

} // namespace

CLoginEx::CLoginEx(CAppData& hub, KeyStore& keyStore, WebLogin webLogin)
    : m_hub(hub), m_webLogin(std::move(webLogin)), m_secrets(m_settings, keyStore),
      m_isAutoLoginAllowed(MayRememberLogins()),
      m_isAutoLogin(m_isAutoLoginAllowed && m_settings.value(autoLoginKey, true).toBool())
{
}

CLoginEx::~CLoginEx() = default;

QString CLoginEx::GetConnectionErrorMsg()
{
    return CWebLogin::GetConnectionErrorMsg();
}
QUrl CLoginEx::GetSignInPage()
{
    return BrowserPages::SignIn();
}

void CLoginEx::SetAutoLogin(bool autoLogin)
{
    if (std::exchange(m_isAutoLogin, autoLogin) != autoLogin)
        Q_EMIT Modified();
}

void CLoginEx::SetTyped(QString& field, const QString& text)
{
    field = text;
    m_data.loginCode.clear();
    Q_EMIT Modified();
}

CLoginData CLoginEx::GetLoginData() const
{
    CLoginData data = m_data;
    data.userType = GetUser()->type;
    data.userID = GetUser()->id;
    data.kwotelTeacherID = GetUser()->secondID;
    data.schoolID = GetSchoolID();
    return data;
}

SyncResult CLoginEx::AskService(CLoginData& data)
{
    Q_ASSERT(IsGuiThread());
    SyncResult result = SyncResult::Failed;
    m_hub.RunOnWorker([&] { result = m_webLogin(data); });
    return result;
}

bool CLoginEx::IsAccepted()
{
    CLoginData data = GetLoginData();
    return AskService(data) == SyncResult::Success;
}

SyncResult CLoginEx::SignIn()
{
    CLoginData data = GetLoginData();
    data.errorCode.clear();
    const SyncResult result = AskService(data);
    m_data = data;
    // Only a successful answer says who the user is.
    if (result == SyncResult::Success)
        SetUser(data.GetUser(), data.schoolID);
    else
        Q_EMIT Modified();
    return result;
}

bool CLoginEx::ReadStoredLogin()
{
    if (!m_isAutoLoginAllowed || !ReadRecord())
        return false;
    if (SignIn() == SyncResult::Success) {
        StoreLogin();
        return true;
    }
    if (m_data.errorCode.isEmpty() || m_data.errorCode == QLatin1String(CWebLogin::ConnectionFailed))
        return true;
    Logout();
    return false;
}

bool CLoginEx::ReadRecord()
{
    const QByteArray record = m_secrets.Read(loginKey);
    m_isRecordOutOfReach = record.isNull() && m_secrets.IsInKeyStore(loginKey);
    const std::optional<CLoginData> stored = CLoginRecord::Read(record);
    if (!stored || !stored->IsLoggedIn())
        return false;
    m_data = *stored;
    SetUser(stored->GetUser(), stored->schoolID);
    return true;
}

bool CLoginEx::Login(bool force)
{
    if (!force && ReadStoredLogin())
        return true;
    while (AskUser()) {
        if (SignIn() == SyncResult::Success) {
            StoreLogin();
            return true;
        }
    }
    // A user who gives up here stays signed out. But a stored login that merely couldn't be read is kept, and gets
    // another chance at the next start.
    if (m_isRecordOutOfReach)
        ForgetUser();
    else
        Logout();
    return false;
}

bool CLoginEx::AskUser()
{
    CMainWindowBase* const window = m_hub.GetMainWindow();
    const bool isAccepted = window && m_hub.GetStatus() != CHubStatus::Closing && window->AskLogin(this);
    m_externalLogin.reset();
    return isAccepted;
}

void CLoginEx::StoreLogin()
{
    const bool isKept = m_isAutoLoginAllowed && m_isAutoLogin;
    m_isRecordOutOfReach = false;
    if (!isKept)
        RemoveRecord();
    else if (!m_secrets.Store(loginKey, CLoginRecord::Write(GetLoginData())))
        qWarning("The login can't be remembered");
    m_settings.setValue(autoLoginKey, isKept);
}

void CLoginEx::RemoveRecord()
{
    m_isRecordOutOfReach = false;
    if (!m_secrets.Remove(loginKey))
        qWarning("The remembered login can't be removed from %s", qUtf8Printable(m_settings.fileName()));
}

void CLoginEx::Logout()
{
    Q_ASSERT(IsGuiThread());
    RemoveRecord();
    ForgetUser();
}

void CLoginEx::ForgetUser()
{
    m_data.schoolname.clear();
    m_data.username.clear();
    m_data.password.clear();
    m_data.loginCode.clear();
    CLogin::Logout();
}

// ---- in a browser

bool CLoginEx::parseLoginUrl(const QUrl& url)
{
    const QUrlQuery query(url);
    if (!query.hasQueryItem(QStringLiteral("LoginCode")))
        return false;
    const auto read = [&](const char* name) { return query.queryItemValue(QLatin1String(name), QUrl::FullyDecoded); };
    m_data.loginCode = read("LoginCode");
    m_data.schoolname = read("SchoolAbbreviation");
    m_data.username.clear();
    m_data.password.clear();
    SetUser(*GetUser(), read("SchoolID").toInt());
    if (CMainWindowBase* window = m_hub.GetMainWindow())
        window->Activate();
    return true;
}

bool CLoginEx::loginUsingNativeBrowser()
{
    if (!m_externalLogin) {
        m_externalLogin = std::make_unique<CNativeExternalLogin>();
        connect(m_externalLogin.get(), &CNativeExternalLogin::Succeeded, this, &CLoginEx::TakeOverBrowserRequest);
    }
    return m_externalLogin->Start();
}

void CLoginEx::TakeOverBrowserRequest()
{
    if (parseLoginUrl(m_externalLogin->GetRequestTarget()))
        Q_EMIT nativeLoginSucceeded();
}
