import QtQuick

Item {
    id: dialog

    required property QtObject screen
    readonly property int level: 100

    YesNoDialog {
        visible: dialog.screen.open
        title: dialog.screen.title
        text: dialog.screen.message
        danger: dialog.screen.danger
        onAccepted: dialog.screen.ConfirmAction()
        onClosed: dialog.screen.CloseAction()
    }
}
