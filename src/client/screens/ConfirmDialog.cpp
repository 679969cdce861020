#include "client/screens/ConfirmDialog.h"

#include "client/controls/Words.h"
#include "view/AudioController.h"

ConfirmDialog::ConfirmDialog(Screens& all) : Screen(all), _dialog(GetWorld().Of<ConfirmUIController>()) {
    _dialog.OnShow.Listen(this, [this](bool open) {
        if (open) AudioController::PlaySound("question");
        Changed();
        SetOpen(open);
    });
}

void ConfirmDialog::ConfirmAction() {
    AudioController::PlaySound("confirm");
    _dialog.Answer(true);
}

void ConfirmDialog::Draw() {
    danger = _dialog.question.final;
    title = Text(_dialog.question.title);
    message = Markup(_dialog.question.message);
}
