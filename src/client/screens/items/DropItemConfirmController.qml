import QtQuick

Item {
    id: dialog

    required property QtObject screen
    readonly property int level: 100
    readonly property string whose: "<br>Your party can take it at once, others after half a minute."

    AmountDialog {
        visible: dialog.screen.open && dialog.screen.maxAmount > 1
        title: "Drop"
        text: dialog.screen.itemName + dialog.whose
        picture: ItemIcon { item: dialog.screen.icon }
        most: dialog.screen.maxAmount
        action: "Drop"
        onAccepted: amount => dialog.screen.ConfirmAction(amount)
        onClosed: dialog.screen.CloseAction()
    }
    YesNoDialog {
        visible: dialog.screen.open && dialog.screen.maxAmount === 1
        title: "Drop"
        text: "Do you want to drop " + dialog.screen.itemName + "?" + dialog.whose
        yes: "Drop"
        onAccepted: dialog.screen.ConfirmAction(1)
        onClosed: dialog.screen.CloseAction()
    }
}
