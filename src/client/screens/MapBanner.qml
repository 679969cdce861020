import QtQuick

Item {
    id: banner

    required property QtObject screen
    readonly property int level: 0

    Image {
        readonly property bool hidesNames: opacity > 0
        source: Theme.art("ribbon")
        opacity: banner.screen.visible
        width: 480
        height: 100
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: banner.screen.top }
        Column {
            anchors.centerIn: parent
            Title { text: banner.screen.map; anchors.horizontalCenter: parent.horizontalCenter }
            Label { visible: text; text: banner.screen.zone; overWorld: true; font.pixelSize: Theme.small; anchors.horizontalCenter: parent.horizontalCenter }
        }
    }
}
