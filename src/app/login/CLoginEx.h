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

// Who the user is at the school's web service, and what that service wants to hear for it.
// The sign-in dialog reads and fills it. It is remembered between runs when the user wants
// that, and the machine allows it.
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
    // Of the web service, for a browser inside the program; empty when it has none.
    Q_PROPERTY(QUrl signInPage READ GetSignInPage CONSTANT)
public:
    // Asks the web service, on the worker.
    using WebLogin = std::function<SyncResult(CLoginData&)>;

    // The hub, which is still being made, and the key store outlive it.
    CLoginEx(CAppData& hub, KeyStore& keyStore, WebLogin webLogin);
    ~CLoginEx() override;

    // Without an answer of the service the stored login holds: the user works on with what
    // is here. A login that was refused is forgotten.
    bool ReadStoredLogin() override;
    bool Login(bool force) override;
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
    // What is typed replaces a browser sign-in.
    void SetSchoolname(const QString& name) { SetTyped(m_data.schoolname, name); }
    void SetUsername(const QString& name) { SetTyped(m_data.username, name); }
    void SetPassword(const QString& password) { SetTyped(m_data.password, password); }

    static QUrl GetSignInPage();

    // The address that ends a browser sign-in. False, and nothing changes, when it has no
    // login code.
    Q_INVOKABLE bool parseLoginUrl(const QUrl& url);
    // In the system's browser, which comes back later. False when there is none.
    Q_INVOKABLE bool loginUsingNativeBrowser();

Q_SIGNALS:
    void nativeLoginSucceeded();

private:
    void SetTyped(QString& field, const QString& text);
    bool AskUser();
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
    // The texts alone; who the user is lies in the base.
    CLoginData m_data;
    std::unique_ptr<CNativeExternalLogin> m_externalLogin;
    const bool m_isAutoLoginAllowed;
    bool m_isAutoLogin;
    // A login is stored, but the key store didn't give it: it may only be locked.
    bool m_isRecordOutOfReach = false;
};
