import QtQuick 2.15
import QtWebEngine 1.10
import Gallery 1.0

// Shows the web service's own sign-in page. The address of its last page carries the login code, which `login` reads;
// only addresses of the service or of this computer are passed on. Cookies and cache are kept in memory and end with
// this item, so that the next person at the computer isn't signed in as the last one.
Item {
    id: view

    property var login: null

    signal succeeded()
    signal failed()
    signal pageShown()

    function open() {
        if (!login)
            return;
        const page = login.signInPage.toString();
        if (page !== "")
            show(page + "?Language=" + encodeURIComponent(appData.currentLanguage));
    }
    // A view that was never sent anywhere would keep the Tab key to itself.
    function takeFocus() {
        if (web.url.toString() !== "")
            web.forceActiveFocus();
    }
    function show(address) {
        web.url = address;
    }
    function host(address) {
        const match = /^(https?):\/\/([^\/?#@]+)([\/?#]|$)/i.exec(address);
        return match ? {secure: match[1].toLowerCase() === "https", name: match[2].toLowerCase()} : null;
    }
    function isTrusted(address) {
        const there = host(address);
        const service = host(login.signInPage.toString());
        if (!there || !service)
            return false;
        return (there.secure && there.name === service.name) || /^(127\.0\.0\.1|localhost)(:\d+)?$/.test(there.name);
    }

    onLoginChanged: open()

    Rectangle {
        anchors.fill: parent
        color: stylesheet.surface
    }
    SubTitle {
        anchors.centerIn: parent
        text: qsTr("Even geduld ...") + appData.retranslateString
    }
    WebEngineView {
        id: web

        anchors.fill: parent
        profile: WebEngineProfile {
            offTheRecord: true
            httpUserAgent: "Zenta/1.0"
        }
        settings.errorPageEnabled: false
        onLoadingChanged: {
            if (loadRequest.status === WebEngineView.LoadStartedStatus)
                return;
            if (view.isTrusted(loadRequest.url.toString()) && view.login.parseLoginUrl(loadRequest.url))
                view.succeeded();
            else if (loadRequest.status === WebEngineView.LoadFailedStatus)
                view.failed();
            else
                view.pageShown();
        }
        // A link such as "Forgot your password?" can ask for a new window, which this dialog doesn't have.
        onNewViewRequested: if (request.userInitiated) view.show(request.requestedUrl)
        onCertificateError: console.warn("The certificate of the sign-in page is refused:", error.description)
    }
}
