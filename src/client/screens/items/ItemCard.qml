import QtQuick

// Shows the item of an ItemInformationUIController, with its buttons.
Card {
    id: card

    required property QtObject info

    visible: info.shown
    name: info.name
    nameColor: Theme.rarities[info.icon.rarity].color
    note: info.note
    picture: ItemIcon { item: card.info.icon; enabled: false }
    facts: info.facts
    words: info.words
    closable: true
    onClosed: info.Close()

    Row {
        width: parent.width
        spacing: Theme.gap                  // room between the buttons, so that a thumb does not hit "Drop" instead of "Equip"
        Repeater {
            model: card.info.actions
            Button {
                required property string modelData
                required property int index
                objectName: modelData
                width: (parent.width + Theme.gap) / card.info.actions.length - Theme.gap
                kind: index === 0 && modelData !== "Drop" ? "primary" : "button"
                text: modelData
                onClicked: card.info.Press(index)
            }
        }
    }
}
