import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Joystick {
        objectName: "joystick"
        visible: Theme.mobile
        kind: place.screen.kind
        width: kind ? parent.width * 0.4 : 304
        height: kind ? parent.height * 0.62 : 300
        anchors { left: parent.left; bottom: parent.bottom }
        onDirectionChanged: place.screen.direction = direction
        onTapped: (x, y) => place.screen.Tap(x, y)
    }
}
