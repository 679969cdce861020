import QtQuick

LobbyPage {
    id: page

    property bool asked

    readonly property bool useCode: screen.useCode

    first: !useCode ? who.input : whose.text ? code.input : whose.input

    function send() {
        const typed = who.text
        asked = true
        Qt.inputMethod.hide()
        page.screen.SendCodeAction(typed)
        if (useCode) whose.text = typed                 // takes over the name that was typed in the first step
    }
    function change() {
        asked = true
        Qt.inputMethod.hide()
        page.screen.ResetPasswordAction(whose.text, code.text, password.text, repeated.text)
    }
    function clear() {
        asked = false
        for (const field of [who, whose, code, password, repeated]) field.text = ""
    }
    onVisibleChanged: clear()
    Component.onCompleted: clear()
    onUseCodeChanged: {
        clear()
        Qt.callLater(begin)
    }

    Panel {
        title: page.screen.useCode ? "A new password" : "Forgot the password?"
        closable: false
        width: 960
        height: 496
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 156 }

        Column {
            visible: !page.screen.useCode
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.gap
            Label { text: "We send a code to the e-mail address of your account." }
            Field { id: who; objectName: "who"; width: 560; caption: "Login or e-mail"; check: text => page.screen.EmailOrLoginFault(text); asked: page.asked; onAccepted: page.send() }
            Button { objectName: "send code"; text: "Send the code"; kind: "primary"; width: 560; onClicked: page.send() }
        }
        Grid {
            visible: page.screen.useCode
            columns: 2
            columnSpacing: 48
            anchors.horizontalCenter: parent.horizontalCenter
            Field { id: whose; objectName: "whose"; caption: "Login or e-mail"; check: text => page.screen.EmailOrLoginFault(text); asked: page.asked; onAccepted: code.input.forceActiveFocus() }
            Field { id: code; objectName: "code"; caption: "Code"; check: text => page.screen.CodeFault(text); asked: page.asked; onAccepted: password.input.forceActiveFocus() }
            Field { id: password; objectName: "new password"; caption: "New password"; input.echoMode: TextInput.Password; check: text => page.screen.login.PasswordFault(text); hint: "6 to 16 characters"; asked: page.asked; onAccepted: repeated.input.forceActiveFocus() }
            Field { id: repeated; objectName: "new password again"; caption: "The new password again"; input.echoMode: TextInput.Password; check: text => page.screen.signUp.RepeatFault(password.text, text); asked: page.asked; onAccepted: page.change() }
        }
        Button { objectName: "cancel"; text: "Back"; glyph: "back"; anchors { left: parent.left; bottom: parent.bottom } onClicked: page.screen.CancelAction() }
        Button {
            objectName: "use code"
            visible: !page.screen.useCode
            text: "I have a code"
            anchors { right: parent.right; bottom: parent.bottom }
            onClicked: page.screen.UseCodeAction()
        }
        Button {
            objectName: "reset password"
            visible: page.screen.useCode
            text: "Change the password"; kind: "primary"; width: 384
            anchors { right: parent.right; bottom: parent.bottom }
            onClicked: page.change()
        }
    }
}
