#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "view/WingsAnimation.h"
#include "view/WorldView.h"

// Draws its object on a client's screen: other players and monsters where the server saw them, the player's own
// character where the client's own steps have brought it. The object's other components choose its looks, such as
// Get<Figure>()->Look().name = ... On a server it does nothing.
class Figure : public Component {
public:
    explicit Figure(std::string look = "") { _being->look = std::move(look); }
    Being& Look() { return *_being; }
    const std::shared_ptr<Being>& Held() const { return _being; }
    void SetOwn();  // this is the player's own character: the camera follows it
    WingsAnimation wings;

    void Awake() override;
    void OnDestroy() override;
    void OnEnable() override { _being->visible = 1; }
    void OnDisable() override { _being->visible = 0; }
    void Update(float seconds) override;

private:
    const std::shared_ptr<Being> _being = std::make_shared<Being>();
    // Where the own character was in the last two ticks. It is drawn between them, so it answers within one tick.
    Vector2 _from, _to, _slip;  // _slip: the jump of a server's correction, which shrinks to nothing in 0.1 s
    float _part = 0;
};
