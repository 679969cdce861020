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

    // While a phone's keyboard is open, all of the panel's content stands above it, so that every field is seen before it is tapped. Where
    // that is too much, its lower end is covered, but never the focused field.
    Item {
        id: middle
        readonly property var now: [Theme.keyboard, Window.activeFocusItem]
        property real keyboard
        property Item typed
        onNowChanged: {
            if (!Theme.keyboard) return keyboard ? settle.start() : undefined
            settle.stop()
            keyboard = Theme.keyboard
            typed = Window.activeFocusItem
        }
        // The panel sinks back a moment after the keyboard, or a finger on its way to a button would meet another one.
        Timer { id: settle; interval: 800; onTriggered: { middle.typed = null; middle.keyboard = 0 } }
        width: parent.width; height: 720
        y: {
            const centred = (parent.height - height) / 2
            const form = children.length && children[0].body
            if (!typed || !form) return centred
            const field = typed.parent          // with what is wrong about its text
            const free = parent.height - keyboard, top = form.mapToItem(middle, 0, 0).y
            const end = top + form.height - (Theme.touch - Theme.control) / 2       // the buttons there are painted smaller than they are
            return Math.min(centred, Math.max(free - end, -top), free - field.mapToItem(middle, 0, field.height).y)
        }
    }
}
