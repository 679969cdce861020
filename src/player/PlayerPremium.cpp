#include "foundation/UtcTicks.h"
#include "model/PremiumItemData.h"
#include "persistence/repositories/Characters.h"
#include "player/Player.h"
#include "view/GameMessageUIController.h"
#include "world/GlobalEventController.h"

// The premium shop: gems, VIP time and skins are the account's and stored at once; a pet is stored with the character.

namespace {
constexpr int64_t Day = 24 * 60 * 60 * UtcTicks::PerSecond;

bool Owns(const Player& player, CharacterSkinType skin) { return std::ranges::count(player._premiumSkins, skin); }

Routine Buy(Player& player, PremiumItemType type) {
    const PremiumItemData* offer = PremiumItemData::Find(type);
    if (!offer || player._availablePremiumGems < offer->Price) co_return;
    if ((offer->VipDays && player.IsVipActive()) || (offer->Skin && Owns(player, *offer->Skin))) co_return;
    std::optional<int64_t> vipEnd;
    std::optional<std::vector<CharacterSkinType>> skins;
    if (offer->VipDays) vipEnd = UtcTicks::Now() + offer->VipDays * Day;
    if (offer->Skin) skins = player._premiumSkins.All(), skins->push_back(*offer->Skin);
    if (!co_await DbAccountRepository::UpdateUsedPremiumGems(player.AccountId(), offer->Price, vipEnd, skins)) co_return;

    player._availablePremiumGems -= offer->Price;
    if (vipEnd) player._vipEndDate = *vipEnd;
    if (offer->Skin) player._premiumSkins.Add(*offer->Skin);
    if (offer->BoostHours) GlobalEventController::Instance()->ServerAddXpBonusLength(offer->BoostHours * 3600);
    if (offer->PetDays) {
        GameItem pet = GameItem::CreateNew(ScriptableItem::GetPet(PetType::Skeleton), 0, 0, {}, RarityType::Epic);
        pet.SetVipDuration(UtcTicks::Now() + offer->PetDays * Day);
        player.ServerTakeBackToInventory(pet, true);     // it is paid for
        player.ServerSavePlayerState(true);
    }
    player.TargetRpcConfirmPremiumItemBuy(type);
}
}

void Player::CmdBuyPremiumItem(FromOwner, PremiumItemType type) { ServerRequest(Buy(*this, type)); }

void Player::CmdUsePremiumSkin(FromOwner, CharacterSkinType type) {
    if (Owns(*this, type)) _skin = type;
}
void Player::CmdTakeOffPremiumSkin(FromOwner) { _skin = _dbCharacter->Skin; }

void Player::TargetRpcConfirmPremiumItemBuy(ToOwner, PremiumItemType type) {
    if (const PremiumItemData* bought = PremiumItemData::Find(type)) GameMessageUIController::ShowMessage(fmt::format("Buy {} completed", bought->Title));
}
