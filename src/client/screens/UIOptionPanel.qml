import QtQuick

Page {
    id: page

    title: "Options"
    panel.width: 960
    panel.height: 688

    // One option: its name at the left, its control at the right
    component Line: Item {
        property alias text: words.text
        default property alias control: place.data
        width: parent.width
        height: Theme.touch
        Label { id: words; anchors.verticalCenter: parent.verticalCenter }
        Row { id: place; anchors { right: parent.right; verticalCenter: parent.verticalCenter } }
    }
    component Share: Row {                  // 0 to 1, and the number of it
        id: share
        property real value
        signal moved(real to)
        Slider { objectName: share.objectName + " slider"; value: share.value; onMoved: share.moved(value) }
        Label { text: Math.floor(share.value * 100) + "%"; width: 72; horizontalAlignment: Text.AlignRight; anchors.verticalCenter: parent.verticalCenter }
    }

    TabBar {
        id: tabs
        width: parent.width
        tabs: [{ text: "Graphics" }, { text: "Sound" }, { text: "Controls" }, { text: "Chat" }]
    }
    Column {
        visible: tabs.current === 0
        anchors { top: tabs.bottom; topMargin: Theme.gap; left: parent.left; right: parent.right }
        Line { text: "Frames a second"; DropDown { objectName: "frames"; choices: page.screen.frameRates; current: page.screen.frameRate; onPicked: at => page.screen.frameRate = at } }
        Line { text: "Light and weather"; DropDown { choices: ["Plain", "Full"]; current: page.screen.quality; onPicked: at => page.screen.quality = at } }
        Line { text: "In step with the display"; Toggle { objectName: "in step"; checked: page.screen.vsync; onToggled: page.screen.vsync = checked } }
        Line { visible: !page.screen.isMobile; text: "Size of the window"; DropDown { choices: page.screen.resolutions; current: page.screen.resolution; onPicked: at => page.screen.resolution = at } }
        Line { visible: !page.screen.isMobile; text: "Full screen"; Toggle { checked: page.screen.fullScreen; onToggled: page.screen.fullScreen = checked } }
    }
    Column {
        visible: tabs.current === 1
        anchors { top: tabs.bottom; topMargin: Theme.gap; left: parent.left; right: parent.right }
        Line { text: "Music"; Share { objectName: "music"; value: page.screen.music; onMoved: to => page.screen.music = to } }
        Line { text: "No music"; Toggle { checked: page.screen.muteMusic; onToggled: page.screen.muteMusic = checked } }
        Line { text: "Sounds"; Share { objectName: "sound"; value: page.screen.sound; onMoved: to => page.screen.sound = to } }
        Line { text: "No sounds"; Toggle { checked: page.screen.muteSound; onToggled: page.screen.muteSound = checked } }
    }
    Column {
        visible: tabs.current === 2
        anchors { top: tabs.bottom; topMargin: Theme.gap; left: parent.left; right: parent.right }
        Line { text: "Joystick"; DropDown { objectName: "joystick type"; choices: ["Stays", "Comes to the thumb", "Follows the thumb", "None"]; current: page.screen.joystick; onPicked: at => page.screen.joystick = at } }
        Line { text: "Healing goes to"; DropDown { choices: ["Who lost the largest share", "Who has the fewest points"]; current: page.screen.healingTarget; onPicked: at => page.screen.healingTarget = at } }
        Line { visible: !page.screen.isMobile; text: "Keys"; Button { objectName: "keys"; text: "Change"; onClicked: page.screen.EditKeys() } }
    }
    Column {
        visible: tabs.current === 3
        anchors { top: tabs.bottom; topMargin: Theme.gap; left: parent.left; right: parent.right }
        Line { text: "Lines over the world"; DropDown { choices: page.screen.messageNumbers; current: page.screen.messageNumber; onPicked: at => page.screen.messageNumber = at } }
        Line { text: "How long they stay"; DropDown { choices: page.screen.messageTimes; current: page.screen.messageTime; onPicked: at => page.screen.messageTime = at } }
        Line { text: "How clear they are"; Share { value: page.screen.opacity; onMoved: to => page.screen.opacity = to } }
    }
}
