import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Row {
        // In the middle, but never under the thumb that fights
        x: Math.min((parent.width - width) / 2, parent.width - 840)
        anchors { bottom: parent.bottom; bottomMargin: 40 }
        Repeater {
            model: place.screen.buttons
            ItemIcon {
                id: button
                required property var row
                objectName: "quick " + row.id
                item: row.item
                ghost: "potion"
                opacity: place.screen.wait > 0 && row.enabled ? 0.6 : 1
                onClicked: place.screen.UseAction(row.id)
                onPressAndHold: place.screen.HoldAction(row.id)
                TapHandler { acceptedDevices: PointerDevice.Mouse; acceptedButtons: Qt.RightButton; onTapped: place.screen.RightClickAction(button.row.id) }
                Label { visible: place.screen.wait > 0 && button.row.enabled; text: place.screen.waitText; overWorld: true; anchors.centerIn: parent; font { pixelSize: Theme.heading; weight: Font.DemiBold } }
                Label { text: button.row.value; overWorld: true; font.pixelSize: 18; anchors { left: parent.left; bottom: parent.bottom; leftMargin: 12; bottomMargin: 8 } }
            }
        }
    }
}
