import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Item {
        objectName: "target"
        visible: place.screen.name
        width: 340
        height: 76
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 12 }
        Label {
            id: who
            text: place.screen.name
            overWorld: true
            color: place.screen.attacked ? Theme.gold : Theme.text
            elide: Text.ElideRight
            width: Math.min(implicitWidth, parent.width - 64)
            font { pixelSize: Theme.body; weight: Font.DemiBold }
        }
        Label { text: place.screen.level; overWorld: true; color: Theme.gold; anchors.right: parent.right; font { pixelSize: Theme.body; weight: Font.DemiBold } }
        Bar { objectName: "target health"; width: parent.width; height: 34; anchors.bottom: parent.bottom; value: place.screen.health; full: 1; text: Math.ceil(value * 100) + "%" }
    }
}
