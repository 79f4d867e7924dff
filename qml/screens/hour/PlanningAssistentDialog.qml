import QtQuick 2.15
import Gallery 1.0

// Shows what the classes of a course already have in their agendas, from the day of the hour in the argument `hour` on.
DialogFrame {
    id: frame

    property var assistent: null

    title: qsTr("Klasagenda") + appData.retranslateString
    preferredWidth: stylesheet.px(680)
    bodyHeight: stylesheet.px(600)

    function init(args) {
        infos.title = args.hour.displayText;
        assistent = args.hour.GetPlanningAssistent();
        infos.initialise(Days.after(args.hour.start, 0), assistent.infos,
                         assistent.configuration.globalConfiguration.recentInfos);
        infos.keys.takeFocus();
    }
    Component.onDestruction: {
        infos.reset();
        if (assistent)
            assistent.destroy();
    }

    RecentInfos {
        id: infos

        anchors.fill: parent
    }
}
