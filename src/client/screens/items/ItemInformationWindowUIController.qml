import QtQuick

MouseArea {
    id: page

    required property QtObject screen
    readonly property int level: 20

    onClicked: screen.CloseAction()
    onVisibleChanged: if (visible) opening.restart()
    Opening { id: opening; page: page; panel: card; running: true }

    Rectangle { anchors.fill: parent; color: Theme.shade }
    ItemCard {
        id: card
        info: page.screen.info
        anchors.centerIn: parent
        width: 5 * Theme.touch
        height: Math.min(implicitHeight, page.height - 48)
    }
}
