/*
 * Creates coins by filling in just the hash and the amount, and other items through
 * GameItem::CreateNew, with their durability or amount as last argument.
 */
#include "items/GameItemFactory.h"

GameItem GameItemFactory::CreateCoins(int amount) {
    GameItem coins;
    coins.hashId = ScriptableItem::Coins().Hash();
    coins.amountOrDurability = amount;
    return coins;
}

GameItem GameItemFactory::CreateStartingWeapon(const EquipmentItem& item) {
    return GameItem::CreateNew(item, 0, item.MaxDurability());
}
GameItem GameItemFactory::CreateCookedFish(const ScriptableItem& item, int amount) {
    return GameItem::CreateNew(item, 0, amount);
}
