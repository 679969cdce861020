import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    component Line: Label { visible: text; overWorld: true; font.pixelSize: Theme.small; anchors.right: parent.right }

    Column {
        anchors { right: parent.right; top: parent.top; rightMargin: 24; topMargin: 112 }
        Line { objectName: "coordinates"; text: place.screen.coordinates; font.weight: Font.Medium }
        Line { text: place.screen.fps }
        Line { text: place.screen.rtt; color: place.screen.rttColor }
        Line { text: place.screen.latency; color: place.screen.latencyColor }
        Line { text: place.screen.trials; color: Theme.gold }
        Line { text: place.screen.bonus; color: Theme.good }
    }
}
