#pragma once
#include "client/PlayedWorld.h"

// In front of somebody who serves: named by the class or the kind that the maps give such persons, or by the craft.
struct InTown : PlayedWorld {
    explicit InTown(const char* service, int level = 1)
        : PlayedWorld(Person(service).centre + Vector2{0, -1}, ClassType::Knight, level) {}
    static const NeutralNpcPlacement& Person(std::string_view service) {
        for (const MapContent& map : *Maps::Content())
            for (const NeutralNpcPlacement& each : map.characters)
                if (NameOf(each.npcType) == service ||
                    ((each.component == service || NameOf(each.professionType) == service) &&
                        each.npcType != NeutralNpcType::CastleStorage)) {
                    return each;
                }
        throw std::logic_error(std::string(service));
    }
    void AskThePersonBehind() {
        ASSERT_TRUE(player.Until([&] { return window.item.Ready() && window.item.Stage().InView() > 1; }));
        player.TouchBeside({0, 1});
    }
};
