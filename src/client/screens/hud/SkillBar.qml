import QtQuick

Item {
    id: place

    required property QtObject screen
    readonly property int level: 0

    // Around the attack button, from its left to above it
    Repeater {
        model: place.screen.skills
        SkillButton {
            required property var row
            readonly property real turn: (195 - row.id * 31) * Math.PI / 180
            objectName: row.text
            x: place.width - 128 + 180 * Math.cos(turn) - width / 2
            y: place.height - 128 - 180 * Math.sin(turn) - height / 2
            picture: Theme.picture(row.picture)
            enabled: row.enabled
            wait: row.share
            waitText: row.note
            onPressed: place.screen.UseAction(row.id)
        }
    }
}
