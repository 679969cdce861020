import QtQuick

Item {
    id: line

    required property QtObject screen
    readonly property int level: 200

    Notice {
        text: line.screen.text
        color: line.screen.color
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: line.screen.lobby ? (parent.height - 720) / 2 + 44 : 112 }
    }
}
