import QtQuick

// What every panel of the lobby starts with: as high as a phone, in the middle of a larger screen.
Item {
    required property QtObject screen
    readonly property int level: 2
    default property alias content: middle.data

    Item { id: middle; width: parent.width; height: 720; anchors.verticalCenter: parent.verticalCenter }
}
