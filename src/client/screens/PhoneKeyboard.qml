import QtQuick
import QtQuick.VirtualKeyboard

// The keyboard that a phone shows while one types. Its keys are 9 mm wide, and it covers less than half of the screen.
Item {
    InputPanel {
        width: 1100
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height - height
        visible: active
        onActiveChanged: Theme.stage.typed = active ? height : 0
    }
}
