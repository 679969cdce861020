import QtQuick

Item {
    required property QtObject screen
    readonly property int level: 150

    Shade { color: Theme.well }
    Column {
        anchors.centerIn: parent
        spacing: Theme.space
        Image { source: Theme.art("logo"); width: 504; height: 140; mipmap: true }
        Image { source: Theme.art("rule"); width: 320; height: 16; mipmap: true; anchors.horizontalCenter: parent.horizontalCenter }
        Label { text: "On the way ..."; color: Theme.soft; anchors.horizontalCenter: parent.horizontalCenter }
    }
}
