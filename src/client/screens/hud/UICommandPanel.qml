import QtQuick

Page {
    id: page

    title: "Menu"
    panel.width: 3 * 296 + 48
    panel.height: grid.height + 84 + 36

    Grid {
        id: grid
        columns: 3; columnSpacing: 16
        anchors.horizontalCenter: parent.horizontalCenter
        Repeater {
            model: page.screen.buttons
            Button {
                required property var row
                objectName: row.text
                width: 280
                text: row.text + row.value
                glyph: row.picture
                onClicked: page.screen.ChooseAction(row.id)
                KeyLabel { text: row.note; anchors { leftMargin: 12; bottomMargin: 35 } }
            }
        }
    }
}
