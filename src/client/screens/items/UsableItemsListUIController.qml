import QtQuick

Page {
    id: page

    title: "Quick use"
    panel.width: 6 * Theme.touch + 56
    panel.height: 84 + list.height + 28

    List {
        id: list
        width: parent.width
        height: Math.min(5, Math.max(2, count)) * Theme.touch
        model: page.screen.rows
        delegate: ListRow {
            id: line
            required property var row
            objectName: row.text
            width: ListView.view.width - Theme.gap
            text: row.text
            nameColor: Theme.rarities[row.item.rarity].color
            picture: ItemIcon { width: 84; height: 84; item: line.row.item }
            onClicked: page.screen.OnClickAction(row.id)
        }
    }
}
