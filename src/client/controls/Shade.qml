import QtQuick

// Dims everything behind it and takes its taps, also at the sides of the screen, from which the layouts keep away on phones with a notch.
MouseArea {
    property alias color: dark.color

    anchors { fill: parent; leftMargin: -Theme.leftEdge; rightMargin: -Theme.rightEdge }
    Rectangle { id: dark; anchors.fill: parent; color: Theme.shade }
}
