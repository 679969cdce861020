import QtQuick
import Game
import QtQuick.Templates as T

// Below the menu: at a desk in the corner, on a phone a little left of it.
Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Item {                                  // around the player's figure, which stands there on the screen
        objectName: "arrow"
        visible: place.screen.turn >= 0
        x: place.width / 2
        y: place.height * 0.54 - 24
        rotation: place.screen.turn
        Image { source: Theme.art("arrow"); width: 36; height: 52; mipmap: true; x: -18; y: -126
            SequentialAnimation on y {
                running: place.screen.turn >= 0
                loops: Animation.Infinite
                NumberAnimation { to: -136; duration: 450; easing.type: Easing.InOutSine }
                NumberAnimation { to: -126; duration: 450; easing.type: Easing.InOutSine }
            }
        }
    }
    T.AbstractButton {
        objectName: "map"
        text: "Map"
        width: Theme.mobile ? 160 : 232
        height: width
        anchors { right: parent.right; top: parent.top; rightMargin: Theme.mobile ? 204 : 16; topMargin: 102 }
        onClicked: place.screen.OpenMap()

        Tip { key: place.screen.key }
        Rectangle { anchors { fill: parent; margins: 4 } radius: width / 2; color: Theme.well }
        Chart { anchors { fill: parent; margins: parent.width * 0.04 } screen: place.screen; round: true; signs: Theme.mobile ? 22 : 24 }
        Image { anchors.fill: parent; source: Theme.art("ring"); mipmap: true }
        Rectangle {                         // where the arrow leads
            visible: place.screen.aim
            width: aim.width + 20; height: aim.height + 2
            radius: 6
            color: Theme.enamel
            anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: parent.bottom; verticalCenterOffset: -8 }
            Label { id: aim; objectName: "aim"; text: place.screen.aim; color: Theme.gold; font { pixelSize: Theme.small; weight: Font.Medium } anchors.centerIn: parent }
        }
    }
}
