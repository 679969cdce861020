import QtQuick

// A caption, a text to type, and what is wrong with it: shown while one types, and after the attempt to send it.
Column {
    id: field

    property alias caption: words.text
    property alias text: input.text
    property alias input: input
    property var check                      // a function that gives the fault, or nothing
    property string hint                    // what would be right
    property bool asked                     // somebody tried to send it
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
