import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    Row {
        anchors { right: parent.right; top: parent.top; margins: 8 }
        layoutDirection: Qt.RightToLeft
        IconButton { objectName: "menu"; glyph: "gear"; onClicked: place.screen.OpenMenu() }
        IconButton { objectName: "inventory"; glyph: "bag"; onClicked: place.screen.OpenInventory() }
        IconButton { objectName: "pvp"; visible: place.screen.pvpShown; glyph: place.screen.isPvpOn ? "guard" : "blade"; checked: place.screen.isPvpOn; onClicked: place.screen.PvpAction() }
    }
}
