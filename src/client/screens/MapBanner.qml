import QtQuick

Item {
    id: banner

    required property QtObject screen
    readonly property int level: 0

    Column {
        opacity: banner.screen.visible
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 16 }
        Title { text: banner.screen.map; overWorld: true; style: Text.Outline; anchors.horizontalCenter: parent.horizontalCenter }
        Label { text: banner.screen.zone; overWorld: true; font.pixelSize: Theme.small; anchors.horizontalCenter: parent.horizontalCenter }
    }
}
