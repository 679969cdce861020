import QtQuick

// The animation with which a window opens: it fades in and grows a little. Windows close without an animation.
ParallelAnimation {
    id: opening

    required property Item page
    required property Item panel

    NumberAnimation { target: opening.page; property: "opacity"; from: 0; to: 1; duration: Theme.calm }
    NumberAnimation { target: opening.panel; property: "scale"; from: 0.94; to: 1; duration: Theme.calm; easing.type: Easing.OutCubic }
}
