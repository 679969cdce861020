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
        IconButton { objectName: "chat"; text: "Chat"; glyph: "chat"; onClicked: place.screen.OpenChat() }
        Item { visible: place.screen.pvpShown; width: Theme.space; height: 1 }       // apart from what is tapped often
        IconButton { objectName: "pvp"; text: place.screen.isPvpOn ? "Switch PvP off" : "Switch PvP on"; visible: place.screen.pvpShown; checked: place.screen.isPvpOn; onClicked: place.screen.PvpAction()
            Image { source: Theme.picture("marks:Pvp"); width: 44; height: 44; fillMode: Image.PreserveAspectFit; mipmap: true; anchors.centerIn: parent }
        }
    }
}
