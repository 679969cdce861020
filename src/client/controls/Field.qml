import QtQuick

// A text input with a caption. What is wrong with the text is shown while it is being typed and after an attempt to send it.
Column {
    id: field

    property alias caption: words.text
    property alias text: input.text
    property alias input: input
    property var check                      // function(text): says what is wrong, or returns ""
    property string hint                    // shown below while nothing is wrong
    property bool asked                     // the player has tried to send it
    readonly property string fault: check ? check(input.text) : ""
    signal accepted

    width: 420
    Label { id: words; color: Theme.soft; font.pixelSize: Theme.small }
    Input {
        id: input
        objectName: field.objectName + " input"
        width: parent.width
        wrong: field.fault && (field.asked || text)
        onAccepted: field.accepted()
    }
    Label {
        objectName: field.objectName + " fault"
        text: !input.wrong ? " " : field.hint ? field.fault + ": " + field.hint : field.fault
        color: Theme.bad
        font.pixelSize: 18
        width: parent.width
        wrapMode: Text.Wrap
        maximumLineCount: 2
    }
}
