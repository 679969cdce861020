#include "client/screens/ConfirmDialog.h"

#include "client/controls/Words.h"
#include "view/AudioController.h"

ConfirmDialog::ConfirmDialog(Screens& all) : Screen(all), dialog_(GetWorld().Of<ConfirmUIController>()) {
    dialog_.OnShow.Listen(this, [this](bool open) {
        if (open) AudioController::PlaySound("question");
        Changed(), SetOpen(open);
    });
}

void ConfirmDialog::ConfirmAction() {
    AudioController::PlaySound("confirm");
    dialog_.Answer(true);
}

void ConfirmDialog::Draw() {
    danger = dialog_.question.final;
    title = Text(dialog_.question.title);
    message = Markup(dialog_.question.message);
}
