#include "view/Figure.h"

#include "engine/net/NetworkClient.h"

void Figure::Awake() {
    if (!GetWorld().IsClient()) return;
    being_->track.Jump(Position());
    being_->place = from_ = to_ = Position();
    GetWorld().Of<WorldView>().beings.push_back(being_);
    NetworkObject* network = Owner().network;
    if (!network) return;
    network->OnPlace.Listen(this, [this](uint32_t tick, Vector2 place) { being_->track.Hear(tick, place); });
}

void Figure::OnDestroy() {
    auto& view = GetWorld().Of<WorldView>();
    std::erase(view.beings, being_);
    if (view.own == being_) view.camera = being_->place, view.own.reset();
}

void Figure::SetOwn() {
    GetWorld().Of<WorldView>().own = being_;
    WantUpdates();
}

void Figure::Update(float seconds) {
    const float part = NetworkClient::Of(GetWorld()).PartOfTick();
    const bool ticked = part < part_;
    const Vector2 before = from_ + (to_ - from_) * part;
    if (ticked) from_ = to_;
    if (ticked || !(Position() == to_)) to_ = Position();
    if (!ticked) slip_ += before - (from_ + (to_ - from_) * part);
    slip_ = slip_ * std::exp(-seconds / 0.1f);
    if (SquareDistance(from_, to_) > 4 || slip_.SquareLength() > 4) from_ = to_, slip_ = {};        // a warp, not a walk
    part_ = part;
    being_->place = from_ + (to_ - from_) * part + slip_;
}
