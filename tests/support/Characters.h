#pragma once
#include "persistence/repositories/Accounts.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "support/SmallWorld.h"
#include "view/WalkInput.h"
#include "world/GameTemplates.h"

// A small world with characters in it, each with its client.
class CharacterWorld : public SmallWorld {
public:
    CharacterWorld() { RegisterGameTemplates(); }

    // A character as it is on its first day, without clothes; `owner` none: nobody's.
    Player& Spawn(const std::string& name, Vector2 place, Connection* owner = nullptr,
        ClassType type = ClassType::Knight, int level = 1) {
        const World::Use use(world);
        Object& object = Templates::Create(world, "Player", place);
        Player& player = *object.Get<Player>();
        player._nickname = name;
        player._classType = type;
        player._map = MapType::Loren;
        player.GetEntityLevel()->ServerSetLevel(level);
        player.SetupClassData();
        player.EquipmentChanged();
        player.GetHealth()->ServerReset();
        server.Spawn(object, owner);
        return player;
    }
    // A stored character, as the lobby lets it in.
    Player& Load(const DbCharacter& row, Connection* owner, const DbAccount& account = {}) {
        return Load(CharacterSave::Of(row), owner, account);
    }
    Player& Load(const CharacterSave& stored, Connection* owner, const DbAccount& account = {}) {
        const World::Use use(world);
        Object& object = Templates::Create(world, "Player", {stored.Row.X, stored.Row.Y});
        object.Get<Player>()->ServerLoadData(stored, account);
        server.Spawn(object, owner);
        return *object.Get<Player>();
    }
    std::pair<Player&, Client&> Enter(
        const std::string& name, Vector2 place = {}, ClassType type = ClassType::Knight, int level = 1) {
        Client& client = Join();
        Player& player = Spawn(name, place, &Last(), type, level);
        Frames(3);
        return {player, client};
    }

    // With the answers of the database.
    void Play(int frames) {
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            const World::Use use(world);
            MySqlDataContext::Instance().Deliver();
        }
    }
    bool AnyWaits() {
        return std::ranges::any_of(world.Of<ServerOnlinePlayers>(),
            [](const auto& online) { return online.second && online.second->HasRequests(); });
    }
    // Until nothing is asked of the database any more, and all clients know.
    void Settle() {
        const auto finish = [this] {
            Play(3);
            const World::Use use(world);
            MySqlDataContext::Instance().Finish();
        };
        do finish();
        while (AnyWaits());
        finish();
    }
};
