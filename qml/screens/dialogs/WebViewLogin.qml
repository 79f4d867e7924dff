import QtQuick 2.15
import QtWebView 1.15
import Gallery 1.0

// The web service's own sign-in page. Its last page carries the login code in its
// address, which `login` reads; addresses of other hosts are none of its business.
Item {
    id: view

    property var login: null

    signal succeeded()

    function open() {
        if (!visible || !login)
            return;
        const page = login.signInPage.toString();
        if (page !== "")
            web.url = page + "?Language=" + encodeURIComponent(appData.currentLanguage);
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

    onVisibleChanged: open()
    onLoginChanged: open()

    Rectangle {
        anchors.fill: parent
        color: stylesheet.surface
    }
    SubTitle {
        anchors.centerIn: parent
        text: qsTr("Even geduld ...") + appData.retranslateString
    }
    WebView {
        id: web

        anchors.fill: parent
        httpUserAgent: "Zenta/1.0"
        onLoadingChanged: {
            if (loadRequest.status !== WebView.LoadStartedStatus && view.isTrusted(loadRequest.url.toString())
                    && view.login.parseLoginUrl(loadRequest.url))
                view.succeeded();
        }
    }
}
