import QtQuick

LobbyPage {
    id: page

    first: cards

    MouseArea { anchors.fill: parent; onClicked: page.screen.ClearCardSelection() }
    Row {
        id: cards
        Keys.onReturnPressed: page.screen.ReadyAction()
        Keys.onEnterPressed: page.screen.ReadyAction()
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 156 }
        spacing: Theme.space
        Repeater {
            model: page.screen.cards
            Skin {
                id: card
                required property var row
                objectName: row.text ? row.text : "new hero " + row.id
                art: row.checked ? "cardChosen" : "card"
                width: Math.min(288, (page.width - 64 - 64) / 5)
                height: 432
                MouseArea {
                    anchors.fill: parent
                    onClicked: { Theme.sound("button"); page.screen.SelectAction(card.row.id) }
                    onDoubleClicked: if (!Theme.mobile) page.screen.ReadyAction()
                }
                Figure { visible: card.row.enabled; look: card.row.picture; width: parent.width - 24; height: width * 1.25; x: 12; y: (parent.height - 96 - height) / 2 }
                Column {
                    visible: card.row.enabled
                    anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 16 }
                    Title { text: card.row.text; font.pixelSize: 32; color: card.row.checked ? Theme.gold : Theme.text; anchors.horizontalCenter: parent.horizontalCenter; width: Math.min(implicitWidth, card.width - 24); fontSizeMode: Text.HorizontalFit }
                    Label { text: card.row.note; font.pixelSize: 22; anchors.horizontalCenter: parent.horizontalCenter }
                }
                Column {
                    visible: !card.row.enabled
                    anchors.centerIn: parent
                    spacing: Theme.gap
                    IconButton { objectName: "create " + card.row.id; glyph: "plus"; size: 96; anchors.horizontalCenter: parent.horizontalCenter; onClicked: page.screen.SelectAction(card.row.id) }
                    Title { text: "New hero"; font.pixelSize: 32; anchors.horizontalCenter: parent.horizontalCenter }
                    Label { text: "Empty slot"; color: Theme.soft; font.pixelSize: Theme.small; anchors.horizontalCenter: parent.horizontalCenter }
                }
            }
        }
    }
    Item {                                  // "Enter the world" lies where "Create" was: the same thumb goes on
        anchors { left: cards.left; right: cards.right; top: cards.bottom; topMargin: Theme.gap }
        height: Theme.touch
        Button { objectName: "log out"; text: "Log out"; glyph: "back"; onClicked: page.screen.LogoutAction() }
        Button { objectName: "enter"; text: "Enter the world"; kind: "primary"; width: 384; visible: page.screen.selected; anchors.right: parent.right; onClicked: page.screen.ReadyAction() }
        Button { objectName: "delete"; text: "Delete"; glyph: "bin"; kind: "danger"; visible: page.screen.selected; x: 2 * Theme.touch + Theme.space; onClicked: page.screen.DeleteAction() }
    }
}
