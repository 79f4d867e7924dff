import QtQuick 2.15
import QtQuick.Layouts 1.15
import Gallery 1.0

// The sign-in dialog. It writes what the user typed into the argument `login`.
DialogFrame {
    id: frame

    property var login: null
    // Cancelling this dialog ends the program, so a click that only brings the window forward must not cancel it.
    readonly property bool staysOnClickBeside: true
    readonly property bool webVisible: webView.visible
    readonly property Item webLogin: webView.item
    property bool webFailed: false
    property real formHeight: 0

    title: qsTr("Inloggen") + appData.retranslateString
    closable: false
    preferredWidth: stylesheet.px(webVisible ? 900 : 460)
    bodyHeight: webVisible ? stylesheet.px(620) : formHeight

    function init(args) {
        login = args.login;
        school.text = login.schoolname;
        user.text = login.username;
        password.text = login.password;
        keep.checked = login.autoLogin;
        focusFirstEmptyField();
    }
    function focusFirstEmptyField() {
        (school.text === "" ? school : user.text === "" ? user : password).forceActiveFocus(Qt.TabFocusReason);
    }
    function takeOverAutoLogin() {
        if (login.autoLoginAllowed)
            login.autoLogin = keep.checked;
    }
    function accept() {
        takeOverAutoLogin();
        login.schoolname = school.text;
        login.username = user.text;
        login.password = password.text;
        webView.active = false;
        listener.ok();
    }
    function acceptExternal() {
        takeOverAutoLogin();
        webView.active = false;
        listener.ok();
    }
    function cancel() {
        webView.active = false;
        listener.cancel();
    }
    function loginExternally() {
        if (Qt.platform.os === "windows" || Qt.platform.os === "osx" || webView.status === Loader.Error) {
            login.loginUsingNativeBrowser();
            return;
        }
        webFailed = false;
        webView.active = !webView.active;
    }
    function leaveFailedPage() {
        webFailed = true;
        webView.active = false;
        focusFirstEmptyField();
    }

    Connections {
        target: frame.login
        function onNativeLoginSucceeded() { frame.acceptExternal(); }
    }

    component Field: ValueFieldZenta {
        Layout.fillWidth: true
        inputMethodHints: Qt.ImhNoAutoUppercase | Qt.ImhNoPredictiveText | Qt.ImhSensitiveData
    }

    ScrollColumn {
        anchors.fill: parent
        visible: !frame.webVisible

        GridLayout {
            id: form

            onHeightChanged: frame.formHeight = height
            width: parent.width
            columns: 2
            columnSpacing: stylesheet.margin
            rowSpacing: stylesheet.margin

            TextZenta {
                Layout.columnSpan: 2
                Layout.fillWidth: true
                visible: text !== ""
                text: !frame.login ? "" : frame.webFailed ? frame.login.connectionErrorMsg : frame.login.errorMsg
                color: stylesheet.error
                font.weight: Font.DemiBold
                wrapMode: Text.Wrap
            }
            TextZenta { text: qsTr("Schoolafkorting: ") + appData.retranslateString }
            Field {
                id: school

                Accessible.name: qsTr("Schoolafkorting: ") + appData.retranslateString
            }
            TextZenta { text: qsTr("Gebruikersnaam: ") + appData.retranslateString }
            Field {
                id: user

                Accessible.name: qsTr("Gebruikersnaam: ") + appData.retranslateString
            }
            TextZenta { text: qsTr("Wachtwoord: ") + appData.retranslateString }
            Field {
                id: password

                echoMode: TextInput.Password
                Accessible.name: qsTr("Wachtwoord: ") + appData.retranslateString
                onAccepted: frame.accept()
            }
            CheckBoxZenta {
                id: keep

                Layout.column: 1
                Layout.row: 4
                text: qsTr("Aangemeld blijven") + appData.retranslateString
                enabled: frame.login !== null && frame.login.autoLoginAllowed
            }
        }
    }
    // The browser engine is large, so it is only loaded when it is asked for. The view is created anew each time, and
    // is destroyed before the dialog closes.
    Loader {
        id: webView

        anchors.fill: parent
        active: false
        visible: status === Loader.Ready
        source: "WebViewLogin.qml"
        onLoaded: {
            item.login = frame.login;
            // What is typed belongs to the page from now on. A blank in a name must press no button.
            item.takeFocus();
        }
        onStatusChanged: if (status === Loader.Error) frame.login.loginUsingNativeBrowser()
    }
    Connections {
        target: webView.item
        function onSucceeded() { frame.acceptExternal(); }
        function onFailed() { frame.leaveFailedPage(); }
        // A Tab that was pressed before the page was there has led past it.
        function onPageShown() { if (frame.activeFocus) webView.item.takeFocus(); }
    }

    component Third: ButtonZenta {
        Layout.fillWidth: true
        Layout.preferredWidth: 1
        leftPadding: stylesheet.marginSmall
        rightPadding: stylesheet.marginSmall
    }
    buttons: [
        Third {
            text: qsTr("Inloggen") + appData.retranslateString
            accentuated: true
            enabled: !frame.webVisible
            onClicked: frame.accept()
        },
        Third {
            text: (frame.webVisible ? qsTr("Zenta login") : qsTr("Externe login")) + appData.retranslateString
            onClicked: frame.loginExternally()
        },
        Third {
            text: qsTr("Afsluiten") + appData.retranslateString
            onClicked: frame.cancel()
        }
    ]
}
