import QtQuick

Item {
    id: line

    required property QtObject screen
    readonly property int level: 200

    Column {
        // Over an open window it takes the title's place or the edge above it, not what one looks at
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: line.screen.lobby ? (parent.height - 720) / 2 + 44 : !Theme.stage.screens.blocked ? line.screen.top : parent.height <= 720 ? 14 : 2 }
        spacing: 4
        Notice { visible: text; text: line.screen.hint; color: Theme.gold; anchors.horizontalCenter: parent.horizontalCenter }
        Notice { visible: text; text: line.screen.text; color: line.screen.color; anchors.horizontalCenter: parent.horizontalCenter }
    }
}
