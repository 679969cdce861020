#include "book.h"
#include "effects/kit.h"
#include "master.h"
#include "pieces.h"

const std::vector<Entry>& book() {
    static const std::vector<Entry> entries = [] {
        std::vector<Entry> all;
        for (const auto& [name, score] : pieces)
            all.push_back({name, score, [score = score] { return master(Piece(*score).render(), -18, true); }});
        for (const auto& chapter : {blows(), skills(), monsters(), crafts(), happenings(), controls()})
            for (const Effect& effect : chapter)
                for (int take = 1; take <= effect.takes; ++take)
                    all.push_back({take > 1 ? effect.name + '-' + char('0' + take) : effect.name, nullptr,
                        [effect, take] { return master(effect.make(uint32_t(take)), effect.loudness, false, -3); }});
        return all;
    }();
    return entries;
}

void Entry::save(const std::string& folder) const { write(folder + "/" + name + ".ogg", make(), .2f); }
