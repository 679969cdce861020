import QtQuick
import QtQuick.VirtualKeyboard

// The keyboard that a phone shows while one types. Its keys are 9 mm wide, and it covers less than half of the screen.
Item {
    id: place

    // It does not go by itself when its input is hidden, which keeps the focus.
    readonly property Item typed: Window.activeFocusItem
    readonly property bool typing: typed !== null && typed.visible && typed.cursorPosition !== undefined
    onTypingChanged: if (!typing) Qt.inputMethod.hide()

    InputPanel {
        readonly property bool wanted: active && place.typing
        width: 1100
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height - height
        visible: wanted
        onWantedChanged: Theme.stage.typed = wanted ? height : 0
    }
}
