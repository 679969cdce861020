import QtQuick

Item {
    id: line

    required property QtObject screen
    readonly property int level: 200
    readonly property bool overWorld: true      // although it lies above the windows

    // Over the world it keeps to the room between the own bars and the small map
    readonly property int widest: screen.lobby || Theme.stage.screens.blocked ? 860 : Math.min(860, width - 752)

    Binding { target: Theme; property: "noticed"; value: notices.height > 0 && !line.screen.low ? notices.y + notices.height : 0 }
    Column {
        id: notices
        // While a window is open the notice covers the window's title or the edge above it, not its content
        anchors.horizontalCenter: parent.horizontalCenter
        y: line.screen.low ? parent.height - height - 2 : line.screen.lobby ? (parent.height - 720) / 2 + 44 : !Theme.stage?.screens.blocked ? line.screen.top : parent.height <= 720 ? 14 : 2
        spacing: 4
        Notice { visible: text; widest: line.widest; text: line.screen.hint; color: Theme.gold; anchors.horizontalCenter: parent.horizontalCenter }
        Notice { visible: text; widest: line.widest; solid: Theme.stage.screens.blocked; text: line.screen.text; color: line.screen.color; anchors.horizontalCenter: parent.horizontalCenter }
    }
}
