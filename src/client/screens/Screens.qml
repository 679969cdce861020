import QtQuick

// All layouts over the world, 720 units high whatever the screen.
Item {
    id: stage

    required property QtObject game
    readonly property real unit: parent.height / 720

    width: parent.width / unit
    height: 720
    scale: unit
    transformOrigin: Item.TopLeft
    Component.onCompleted: Theme.stage = stage

    Joystick { objectName: "joystick"; x: 32; y: parent.height - height - 28; onDirectionChanged: stage.game.direction = direction }
}
