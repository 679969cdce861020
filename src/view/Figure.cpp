/*
 * Keeps the drawn place of a being smooth between ticks: Update glides from `_from` to `_to` by
 * the part of the tick that has passed. Awake enters the being in WorldView on clients, and
 * OnDestroy takes it out.
 */
#include "view/Figure.h"

#include "engine/net/NetworkClient.h"

void Figure::Awake() {
    if (!GetWorld().IsClient()) return;
    _being->track.Jump(Position());
    _being->place = _from = _to = Position();
    GetWorld().Of<WorldView>().beings.push_back(_being);
    NetworkObject* network = Owner().network;
    if (!network) return;
    network->OnPlace.Listen(this, [this](uint32_t tick, Vector2 place) { _being->track.Hear(tick, place); });
}

void Figure::OnDestroy() {
    auto& view = GetWorld().Of<WorldView>();
    std::erase(view.beings, _being);
    if (view.own == _being) view.own.reset();
}

void Figure::SetOwn() {
    GetWorld().Of<WorldView>().own = _being;
    WantUpdates();
}

void Figure::Update(float seconds) {
    const float part = NetworkClient::Of(GetWorld()).PartOfTick();
    const bool ticked = part < _part;
    const Vector2 before = _from + (_to - _from) * part;
    if (ticked) _from = _to;
    if (ticked || !(Position() == _to)) _to = Position();
    // A new goal within a tick would make the figure jump; the jump goes into `_slip`, which
    // shrinks to 37 % in 0.1 s.
    if (!ticked) _slip += before - (_from + (_to - _from) * part);
    _slip = _slip * std::exp(-seconds / 0.1f);
    // Both limits are squares, so they stand for 2 units.
    if (SquareDistance(_from, _to) > 4 || _slip.SquareLength() > 4) {  // a warp, not a walk
        _from = _to;
        _slip = {};
    }
    _part = part;
    _being->place = _from + (_to - _from) * part + _slip;
}
