import QtQuick

Page {
    id: page

    title: "Storage"
    head: Label { text: page.screen.capacity; color: Theme.soft; anchors { right: parent.right; verticalCenter: parent.verticalCenter } }

    Row {
        id: both
        width: parent.width; height: 6 * Theme.touch
        spacing: Theme.space
        ItemList { width: (both.width - Theme.space) / 2; height: both.height; items: page.screen.inventory; tool: "next"; onUsed: row => page.screen.Deposit(row) }
        ItemList { width: (both.width - Theme.space) / 2; height: both.height; items: page.screen.storage; tool: "back"; onUsed: row => page.screen.Withdraw(row) }
    }
}
