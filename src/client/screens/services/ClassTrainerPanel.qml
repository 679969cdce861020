import QtQuick

Page {
    id: page

    readonly property var lesson: screen.lesson

    title: "Class trainer"
    head: Coins { amount: page.screen.coins; anchors { right: parent.right; verticalCenter: parent.verticalCenter } }

    component Sign: Image { width: 80; height: 80; fillMode: Image.PreserveAspectFit; mipmap: true }

    List {
        id: list
        width: 440; height: 6 * Theme.touch
        model: page.screen.skills
        delegate: ListRow {
            id: line
            required property var row
            objectName: "lesson " + row.text
            width: ListView.view.width - Theme.gap
            checked: row.checked
            text: row.text
            note: row.note
            nameColor: row.enabled ? Theme.text : Theme.soft
            picture: Sign { source: Theme.picture(line.row.picture) }
            onClicked: page.screen.SkillOnClickAction(row.id)
        }
    }
    Card {
        anchors { left: list.right; leftMargin: Theme.gap; right: parent.right }
        height: list.height
        name: page.lesson.text
        note: page.lesson.note
        picture: Sign { source: Theme.picture(page.lesson.picture) }
        facts: page.screen.facts
        Label { text: page.lesson.value; anchors.right: parent.right; anchors.rightMargin: Theme.space }
        Button { objectName: "learn"; text: "Learn"; kind: "primary"; enabled: page.lesson.enabled; anchors.right: parent.right; onClicked: page.screen.LearnAction() }
    }
}
