import QtQuick

LongPage {
    id: page

    title: "Keys"
    panel.width: 960

    List {
        width: parent.width
        height: page.lines * Theme.touch
        model: page.screen.rows
        delegate: ListRow {
            required property var row
            objectName: row.text
            width: ListView.view.width - Theme.gap
            text: row.text
            note: row.note
            value: row.value
            valueColor: row.note ? Theme.bad : Theme.text
            onClicked: page.screen.Choose(row.id)
        }
    }

    Modal {
        id: keyboard
        visible: page.visible && page.screen.waiting
        title: page.screen.waiting
        panelWidth: Math.min(1240, Theme.stage.width - 32)
        onClosed: page.screen.Cancel()

        Label { text: "Press the new key, or click it"; color: Theme.soft; anchors.horizontalCenter: parent.horizontalCenter }
        Repeater {
            model: page.screen.keys
            Row {
                id: line
                required property var modelData
                anchors.horizontalCenter: parent.horizontalCenter
                Repeater {
                    model: line.modelData
                    Button {
                        required property var modelData
                        objectName: "key " + modelData.code
                        text: modelData.text
                        implicitWidth: Math.min(88, (keyboard.panelWidth - 88) / line.modelData.length)
                        onClicked: page.screen.Bind(modelData.code)
                    }
                }
            }
        }
    }
}
