import QtQuick

// What every panel of the lobby starts with: as high as a phone, in the middle of a larger screen.
Item {
    id: page

    required property QtObject screen
    readonly property int level: 2
    property Item first                     // where one types first
    default property alias content: middle.data

    // On a phone the keyboard would hide half of the panel before it was read.
    function begin() {
        if (visible && first && Qt.platform.os !== "android" && Qt.platform.os !== "ios") first.forceActiveFocus()
    }
    onVisibleChanged: begin()
    Component.onCompleted: begin()

    Item {
        id: middle
        readonly property Item typed: Theme.keyboard ? Window.activeFocusItem : null       // it stays above a phone's keyboard
        width: parent.width; height: 720
        y: Math.min((parent.height - height) / 2, typed ? parent.height - Theme.keyboard - typed.mapToItem(middle, 0, typed.height).y : Infinity)
    }
}
