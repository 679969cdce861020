import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    SkillButton {
        id: attack
        objectName: "attack"
        visible: place.screen.touch
        skill: "attack"
        width: 160; height: 160
        wait: place.screen.wait
        waitText: place.screen.waitText
        anchors { right: parent.right; bottom: parent.bottom; rightMargin: 48; bottomMargin: 48 }
        onPressed: place.screen.AttackAction()
    }
    Row {
        anchors { right: attack.left; bottom: parent.bottom; rightMargin: 144; bottomMargin: 48 }
        spacing: Theme.gap
        layoutDirection: Qt.RightToLeft
        IconButton { objectName: "pick up"; visible: place.screen.lootNear; glyph: "bag"; onClicked: place.screen.PickUpAction() }
        IconButton { objectName: "murder"; visible: place.screen.mayMurder; glyph: "blade"; onClicked: place.screen.MurderAction() }
    }
}
