#pragma once

#include "app/hub/CLoginBase.h"
#include "platform/secrets/SecretStore.h"
#include "sync/SyncResult.h"

#include <QSettings>
#include <QUrl>

#include <functional>
#include <memory>

class CAppData;
class CNativeExternalLogin;

// The user's login at the school's web service: who the user is, and the credentials that prove it. The sign-in dialog
// reads and fills it. It is remembered between runs when the user wants that and the machine allows it.
class CLoginEx : public CLoginBase
{
    Q_OBJECT
    Q_PROPERTY(bool autoLoginAllowed READ IsAutoLoginAllowed CONSTANT)
    Q_PROPERTY(bool autoLogin READ IsAutoLogin WRITE SetAutoLogin NOTIFY Modified)
    Q_PROPERTY(QString schoolname READ GetSchoolname WRITE SetSchoolname NOTIFY Modified)
    Q_PROPERTY(QString username READ GetUsername WRITE SetUsername NOTIFY Modified)
    Q_PROPERTY(QString password READ GetPassword WRITE SetPassword NOTIFY Modified)
    Q_PROPERTY(QString errorMsg READ GetErrorMsg NOTIFY Modified)
    // What the user is told when the web service can't be reached.
    Q_PROPERTY(QString connectionErrorMsg READ GetConnectionErrorMsg NOTIFY Modified)
    // The web service's sign-in page for the embedded browser; empty when the service has none.
    Q_PROPERTY(QUrl signInPage READ GetSignInPage CONSTANT)
public:
    // The function that sends the sign-in request. It is called on worker B.
    using WebLogin = std::function<SyncResult(CLoginData&)>;

    // The hub, which is still under construction, and the key store must outlive the login.
    CLoginEx(CAppData& hub, KeyStore& keyStore, WebLogin webLogin);
    ~CLoginEx() override;

    // When the service doesn't answer, the stored login holds and the user works offline. A login that the service
    // refuses is forgotten.
    bool ReadStoredLogin() override;
    bool Login(bool force) override;
    bool IsAccepted() override;
    void Logout() override;
    CLoginData GetLoginData() const override;

    bool IsAutoLoginAllowed() const { return m_isAutoLoginAllowed; }
    bool IsAutoLogin() const { return m_isAutoLogin; }
    void SetAutoLogin(bool autoLogin);

    QString GetSchoolname() const { return m_data.schoolname; }
    QString GetUsername() const { return m_data.username; }
    QString GetPassword() const { return m_data.password; }
    QString GetErrorMsg() const { return m_data.errorMsg; }
    static QString GetConnectionErrorMsg();
    // Typing into any of these discards the login code of a browser sign-in.
    void SetSchoolname(const QString& name) { SetTyped(m_data.schoolname, name); }
    void SetUsername(const QString& name) { SetTyped(m_data.username, name); }
    void SetPassword(const QString& password) { SetTyped(m_data.password, password); }

    static QUrl GetSignInPage();

    // Takes the login code from the address at which a browser sign-in ends. False, and nothing changes, without a
    // code.
    Q_INVOKABLE bool parseLoginUrl(const QUrl& url);
    // Opens the sign-in page in the system's browser; nativeLoginSucceeded follows later. False when it can't be
    // opened.
    Q_INVOKABLE bool loginUsingNativeBrowser();

Q_SIGNALS:
    void nativeLoginSucceeded();

private:
    void SetTyped(QString& field, const QString& text);
    bool AskUser();
    SyncResult AskService(CLoginData& data);
    SyncResult SignIn();
    void StoreLogin();
    bool ReadRecord();
    void RemoveRecord();
    void ForgetUser();
    void TakeOverBrowserRequest();

    CAppData& m_hub;
    const WebLogin m_webLogin;
    QSettings m_settings;
    SecretStore m_secrets;
    // Only the texts in here count: the base class knows who the user is.
    CLoginData m_data;
    std::unique_ptr<CNativeExternalLogin> m_externalLogin;
    const bool m_isAutoLoginAllowed;
    bool m_isAutoLogin;
    // True when a login is stored but the key store didn't give it, perhaps only because it is locked.
    bool m_isRecordOutOfReach = false;
};
