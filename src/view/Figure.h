#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "view/WorldView.h"

// Shows its object on a client's screen, where the server saw it or, for the own character, where its own steps have
// brought it. What it looks like is up to the object's other components: Get<Figure>()->Look().name = ... On a
// server it does nothing.
class Figure : public Component {
public:
    explicit Figure(std::string look = "") { _being->look = std::move(look); }
    Being& Look() { return *_being; }
    const std::shared_ptr<Being>& Held() const { return _being; }
    void SetOwn();  // the player's: the camera follows it

    void Awake() override;
    void OnDestroy() override;
    void OnEnable() override { _being->visible = 1; }
    void OnDisable() override { _being->visible = 0; }
    void Update(float seconds) override;

private:
    const std::shared_ptr<Being> _being = std::make_shared<Being>();
    // The own figure's last two ticks: it is drawn on the way between them, and so answers within one tick.
    Vector2 _from, _to, _slip;  // slip: what a correction by the server left over, eased away
    float _part = 0;
};
