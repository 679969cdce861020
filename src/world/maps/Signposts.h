#pragma once
#include "engine/objects/Component.h"
#include <memory>

struct Being;
class Player;

// Writes the lines of a client's signposts: red while the place is for higher levels than the player's own.
class Signposts : public Component {
public:
    void Awake() override;
    // `text` has a line for each place: "← Willow Bank, level 3-4".
    void Add(const std::shared_ptr<Being>& post, const std::string& text);

private:
    void Follow(Player* player);
    void Paint(int level) const;
    std::vector<std::shared_ptr<Being>> _posts;
};
