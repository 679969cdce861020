import QtQuick
import QtQuick.Templates as T

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    component Meaning: T.AbstractButton {       // as large as a thumb needs it
        anchors.centerIn: parent
        width: Math.max(80, parent.width); height: Math.max(36, parent.height)
        Tip {}
    }

    Rectangle {                 // low health: in a fight nobody looks at the bar, and an open window hides it
        parent: Theme.stage
        z: 90
        visible: alarm.visible
        anchors.fill: parent
        color: "transparent"
        border { width: 12; color: Theme.health }
        opacity: 0.6 * alarm.opacity
    }
    Row {
        x: 16; y: 16
        spacing: 4
        T.AbstractButton {
            objectName: "portrait"
            text: "Stats"
            width: 112; height: 112
            onClicked: { Theme.sound("button"); place.screen.OpenStats() }
            Tip { key: place.screen.statsKey }
            Image { anchors.fill: parent; source: Theme.art("round"); mipmap: true }
            Image { anchors { fill: parent; margins: 14 } source: Theme.picture(place.screen.portrait); fillMode: Image.PreserveAspectFit; mipmap: true }
            Rectangle { visible: danger.visible; anchors { fill: parent; margins: 2 } radius: width / 2; color: "transparent"; border { width: 7; color: Theme.health } }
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
            Bar {
                id: life
                objectName: "health"
                width: 320; height: 38
                value: place.screen.health; full: place.screen.mostHealth
                text: value + " / " + full
                Rectangle {             // low health: run or drink
                    id: alarm
                    visible: life.value > 0 && life.value < 0.3 * life.full
                    anchors.fill: parent
                    color: "transparent"
                    radius: 8
                    border { width: 5; color: Theme.bad }
                    SequentialAnimation on opacity {
                        running: alarm.visible
                        loops: Animation.Infinite
                        NumberAnimation { from: 1; to: 0; duration: 300 }
                        NumberAnimation { from: 0; to: 1; duration: 300 }
                    }
                }
                Meaning { text: "Health: food and potions bring it back"; onClicked: place.screen.Explain(text) }
            }
            Bar { width: 280; height: 34; value: place.screen.mana; full: place.screen.mostMana; color: Theme.mana; text: value + " / " + full
                Meaning { text: "Mana: your skills take it. It comes back by itself"; onClicked: place.screen.Explain(text) }
            }
            Row {
                spacing: 4
                Bar { width: 240; height: 26; value: place.screen.preservation; full: place.screen.mostPreservation; color: Theme.preservation; text: value
                    Glyph { name: "guard"; width: 20; x: 8; anchors.verticalCenter: parent.verticalCenter }
                    Meaning { objectName: "preservation"; text: "Preservation points (PP): they take most of the damage from other players"; onClicked: place.screen.Explain(text) }
                }
                T.AbstractButton {      // gold: equipment is worn out; red: it is broken
                    objectName: "wear"
                    visible: place.screen.worn > 0
                    text: place.screen.wear
                    width: Theme.touch; height: 36      // as wide as a thumb; its sign stands at the left
                    onClicked: place.screen.TellWear()
                    Tip {}
                    Rectangle {
                        width: 36; height: 36; radius: 18
                        color: place.screen.worn === 2 ? Theme.health : Theme.preservation
                        border { width: 2; color: Theme.well }
                        Glyph { anchors.centerIn: parent; name: "hammer"; width: 24 }
                    }
                }
            }
        }
    }
    Rectangle {
        id: danger
        objectName: "pvp is on"
        readonly property bool hidesNames: true
        visible: place.screen.isPvpOn
        x: 16; y: 130
        width: 112; height: 30
        radius: 8
        color: Theme.health
        border { width: 2; color: Theme.well }
        Label { anchors.centerIn: parent; text: "PvP is on"; font { pixelSize: Theme.small; weight: Font.DemiBold } }
        Meaning { text: "PvP is on: others can attack you, and if you die you lose your whole inventory"; onClicked: place.screen.Explain(text) }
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
        Meaning { text: "Experience: at 100% you reach the next level"; onClicked: place.screen.Explain(text) }
    }
}
