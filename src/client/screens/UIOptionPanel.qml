import QtQuick

Page {
    id: page

    title: "Options"
    panel.width: 960
    panel.height: 688

    // An option: its name at the left, its control at the right
    component Line: Item {
        property alias text: words.text
        default property alias control: place.data
        width: parent.width
        height: visible ? Theme.touch : 0
        Label { id: words; anchors.verticalCenter: parent.verticalCenter }
        Row { id: place; anchors { right: parent.right; verticalCenter: parent.verticalCenter } }
    }

    TabBar {
        id: tabs
        width: parent.width
        tabs: page.screen.tabs.map(tab => ({ text: tab }))
    }
    Column {
        anchors { top: tabs.bottom; topMargin: Theme.gap; left: parent.left; right: parent.right }
        Repeater {
            model: page.screen.lines
            Line {
                id: line
                required property var modelData
                required property int index
                readonly property real value: page.screen.values[index] ?? 0
                readonly property bool isShare: !modelData.isSwitch && !modelData.choices.length
                visible: modelData.shown && modelData.tab === tabs.current
                text: modelData.text
                DropDown { objectName: line.modelData.name; text: choices[current] ?? "Another"; visible: line.modelData.choices.length; choices: line.modelData.choices; current: line.value; onPicked: at => page.screen.Set(line.index, at) }
                Toggle { objectName: line.modelData.name; visible: line.modelData.isSwitch; checked: line.value > 0; onToggled: page.screen.Set(line.index, checked ? 1 : 0) }
                Slider { objectName: line.modelData.name; visible: line.isShare; value: line.value; onMoved: page.screen.Set(line.index, value) }
                Label { visible: line.isShare; text: Math.floor(line.value * 100) + "%"; width: 72; horizontalAlignment: Text.AlignRight; anchors.verticalCenter: parent.verticalCenter }
            }
        }
        Line { visible: tabs.current === 2 && !Theme.mobile; text: "Keys"; Button { objectName: "keys"; text: "Change"; onClicked: page.screen.EditKeys() } }
    }
}
