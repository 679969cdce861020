import QtQuick

// Fades out the lower edge of a text that can be scrolled down.
Rectangle {
    required property Flickable list

    visible: list.interactive && !list.atYEnd
    anchors { left: list.left; right: list.right; bottom: list.bottom }
    height: 36
    gradient: Gradient {
        GradientStop { position: 0; color: "transparent" }
        GradientStop { position: 1; color: Theme.well }
    }
}
