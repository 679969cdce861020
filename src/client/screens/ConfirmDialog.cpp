#include "client/screens/ConfirmDialog.h"

#include "client/controls/Words.h"

ConfirmDialog::ConfirmDialog(Screens& all) : Screen(all), dialog_(GetWorld().Of<ConfirmUIController>()) {
    dialog_.OnShow.Listen(this, [this](bool open) { Changed(), SetOpen(open); });
}

void ConfirmDialog::Draw() {
    danger = dialog_.question.final;
    title = Text(dialog_.question.title);
    message = Markup(dialog_.question.message);
}
