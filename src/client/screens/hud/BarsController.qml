import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Row {
        x: 16; y: 16
        spacing: 4
        Item {
            width: 112; height: 112
            Image { anchors.fill: parent; source: Theme.art("round"); mipmap: true }
            Image { anchors { fill: parent; margins: 14 } source: Theme.picture(place.screen.portrait); fillMode: Image.PreserveAspectFit; mipmap: true }
            Skin {
                art: "card"
                width: Math.max(48, grade.width + 20); height: 34; edge: 14
                anchors { right: parent.right; bottom: parent.bottom }
                Label { id: grade; anchors.centerIn: parent; text: place.screen.level; color: Theme.gold; font { pixelSize: Theme.small; weight: Font.DemiBold } }
            }
        }
        Column {
            y: 4
            spacing: 2
            Bar { objectName: "health"; width: 320; height: 38; value: place.screen.health; full: place.screen.mostHealth; text: value + " / " + full }
            Bar { width: 280; height: 34; value: place.screen.mana; full: place.screen.mostMana; color: Theme.mana; text: value + " / " + full }
            Row {
                spacing: 4
                Bar { width: 240; height: 26; value: place.screen.preservation; full: place.screen.mostPreservation; color: Theme.preservation; text: value }
                Glyph { visible: place.screen.worn > 0; name: place.screen.worn === 2 ? "warning" : "hammer"; width: 28 }
            }
        }
    }
    Bar {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 14
        value: place.screen.experience
        color: Theme.experience
    }
    Label {
        text: place.screen.experience + "%"
        overWorld: true
        font.pixelSize: 18
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 12 }
    }
}
