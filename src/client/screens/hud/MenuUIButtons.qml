import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Row {
        anchors { right: parent.right; top: parent.top; margins: 8 }
        layoutDirection: Qt.RightToLeft
        IconButton { objectName: "menu"; text: "Menu"; key: "Esc"; glyph: "gear"; onClicked: place.screen.OpenMenu()
            PointsMark { count: place.screen.points; anchors { right: parent.right; bottom: parent.bottom; margins: 2 } }
        }
        IconButton { objectName: "inventory"; text: "Inventory"; key: place.screen.inventoryKey; glyph: "bag"; onClicked: place.screen.OpenInventory() }
        IconButton { objectName: "chat"; text: "Chat"; glyph: "letter"; onClicked: place.screen.OpenChat() }
        IconButton { objectName: "pvp"; text: place.screen.isPvpOn ? "Switch PvP off" : "Switch PvP on"; visible: place.screen.pvpShown; glyph: place.screen.isPvpOn ? "guard" : "blade"; checked: place.screen.isPvpOn; onClicked: place.screen.PvpAction()
            Image { visible: place.screen.isPvpOn; source: Theme.picture("marks:Pvp"); width: 30; height: 30; mipmap: true; anchors { right: parent.right; bottom: parent.bottom; margins: 2 } }
        }
    }
}
