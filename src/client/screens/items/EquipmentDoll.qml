import QtQuick

// The seventeen equipment slots around the character's picture: down the left side, along the bottom and up the right side.
Item {
    id: doll

    required property QtObject slots        // Rows whose id is the EquipmentSlotType
    property string look
    property string name
    property string note
    signal tapped(int slot)
    signal rightClicked(int slot)

    // For each EquipmentSlotType: its place on that way round, and the faint picture of the empty slot
    readonly property var places: [
        [5, "sword"], [1, "armour"], [0, "helm"], [2, "gloves"], [3, "legs"], [4, "boots"], [11, "shield"], [15, "amulet"], [14, "ring"], [13, "ring"],
        [10, "horseshoe"], [16, "cloak"], [6, ""], [7, ""], [8, ""], [9, ""], [12, "rune"]]

    width: 7 * Theme.touch
    height: 6 * Theme.touch

    Repeater {
        model: doll.slots
        ItemIcon {
            required property var row
            readonly property int place: doll.places[row.id][0]
            objectName: "slot " + row.id
            x: Theme.touch * Math.min(6, Math.max(0, place - 5))
            y: Theme.touch * (place < 6 ? place : place < 11 ? 5 : 16 - place)
            item: row.item
            ghost: doll.places[row.id][1]
            enabled: row.enabled
            onClicked: doll.tapped(row.id)
            MouseArea { anchors.fill: parent; acceptedButtons: Qt.RightButton; onClicked: doll.rightClicked(row.id) }
        }
    }
    Figure { look: doll.look; width: 360; height: 410; anchors.horizontalCenter: parent.horizontalCenter; y: 58 }
    Column {
        anchors.horizontalCenter: parent.horizontalCenter
        Title { text: doll.name; font.pixelSize: 34; anchors.horizontalCenter: parent.horizontalCenter }
        Label { text: doll.note; color: Theme.soft; font.pixelSize: Theme.small; anchors.horizontalCenter: parent.horizontalCenter }
    }
}
