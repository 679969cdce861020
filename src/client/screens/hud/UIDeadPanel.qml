import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 50

    MouseArea { anchors.fill: parent; visible: place.screen.dead }
    Rectangle { anchors.fill: parent; color: Theme.shade; visible: place.screen.dead }
    Panel {
        visible: place.screen.dead
        title: "You have fallen"
        closable: false
        anchors.centerIn: parent
        width: 8 * Theme.touch
        height: words.height + Theme.touch + 84 + 44
        Label { id: words; width: parent.width; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter; text: place.screen.text }
        Button {
            objectName: "respawn"
            kind: "primary"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 320
            enabled: place.screen.mayGo
            text: place.screen.loren
            onClicked: place.screen.LorenRespawnAction()
        }
    }
}
