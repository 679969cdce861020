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
        delegate: ItemRow { onClicked: page.screen.OnClickAction(row.id) }
    }
}
