import QtQuick

// What all panels of the lobby share: the darkened town in the background, the logo and the notices.
Item {
    id: lobby

    required property QtObject screen
    readonly property int level: 1

    Shade { color: Theme.well; opacity: 0.62 }
    Image { source: Theme.art("logo"); width: 504; height: 140; mipmap: true; anchors.horizontalCenter: parent.horizontalCenter; y: (parent.height - 720) / 2 + 8; visible: !lobby.screen.told }

    IconButton {
        objectName: "lobby music"
        text: lobby.screen.music ? "Switch the music off" : "Switch the music on"
        glyph: lobby.screen.music ? "music" : "silent"
        anchors { right: parent.right; top: parent.top; margins: 16 }
        onClicked: lobby.screen.SoundClickAction()
    }
    IconButton {
        objectName: "invite"
        text: "Meet other players"
        visible: lobby.screen.invite
        glyph: "people"
        anchors { right: parent.right; top: parent.top; margins: 16; rightMargin: 16 + Theme.touch }
        onClicked: lobby.screen.InviteAction()
    }

    Column {                                // to the left of the logo, where no panel covers it
        x: 24
        y: 16
        visible: !lobby.screen.told || lobby.width > 1400       // on a narrow screen a long notice needs this room
        Repeater {
            model: [lobby.screen.version, lobby.screen.footer, lobby.screen.server]
            Label { required property string modelData; text: modelData; color: Theme.soft; font.pixelSize: Theme.small }
        }
    }

    Title {
        property int dots: 1
        visible: lobby.screen.connecting
        text: "Connecting" + ".".repeat(dots)
        anchors.centerIn: parent
        Timer { running: parent.visible; repeat: true; interval: 500; onTriggered: parent.dots = parent.dots % 5 + 1 }
    }
    Label {
        visible: lobby.screen.waiting
        text: "One moment ..."
        color: Theme.gold
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 16 }
    }
}
