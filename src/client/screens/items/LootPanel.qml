import QtQuick

Page {
    id: page

    title: "Loot"
    panel.width: 7 * Theme.touch + 56
    panel.height: 84 + 5 * Theme.touch + 28
    panel.anchors.horizontalCenterOffset: Theme.mobile ? Math.min(0, page.width / 2 - panel.width / 2 - 480) : 0        // keeps the buttons around the attack free
    data: [
        ThumbPlace {                // at the place of the button that opened this window: tapping there twice takes everything
            radius: 284; turn: -9
            KeyButton { readonly property string sameTap: "loot"; objectName: "pick up all"; visible: Theme.mobile; anchors.centerIn: parent; picture: "marks:LootNormal"; size: 84; onClicked: page.screen.PickUpAll() }
        },
        ThumbPlace {                // the attack button lies under this window and must answer all the same
            radius: 0
            MouseArea { readonly property string sameTap: "attack"; visible: Theme.mobile; anchors.centerIn: parent; width: 160; height: 160; onPressed: page.screen.FightOn() }
        }
    ]

    List {
        id: list
        width: parent.width
        height: 4 * Theme.touch
        model: page.screen.rows
        delegate: ItemRow {
            id: line
            nameColor: row.id < 0 ? Theme.gold : Theme.rarities[row.item.rarity].color
            onClicked: page.screen.ShowInventoryItemInfo(row.id)
            onRightClicked: page.screen.PickupItemAction(row.id)
            IconButton { objectName: "take " + line.row.text; text: "Take"; glyph: "bag"; size: 64; onClicked: page.screen.PickupItemAction(line.row.id) }
        }
    }
    Button {
        objectName: "take all"
        text: "Take all"
        kind: "primary"
        width: 320
        anchors { top: list.bottom; horizontalCenter: parent.horizontalCenter }
        onClicked: page.screen.PickUpAll()
    }
}
