import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 50

    visible: screen.ended
    Shade {}                                // blocks the world behind: the panel's buttons are the only way out
    Shortcut { sequences: ["Return", "Enter"]; context: Qt.ApplicationShortcut; autoRepeat: false; enabled: place.visible; onActivated: place.screen.CloseAction() }
    Panel {
        title: place.screen.title
        closable: false
        anchors.centerIn: parent
        width: 8 * Theme.touch
        height: words.height + Theme.touch + 84 + 44
        Label { id: words; width: parent.width; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter; text: place.screen.text }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.space
            Button { objectName: "back to the lobby"; kind: place.screen.lost ? "button" : "primary"; width: 320; text: "Back to the lobby"; onClicked: place.screen.CloseAction() }
            Button { objectName: "return"; kind: "primary"; visible: place.screen.lost && !place.screen.tries; width: 320; text: "Return to the game"; onClicked: place.screen.ReturnAction() }
        }
    }
}
