import QtQuick

MouseArea {
    id: page

    required property QtObject screen
    readonly property int level: 100
    readonly property string sameTap: Theme.mobile ? "" : "any"

    onClicked: screen.CloseAction()
    // A double click on an item opens this window with the first click: the second one does what the golden button does.
    onDoubleClicked: if (!Theme.mobile) screen.info.PressMain()
    onVisibleChanged: if (visible) opening.restart()
    Opening { id: opening; page: page; panel: card; running: true }

    Shade { enabled: false }
    ItemCard {
        id: card
        info: page.screen.info
        anchors.centerIn: parent
        width: 5 * Theme.touch
        height: Math.min(implicitHeight, page.height - 48)
    }
}
