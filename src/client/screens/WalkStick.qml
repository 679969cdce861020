import QtQuick

Item {
    required property QtObject screen
    readonly property int level: 0

    Joystick { objectName: "joystick"; x: 32; y: parent.height - height - 28; onDirectionChanged: parent.screen.direction = direction }
}
