import QtQuick

// Shows the item of an ItemInformationUIController, with its buttons.
Card {
    id: card

    required property QtObject info

    visible: info.shown
    onVisibleChanged: if (visible) fresh.restart()
    Component.onCompleted: if (visible) fresh.restart()
    // The second click of a double click on an item lands on the card that the first one opened: it does what the golden button does.
    data: MouseArea {
        readonly property string sameTap: "any"
        property var place                  // where the mouse rested when the card opened
        anchors { fill: parent; margins: -Theme.space }
        z: 1
        visible: !Theme.mobile && fresh.running && card.info.golden >= 0
        hoverEnabled: true
        onVisibleChanged: place = undefined
        onEntered: place = Qt.point(mouseX, mouseY)
        // A click elsewhere is meant for the card's buttons
        onPressed: mouse => mouse.accepted = mouse.source === Qt.MouseEventNotSynthesized && !(place && Math.abs(mouse.x - place.x) + Math.abs(mouse.y - place.y) > 12)
        onDoubleClicked: card.info.PressMain()
        Timer { id: fresh; interval: 400 }
    }
    name: info.name
    nameColor: Theme.rarities[info.icon.rarity].color
    note: info.note
    picture: ItemIcon { item: card.info.icon; enabled: false }
    facts: info.facts
    words: info.words
    closable: true
    onClosed: info.Close()

    Label { visible: text; text: card.info.prompt; color: Theme.gold; font.pixelSize: Theme.small }
    Row {
        id: deeds
        readonly property real each: (width + spacing) / Math.max(1, card.info.actions.length + (why.visible ? 1 : 0)) - spacing
        width: parent.width
        spacing: Theme.gap                  // room between the buttons, so that a thumb does not hit "Drop" instead of "Equip"
        Label { id: why; objectName: "why not"; visible: text; text: card.info.hindrance; color: Theme.bad; font.pixelSize: Theme.small; width: deeds.each; height: Theme.touch; wrapMode: Text.Wrap; verticalAlignment: Text.AlignVCenter; horizontalAlignment: Text.AlignHCenter }
        Repeater {
            model: card.info.actions
            Button {
                required property string modelData
                required property int index
                objectName: modelData
                width: deeds.each
                kind: index === card.info.golden ? "primary" : "button"
                text: modelData
                onClicked: card.info.Press(index)
            }
        }
    }
}
