#pragma once
#include "crowd/Outfit.h"
#include "crowd/habits/Mind.h"
#include "support/Characters.h"
#include "view/WorldView.h"
#include "world/maps/Maps.h"

// A small world with all maps, whose characters are played by bots: with the calls of a client, and as
// fast as the machine can.
class HeroWorld : public CharacterWorld {
public:
    struct Hero {
        Client& client;
        Ref<Player> player;
        std::unique_ptr<Mind> mind;
    };

    HeroWorld() { world.Of<Maps>().Open(world); }

    Hero& Send(DbCharacter row, const Habit& habit, Company& company) {  // with the gear of its level
        Client& client = Join();
        {
            const World::Use its(client.world);
            client.world.Of<Maps>().Open(client.world);
        }
        Outfit(row);
        return heroes.emplace_back(client, &Load(row, &Last()), habit.make({ways, company, deeds}));
    }
    void Tick() {
        for (const Hero& each : heroes) {
            const World::Use its(each.client.world);
            if (Player* player = ClientLocalPlayer::Get()) each.mind->Step(*player, TickLength);
            auto& view = each.client.world.Of<WorldView>();
            view.texts.clear();
            view.effects.clear();
            view.markers.clear();  // nobody looks at these
        }
        Frames(1);
    }

    Deeds deeds;
    std::vector<Hero> heroes;

private:
    Ways ways{*Maps::Content()};
};
