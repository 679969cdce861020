#include "entities/TextPopup.h"
#include "view/Figure.h"
#include "view/FloatingTextController.h"
#include "view/WorldView.h"

namespace {
constexpr double Rises = 0.3;         // seconds until there is room for a text below another
constexpr int OwnOrder = 10;          // in a crowd, what happens to the player lies above all other numbers
constexpr Vector2 OwnLine{0, 0.55f};  // higher by a line, as at arm's length the opponent's numbers would cover them
constexpr Vector2 Columns[] = {{0, 1}, {0.9f, 1}, {-0.9f, 1}};  // units from the place of the text
}

// The world runs the routine, not this component: a monster that dies is removed at once, but the number of the last
// blow must still appear.
void TextPopup::Add(const std::string& message, FloatingValueType type, Vector2 position, bool own) {
    if (!GetWorld().IsClient()) return;
    auto& waiting = _queue->floatingTextModels;
    _queue->own = Get<Figure>()->Held() == GetWorld().Of<WorldView>().own;
    waiting.push_back({type, message, position, own});
    if (waiting.size() == 1) GetWorld().GetRoutines().Start(Show(GetWorld(), _queue), nullptr);
}

// A text stays in the queue until the next one may follow.
Routine TextPopup::Show(World& world, std::shared_ptr<Queue> queue) {
    auto& waiting = queue->floatingTextModels;
    while (!waiting.empty()) {
        const FloatingTextModel& next = waiting.front();
        const double now = world.Now();
        queue->column = queue->last >= 0 && now - queue->last < Rises ? (queue->column + 1) % 3 : 0;
        queue->last = now;
        auto details = FloatingTextController::GetTextDetails(next.Type, next.Message);
        if (!next.Own) {
            details.Color.a *= 0.6f;
            details.FontSize = details.FontSize * 2 / 3;
            details.SortingOrder -= OwnOrder;
        }
        Vector2 place = next.Position + Columns[queue->column];
        if (queue->own) {
            place = place + OwnLine;
            details.SortingOrder += OwnOrder;
        }
        world.Of<WorldView>().texts.push_back(
            {details.Text, place, details.Color, details.FontSize, details.SortingOrder});
        co_await Seconds{0.1f};
        waiting.pop_front();
    }
}
