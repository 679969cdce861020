import QtQuick

Item {
    id: line

    required property QtObject screen
    readonly property int level: 200

    Notice {
        text: line.screen.text
        color: line.screen.color
        // Over an open window it takes the title's place or the edge above it, not what one looks at
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: line.screen.lobby ? (parent.height - 720) / 2 + 44 : !Theme.stage.screens.blocked ? line.screen.top : parent.height <= 720 ? 14 : 2 }
    }
}
