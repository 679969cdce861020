import QtQuick

LobbyPage {
    id: page

    first: name.input
    onVisibleChanged: name.text = ""

    Panel {
        title: "A new hero"
        closable: false
        width: Math.min(page.width - 64, 1280)
        height: 552
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 148 }

        Column {
            id: left
            width: 320
            Row {
                spacing: Theme.gap
                anchors.horizontalCenter: parent.horizontalCenter
                Repeater {
                    model: ["She", "He"]
                    Skin {
                        id: sex
                        required property string modelData
                        readonly property bool male: modelData === "He"
                        objectName: male ? "male" : "female"
                        art: male === page.screen.isMale ? "rowSelected" : "row"
                        width: 152
                        height: Theme.control
                        MouseArea { anchors.fill: parent; onClicked: { Theme.sound("button"); page.screen.SexAction(sex.male) } }
                        Label { text: sex.modelData; anchors.centerIn: parent; font.weight: Font.DemiBold }
                    }
                }
            }
            Item {
                width: parent.width
                height: 248
                Figure { look: page.screen.sprite; width: 188; height: 244; anchors.horizontalCenter: parent.horizontalCenter }
                // A click leaves the cursor in the name.
                component Look: IconButton { focusPolicy: Theme.mobile ? Qt.StrongFocus : Qt.TabFocus; anchors.verticalCenter: parent.verticalCenter }
                Look { objectName: "previous look"; glyph: "back"; enabled: !page.screen.isFirstLook; anchors.left: parent.left; onClicked: page.screen.PreviousSpriteAction() }
                Look { objectName: "next look"; glyph: "next"; enabled: !page.screen.isLastLook; anchors.right: parent.right; onClicked: page.screen.NextSpriteAction() }
            }
        }
        Column {
            anchors { left: left.right; leftMargin: Theme.margin; right: parent.right }
            Row {
                spacing: Theme.gap
                Repeater {
                    model: page.screen.classes
                    Skin {
                        id: choice
                        required property var row
                        objectName: row.text
                        art: row.checked ? "rowSelected" : "row"
                        width: 176
                        height: 128
                        MouseArea { anchors.fill: parent; onClicked: { Theme.sound("button"); page.screen.SelectClassOnClick(choice.row.id) } }
                        Image { source: Theme.picture(choice.row.picture); width: 72; height: 72; fillMode: Image.PreserveAspectFit; mipmap: true; anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 8 } }
                        Label { text: choice.row.text; anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 10 } }
                    }
                }
            }
            Title { text: page.screen.className; font.pixelSize: 34; topPadding: Theme.gap }
            Label { text: page.screen.description; width: parent.width; height: 128; wrapMode: Text.Wrap; font.pixelSize: 21; elide: Text.ElideRight }
        }
        Field { id: name; objectName: "name"; caption: "Name"; input.maximumLength: 16; check: text => page.screen.NicknameFault(text); hint: "4 to 16 letters or digits"; onAccepted: page.screen.CreateAction(text); anchors { left: left.right; leftMargin: Theme.margin; bottom: parent.bottom; bottomMargin: -8 } }
        Button { objectName: "cancel"; text: "Back"; glyph: "back"; anchors { left: parent.left; bottom: parent.bottom } onClicked: page.screen.CancelAction() }
        Button { objectName: "create"; text: "Create"; kind: "primary"; width: 288; enabled: name.text && !name.fault; anchors { right: parent.right; bottom: parent.bottom } onClicked: page.screen.CreateAction(name.text) }
    }
}
