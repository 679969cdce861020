import QtQuick

// The root of every lobby panel's layout: 720 units high, in the middle of a larger screen.
Item {
    id: page

    required property QtObject screen
    readonly property int level: 2
    property Item first                     // the input that gets the focus first
    default property alias content: middle.data

    // Not on a phone: its keyboard would open at once and hide half of the panel.
    function begin() {
        if (visible && first && !Theme.mobile) first.forceActiveFocus()
    }
    onVisibleChanged: begin()
    Component.onCompleted: begin()

    Item {
        id: middle
        readonly property Item typed: Theme.keyboard ? Window.activeFocusItem : null       // the focused input, which is kept above a phone's keyboard
        width: parent.width; height: 720
        y: Math.min((parent.height - height) / 2, typed ? parent.height - Theme.keyboard - typed.mapToItem(middle, 0, typed.height).y : Infinity)
    }
}
