import QtQuick

LobbyPage {
    id: page

    readonly property QtObject rules: screen.login
    property bool asked

    first: login.input

    function send() {
        asked = true
        Qt.inputMethod.hide()
        page.screen.SignUpAction(login.text, password.text, repeated.text, email.text)
    }
    onVisibleChanged: {
        asked = false
        for (const field of [login, password, repeated, email]) field.text = ""
    }

    Panel {
        title: "Create an account"
        closable: false
        width: 960
        height: 496
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 156 }

        Grid {
            columns: 2
            columnSpacing: 48
            anchors.horizontalCenter: parent.horizontalCenter
            Field { id: login; objectName: "login"; caption: "Login"; input.maximumLength: 16; check: text => page.rules.LoginFault(text); hint: "4 to 16 letters or digits"; asked: page.asked; onAccepted: email.input.forceActiveFocus() }
            Field { id: email; objectName: "email"; caption: "E-mail, for a forgotten password"; check: text => page.screen.EmailFault(text); hint: "write one like me@home.org"; asked: page.asked; onAccepted: password.input.forceActiveFocus() }
            Field { id: password; objectName: "password"; caption: "Password"; input.maximumLength: 16; input.echoMode: TextInput.Password; check: text => page.rules.PasswordFault(text); hint: "6 to 16 characters"; asked: page.asked; onAccepted: repeated.input.forceActiveFocus() }
            Field { id: repeated; objectName: "repeated"; caption: "The password again"; input.maximumLength: 16; input.echoMode: TextInput.Password; check: text => page.screen.RepeatFault(password.text, text); asked: page.asked; onAccepted: page.send() }
        }
        Button { objectName: "back"; text: "Back"; glyph: "back"; anchors { left: parent.left; bottom: parent.bottom } onClicked: page.screen.BackAction() }
        Button { objectName: "create account"; text: "Create the account"; kind: "primary"; width: 384; anchors { right: parent.right; bottom: parent.bottom } onClicked: page.send() }
    }
}
