import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 50

    Shade { visible: place.screen.dead }
    Panel {
        visible: place.screen.dead
        title: "You have fallen"
        closable: false
        anchors.centerIn: parent
        width: 8 * Theme.touch
        height: words.height + Theme.touch + 84 + 44 + 40
        Label { id: words; width: parent.width; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter; text: place.screen.text }
        Label { text: !place.screen.mayGo ? "Seconds until you can come back to life" : place.screen.castle ? "Choose where you come back to life" : Theme.tap + " to come back to life in town"; color: Theme.soft; anchors { horizontalCenter: parent.horizontalCenter; bottom: ways.top } }
        Row {
            id: ways
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.gap
            Button {
                objectName: "respawn"
                kind: place.screen.castle ? "button" : "primary"
                width: 320
                enabled: place.screen.mayGo
                text: place.screen.loren
                onClicked: place.screen.LorenRespawnAction()
            }
            Button {
                objectName: "respawn in castle"
                kind: "primary"
                visible: place.screen.castle
                width: 320
                enabled: place.screen.mayDefend
                text: place.screen.castle
                onClicked: place.screen.CastleRespawnAction()
            }
        }
    }
}
