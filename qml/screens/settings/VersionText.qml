import QtQuick 2.15
import Gallery 1.0

// Tells which version is running, and whether there is a newer one.
LinkTextZenta {
    id: view

    readonly property var updater: appData.zadeveUpdater
    readonly property bool hasInstaller: updater.isUpdateImplemented && updater.isReadyForUpdate
                                         && updater.lastVersion !== ""
    // After an installer was refused there is a newer version, but none that can be offered.
    readonly property bool isLatestUnknown: !updater.isUpdateImplemented || updater.hasRefusedVersion

    // The texts name plain red and green, which are unreadable on a dark background; the style's colours replace them.
    function coloured(text) {
        return text.replace("'red'", "'" + stylesheet.error + "'").replace("'green'", "'" + stylesheet.success + "'");
    }

    text: coloured(hasInstaller
            ? qsTr("Uw huidige versie is %1. Er is <font color='red'>een nieuwere versie</font> beschikbaar: %2. "
                   + "Klik <a href='doInstall'>hier</a> om de laatste versie te installeren.")
                .arg(updater.currentVersion).arg(updater.lastVersion)
        : isLatestUnknown ? qsTr("Uw huidige versie is %1.").arg(updater.currentVersion)
        : qsTr("Uw huidige versie %1 is <font color='green'>up to date</font>.").arg(updater.currentVersion))
        + appData.retranslateString
    firstLink: hasInstaller ? "doInstall" : ""
    onLinkActivated: if (link === "doInstall") updater.InstallNewVersion()
}
