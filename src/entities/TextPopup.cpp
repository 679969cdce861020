#include "entities/TextPopup.h"
#include "view/FloatingTextController.h"
#include "view/WorldView.h"

void TextPopup::Add(const std::string& message, FloatingValueType type, Vector2 position) {
    if (GetWorld().IsClient()) floatingTextModels.push_back({type, message, position});
}

void TextPopup::Update(float seconds) {
    if (floatingTextModels.empty()) return;
    if (_lastFloatingTextTick < 0.1f) {
        _lastFloatingTextTick += seconds;
        return;
    }
    _lastFloatingTextTick = 0;
    const FloatingTextModel next = std::move(floatingTextModels.front());
    floatingTextModels.pop_front();
    const auto details = FloatingTextController::GetTextDetails(next.Type, next.Message);
    GetWorld().Of<WorldView>().texts.push_back(
        {details.Text, next.Position + Vector2{0, 1}, details.Color, details.FontSize, details.SortingOrder});
}
