#include "entities/TextPopup.h"
#include "view/FloatingTextController.h"
#include "view/WorldView.h"

// The world runs the routine, not this component: a monster that dies is removed at once, but the number of the last
// blow must still appear.
void TextPopup::Add(const std::string& message, FloatingValueType type, Vector2 position) {
    if (!GetWorld().IsClient()) return;
    floatingTextModels->push_back({type, message, position});
    if (floatingTextModels->size() == 1) GetWorld().GetRoutines().Start(Show(GetWorld(), floatingTextModels), nullptr);
}

// A text stays in the queue until the next one may follow.
Routine TextPopup::Show(World& world, std::shared_ptr<Queue> queue) {
    while (!queue->empty()) {
        const FloatingTextModel& next = queue->front();
        const auto details = FloatingTextController::GetTextDetails(next.Type, next.Message);
        world.Of<WorldView>().texts.push_back(
            {details.Text, next.Position + Vector2{0, 1}, details.Color, details.FontSize, details.SortingOrder});
        co_await Seconds{0.1f};
        queue->pop_front();
    }
}
