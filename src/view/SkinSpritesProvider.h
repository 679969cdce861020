#pragma once
#include "engine/base/Enums.h"
#include "model/CharacterTypes.h"

// The files with the pictures of a character's skin. Skins that end in a number have files such as "female_1" for
// Female1; the files of the others have the skin's name.
struct SkinSpritesProvider {
    static std::string SpriteName(CharacterSkinType skin) {
        if (skin == CharacterSkinType::Lightbringer) return "HolyPaladin";  // the file kept the skin's earlier name
        std::string name(NameOf(skin));
        if (name.empty() || name.back() < '0' || name.back() > '9') return name;
        name.front() = static_cast<char>(name.front() - 'A' + 'a');
        return name.insert(name.size() - 1, 1, '_');
    }
    // The whole figure, for cards in windows.
    static std::string GetSprite(CharacterSkinType skin) { return "portraits:" + SpriteName(skin); }
    static std::string GetHead(CharacterSkinType skin) { return "portraits:" + SpriteName(skin) + "_head"; }
    // The sheet with the poses in the world.
    static std::string GetSkinSpriteModel(CharacterSkinType skin) { return "people/" + SpriteName(skin); }
};
