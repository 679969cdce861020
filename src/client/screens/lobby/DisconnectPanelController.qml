import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 50

    visible: screen.ended
    Shade {}                                // blocks the world behind: the panel's button is the only way out
    Shortcut { sequences: ["Return", "Enter"]; context: Qt.ApplicationShortcut; autoRepeat: false; enabled: place.visible; onActivated: place.screen.CloseAction() }
    Panel {
        title: place.screen.title
        closable: false
        anchors.centerIn: parent
        width: 8 * Theme.touch
        height: words.height + Theme.touch + 84 + 44
        Label { id: words; width: parent.width; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter; text: place.screen.text }
        Button {
            objectName: "back to the characters"
            text: "Back to your heroes"; kind: "primary"; width: 360
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            onClicked: place.screen.CloseAction()
        }
    }
}
