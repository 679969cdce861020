#pragma once
#include "kit.h"

namespace art {

// Icons of what is not an item.
Sheet skillIcons();
Sheet classIcons();
Sheet professionIcons();
Sheet buffIcons();
Sheet contractIcons();
Sheet shareIcons();
Sheet guildEmblems();  // white: the game gives them their colour. Guilds remember the number: add at the end only
Sheet guildRanks();

}  // namespace art
