import QtQuick

// The dark dimension's level, kills and time, at the right below the contracts.
Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Column {
        visible: place.screen.depth
        anchors { right: parent.right; top: parent.top; rightMargin: 20; topMargin: Theme.mobile ? 176 : 416 }
        Label { text: place.screen.depth; overWorld: true; font.pixelSize: Theme.small; anchors.right: parent.right }
        Row {
            anchors.right: parent.right
            spacing: 16
            Image { visible: place.screen.kills !== "OPEN"; source: Theme.picture("scenery:beastskull"); width: 34; height: 30; fillMode: Image.PreserveAspectFit; mipmap: true; anchors.verticalCenter: parent.verticalCenter }
            Label { objectName: "dimension kills"; text: place.screen.kills; overWorld: true; color: text === "OPEN" ? Theme.good : Theme.gold }
            Label { objectName: "dimension timer"; text: place.screen.timer; overWorld: true }
        }
    }
}
