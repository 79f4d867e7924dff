import QtQuick 2.15
import Gallery 1.0

// Offers the categories for a new info and, below them, the user's default infos.
ScrollColumn {
    id: view

    property bool withDefaults: false

    spacing: stylesheet.marginSmall

    signal categoryClicked(var category)
    signal defaultInfoClicked(var defaultInfo)

    component Choice: BaseButtonZenta {
        id: choice

        property var category: null
        property string categoryName
        readonly property int focusRank: 0

        baseColor: stylesheet.surface
        borderColor: stylesheet.border

        contentItem: Item {
            implicitHeight: label.implicitHeight

            Rectangle {
                id: dot

                anchors.verticalCenter: parent.verticalCenter
                width: stylesheet.px(10)
                height: width
                radius: width / 2
                color: choice.category && choice.category.colorValid
                    ? stylesheet.markColor(choice.category.color) : stylesheet.textSecondary
            }
            TextZenta {
                id: label

                x: dot.width + stylesheet.margin
                width: parent.width - x
                anchors.verticalCenter: parent.verticalCenter
                text: choice.categoryName === "" ? choice.text : choice.categoryName + ": " + choice.text
                elide: Text.ElideRight
                maximumLineCount: 2
                wrapMode: Text.Wrap
            }
        }
    }

    Grid {
        id: grid

        width: parent.width
        columns: width > stylesheet.px(360) ? 2 : 1
        spacing: stylesheet.marginSmall

        Repeater {
            Component.onCompleted: model = loadInfoCategories()

            Choice {
                width: (grid.width - (grid.columns - 1) * grid.spacing) / grid.columns
                category: modelData
                text: model.display
                onClicked: view.categoryClicked(modelData)
            }
        }
    }
    SubTitle {
        width: parent.width
        visible: view.withDefaults && defaults.count > 0
        topPadding: stylesheet.marginLarge
        bottomPadding: stylesheet.marginSmall
        text: qsTr(" of een standaard item").trim() + appData.retranslateString
    }
    Repeater {
        id: defaults

        model: view.withDefaults ? appData.defaultInfos : null

        Choice {
            visible: !modelData.deleted
            width: view.width
            category: modelData.category
            categoryName: modelData.category ? modelData.category.name : ""
            text: modelData.text
            onClicked: view.defaultInfoClicked(modelData)
        }
    }
}
