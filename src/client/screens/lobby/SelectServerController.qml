import QtQuick

LobbyPage {
    id: page

    Panel {
        title: "Choose a server"
        closable: false
        width: 880
        height: 112 + Theme.touch * Math.max(1, Math.min(4, list.count))
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 176 }
        List {
            id: list
            anchors.fill: parent
            empty: "No server is listed. Start the game with --server ADDRESS:7770:8080"
            model: page.screen.rows
            delegate: ListRow {
                required property var row
                objectName: row.text
                width: ListView.view.width - Theme.gap
                text: row.text; note: row.note; value: row.value; enabled: row.enabled
                valueColor: ({ Online: Theme.good, Loading: Theme.gold })[row.value] ?? Theme.bad
                onClicked: page.screen.ClickAction(row.id)
            }
        }
    }
}
