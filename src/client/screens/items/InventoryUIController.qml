import QtQuick

Page {
    id: page

    readonly property bool wide: width > 1500

    title: "Inventory"
    head: [
        Glyph { id: load; name: "weight"; anchors.verticalCenter: parent.verticalCenter },
        Bar {
            objectName: "weight"
            width: 240; height: 36
            value: page.screen.weight; full: page.screen.capacity
            color: value > full ? Theme.health : Theme.azure
            text: page.screen.amount
            anchors { left: load.right; leftMargin: Theme.gap; verticalCenter: parent.verticalCenter }
        },
        Coins { amount: page.screen.coins; anchors { right: parent.right; verticalCenter: parent.verticalCenter } }
    ]

    EquipmentDoll {
        id: doll
        slots: page.screen.equipment.equipmentSlots
        look: page.screen.look
        name: page.screen.name
        note: page.screen.note
        onTapped: slot => {
            if (!page.wide) page.screen.info.Close()        // it would lie above
            page.screen.equipment.ShowItemInformation(slot)
        }
    }
    ItemList {
        id: list
        anchors { left: doll.right; leftMargin: Theme.space; right: own.visible && page.wide ? own.left : parent.right; rightMargin: own.visible && page.wide ? Theme.space : 0 }
        height: 6 * Theme.touch
        items: page.screen.items
        onTapped: row => page.screen.ShowInventoryItemInfo(row)
    }
    // What is worn stands in its bearer's place; what is carried beside the list where there is room, else before the worn one.
    ItemCard {
        info: page.screen.equipment.info
        x: Theme.touch + Theme.gap
        y: Theme.gap
        width: 5 * Theme.touch - Theme.space
        height: 5 * Theme.touch - 12
    }
    ItemCard {
        id: own
        info: page.screen.info
        x: page.wide ? parent.width - width : Theme.touch + Theme.gap
        y: page.wide ? Theme.touch : Theme.gap
        width: page.wide ? 4 * Theme.touch + Theme.space : 5 * Theme.touch - Theme.space
        height: 5 * Theme.touch - 12
        onVisibleChanged: if (!visible && !page.wide) page.screen.equipment.info.Close()       // it lay below
    }
}
