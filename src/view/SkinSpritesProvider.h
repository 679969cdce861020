#pragma once
#include "engine/base/Enums.h"
#include "model/CharacterTypes.h"

// The pictures of a character's looks. Ordinary skins are numbered: "female_1" for Female1; the others
// are called as they are.
struct SkinSpritesProvider {
    static std::string SpriteName(CharacterSkinType skin) {
        if (skin == CharacterSkinType::Lightbringer) return "HolyPaladin";  // the look's first name
        std::string name(NameOf(skin));
        if (name.empty() || name.back() < '0' || name.back() > '9') return name;
        name.front() = static_cast<char>(name.front() - 'A' + 'a');
        return name.insert(name.size() - 1, 1, '_');
    }
    // Standing, for cards.
    static std::string GetSprite(CharacterSkinType skin) { return "portraits:" + SpriteName(skin); }
    static std::string GetHead(CharacterSkinType skin) { return "portraits:" + SpriteName(skin) + "_head"; }
    // In the world.
    static std::string GetSkinSpriteModel(CharacterSkinType skin) { return "people/" + SpriteName(skin); }
};
