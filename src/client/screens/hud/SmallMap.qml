import QtQuick
import Game

// Below the menu: at a desk in the corner, on a phone a little left of it.
Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Item {
        readonly property bool hidesNames: true
        width: Theme.mobile ? 160 : 232
        height: width
        anchors { right: parent.right; top: parent.top; rightMargin: Theme.mobile ? 204 : 16; topMargin: 102 }

        Rectangle { anchors { fill: parent; margins: 4 } radius: width / 2; color: Theme.well }
        Chart { anchors { fill: parent; margins: parent.width * 0.04 } screen: place.screen; signs: Theme.mobile ? 22 : 24 }
        Image { anchors.fill: parent; source: Theme.art("ring"); mipmap: true }
    }
}
