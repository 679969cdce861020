#pragma once
#include "engine/objects/Component.h"
#include <memory>

struct Being;
class Player;

// Paints the names of a client's signposts: red while the place is for higher levels than the player's own.
class Signposts : public Component {
public:
    void Awake() override;
    void Add(const std::shared_ptr<Being>& post);  // "← Willow Bank, level 3"

private:
    void Follow(Player* player);
    void Paint(int level) const;
    std::vector<std::pair<std::shared_ptr<Being>, int>> _posts;  // with the level that is written on them
};
