import QtQuick
import Game

// The list at the left, the map at the right.
Page {
    id: page

    title: page.screen.title
    panel.width: Math.min(page.width, Theme.mobile ? 1312 : 1600) - 32
    panel.height: Theme.mobile ? 696 : Math.min(page.height - 24, 980)

    TabBar {
        id: tabs
        width: list.width
        bound: true
        current: page.screen.tab
        tabs: [{ text: "Hunting" }, { text: "People" }]
        onPicked: at => { page.screen.OpenTab(at); list.positionViewAtBeginning() }
    }
    List {
        id: list
        anchors { top: tabs.bottom; bottom: parent.bottom }
        width: 448
        empty: page.screen.tab ? "Nobody serves travellers here" : "There are no hunting grounds here"
        model: page.screen.rows
        readonly property int chosen: page.screen.chosen
        onChosenChanged: if (chosen >= 0) positionViewAtIndex(chosen, ListView.Contain)      // it may have been chosen on the map
        delegate: ListRow {
            required property var row
            objectName: row.text
            width: ListView.view.width - Theme.gap
            text: row.text
            note: row.note
            value: row.value
            valueColor: row.color
            checked: row.checked
            onClicked: page.screen.Choose(row.id)
        }
    }
    Item {
        id: paper
        anchors { left: list.right; leftMargin: Theme.space; right: parent.right; top: parent.top; bottom: parent.bottom }
        onWidthChanged: page.screen.Fit(width, height)
        onHeightChanged: page.screen.Fit(width, height)

        Skin { art: "well"; anchors.fill: parent }
        Loader {                            // a closed window needs no memory for the map
            active: page.visible
            anchors { fill: parent; margins: 3 }
            sourceComponent: Chart { screen: page.screen; signs: 28 }
        }
        MouseArea { objectName: "paper"; anchors.fill: parent; onClicked: mouse => { Theme.sound("button"); page.screen.Tap(mouse.x, mouse.y) } }
        Repeater {
            model: page.screen.names
            Rectangle {
                id: name
                required property var modelData
                x: modelData.x - width / 2
                y: modelData.y - height / 2
                width: words.width + 10
                height: words.height
                radius: 6
                color: modelData.chosen ? Theme.enamel : "#700c1926"
                border { width: modelData.chosen ? 2 : 0; color: Theme.gold }
                Column {
                    id: words
                    anchors.centerIn: parent
                    spacing: -5
                    Label { text: name.modelData.text; overWorld: true; font { pixelSize: Theme.small; weight: Font.Medium } anchors.horizontalCenter: parent.horizontalCenter }
                    Label { visible: text; text: name.modelData.note; color: name.modelData.color; overWorld: true; font { pixelSize: Theme.small; weight: Font.DemiBold } anchors.horizontalCenter: parent.horizontalCenter }
                }
            }
        }
        Rectangle {
            visible: page.screen.why
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 3 }
            height: why.height + 8
            color: Theme.enamel
            Label { id: why; objectName: "why"; text: page.screen.why; color: Theme.gold; font.pixelSize: Theme.small; width: parent.width - 24; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter; anchors.centerIn: parent }
        }
    }
}
