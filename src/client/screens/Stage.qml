import QtQuick

// Holds all layouts over the world. On a phone it is always 720 units high; with a mouse it has more units, so everything is smaller. A
// layout is loaded when its screen first opens. Its `level` is its z order: 0 the heads-up display, 10 windows, 100 questions and items, 150 the
// loading screen, 200 notices.
Item {
    id: stage

    required property QtObject screens
    property bool keyboard                  // the game shows a keyboard of its own
    property real hidden                    // pixels below the lower edge of the window, where a phone's system shows its keyboard
    property real typed                     // units that the own keyboard covers
    property real leftEdge                  // pixels that a phone's notch or round corners take from the layouts
    property real rightEdge
    readonly property real wide: parent.width - leftEdge - rightEdge
    readonly property real high: screens.mobile ? 720 : Math.max(720, Math.min(1080, parent.height))
    readonly property bool narrow: wide * high < parent.height * 1280        // tablets: smaller, so that 1280 units fit
    readonly property real unit: narrow ? wide / 1280 : parent.height / high

    x: leftEdge
    width: wide / unit
    height: narrow ? parent.height / unit : high
    scale: unit
    transformOrigin: Item.TopLeft
    Component.onCompleted: Theme.stage = stage

    Shade {                                 // takes clicks beside the open windows
        objectName: "beside"
        color: stage.screens.dimmed ? Theme.shade : "transparent"
        hoverEnabled: true
        visible: stage.screens.blocked
        z: 10
        onClicked: stage.screens.OnClickAction()
    }
    Connections {                           // a phone's keyboard comes and goes with the focus, which a hidden field would keep
        target: stage.screens.mobile ? stage.Window.activeFocusItem : null
        function onVisibleChanged() { if (!target.visible) target.focus = false }
    }
    Loader { active: stage.keyboard; anchors.fill: parent; z: 300; source: "PhoneKeyboard.qml" }
    Repeater {
        model: stage.screens.all
        Loader {
            id: place
            required property QtObject modelData
            anchors.fill: parent
            visible: modelData.open
            z: item ? item.level + modelData.order / 100000 : 0
            active: false
            Component.onCompleted: setSource(modelData.layout, { screen: modelData })
            Binding on active { value: true; when: place.modelData.open && !place.modelData.inside; restoreMode: Binding.RestoreNone }
        }
    }
}
