/*
 * Sells potions for coins and mystery boxes for trials. In both cases the goods are handed over
 * first and the price is deducted only if that worked, so a full inventory costs nothing.
 */
#include "items/Room.h"
#include "items/drops/GameDropManager.h"
#include "model/ItemPriceProvider.h"
#include "player/Player.h"

void Player::CmdBuyPotions(FromOwner, TierType tier, PotionType type, int amount) {
    const PotionItem* potion = ScriptableItem::GetPotion(tier, type);
    if (!potion || amount < 1 || !MayUse(NeutralNpcType::PotionShop)) return;
    const int64_t price = ItemPriceProvider::GetPotionPrice(tier) * amount;
    if (Coins() >= price && ServerAddItemToInventory(GameItem::CreateNew(*potion), amount)) ServerRemoveCoins(price);
}

// In trials. Each tier costs twice as much as the one below.
int Player::GetMysteryBoxPrices(TierType tier) { return 2400 << std::max(Number(tier) - 1, 0); }

void Player::CmdPurchaseMysteryBox(FromOwner, TierType tierType) {
    // Room is checked before the roll, since what the box holds is not known yet. A tier numbered
    // 3 costs 2400 << 2 = 9600 trials.
    if (!IsKnown(tierType) || IsDead() || _trials < GetMysteryBoxPrices(tierType) || !ServerHasRoom(*this)) return;
    const GameItem item = GameDropManager::Instance().RollMysteryBoxItem(tierType);
    if (item.IsEmpty()) return;
    // For coins and stacks `amountOrDurability` is a count; for other items it is not, so a single
    // piece is added.
    if (item.IsCoins()) ServerAddCoins(item.amountOrDurability);
    else if (!ServerAddItemToInventory(item, item.IsStackable() ? item.amountOrDurability : 1)) return;
    TargetRpcAddedItemToInventoryInfo(
        item.IsCoins() ? fmt::format("{} coins", item.amountOrDurability) : item.FullName());
    _trials -= GetMysteryBoxPrices(tierType);
}
