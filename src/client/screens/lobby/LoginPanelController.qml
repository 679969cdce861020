import QtQuick

LobbyPage {
    id: page

    property bool asked

    first: login.text ? password.input : login.input

    function send() {
        asked = true
        Qt.inputMethod.hide()
        page.screen.LoginInAction(login.text, password.text, remember.checked)
    }
    onVisibleChanged: asked = false

    Panel {
        title: "Welcome"
        closable: false
        width: 960
        height: 524
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 152 }

        Column {
            x: 16
            Field { id: login; objectName: "login"; caption: "Login"; text: page.screen.login; onTextChanged: page.screen.login = text; input.maximumLength: 16; check: text => page.screen.LoginFault(text); hint: "4 to 16 letters or digits"; asked: page.asked; onAccepted: password.input.forceActiveFocus() }
            Field { id: password; objectName: "password"; caption: "Password"; text: page.screen.password; onTextChanged: page.screen.password = text; input.maximumLength: 16; input.echoMode: TextInput.Password; check: text => page.screen.PasswordFault(text); hint: "6 to 16 characters"; asked: page.asked; onAccepted: page.send() }
            Toggle { id: remember; objectName: "remember"; text: "Remember me"; checked: page.screen.remember; onToggled: page.screen.RememberAction(checked) }
        }
        Column {
            anchors { right: parent.right; rightMargin: 16; top: parent.top; topMargin: 16 }
            width: 400
            Button { objectName: "log in"; text: "Log in"; kind: "primary"; width: parent.width; onClicked: page.send() }
            Button { objectName: "sign up"; text: "New here? Create an account"; width: parent.width; onClicked: page.screen.OpenSignUpPanelAction() }
            Button { objectName: "forgot"; text: "Forgot the password"; width: parent.width; onClicked: page.screen.ForgotPasswordAction() }
            Button { objectName: "disconnect"; text: "Other server"; glyph: "back"; width: parent.width; onClicked: page.screen.DisconnectAction() }
        }
    }
}
