import QtQuick
import QtQuick.VirtualKeyboard

// The keyboard that a phone shows while one types. Its keys are 9 mm wide, and it covers less than half of the screen.
Item {
    id: place

    // It does not go by itself when the input that had the focus is gone.
    readonly property bool typing: Window.activeFocusItem !== null && Window.activeFocusItem.cursorPosition !== undefined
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
