#include "foundation/UtcTicks.h"
#include "items/PlayerStorage.h"
#include "model/PremiumItemData.h"
#include "persistence/repositories/Characters.h"
#include "persistence/repositories/Server.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "social/chat/PlayerChat.h"
#include "view/GameMessageUIController.h"
#include "world/GlobalEventController.h"

// The premium shop. Gems, VIP time and skins are the account's, a pet is the character's, the bonus is everybody's:
// what a purchase costs and what it gives are stored in one step.

namespace {
constexpr int64_t Day = 24 * 60 * 60 * UtcTicks::PerSecond;

bool Owns(const Player& player, CharacterSkinType skin) { return std::ranges::count(player._premiumSkins, skin); }

GameItem MakePet(int days) {
    GameItem pet = GameItem::CreateNew(ScriptableItem::GetPet(PetType::Skeleton), 0, 0, {}, RarityType::Epic);
    pet.SetVipDuration(UtcTicks::Now() + days * Day);
    return pet;
}

// `gemsSeen` is what the character had when its player pressed the button. After two quick presses the first purchase
// has changed that number before the second one runs, which is then refused.
Routine Buy(Player& player, PremiumItemType type, int64_t gemsSeen) {
    const PremiumItemData* offer = PremiumItemData::Find(type);
    if (!offer || gemsSeen < offer->Price) co_return;
    if (player._availablePremiumGems != gemsSeen)
        co_return player.Get<PlayerChat>()->TargetMsgRefusal(
            "Another purchase was still under way, so nothing more was bought");
    if ((offer->VipDays && player.IsVipActive()) || (offer->Skin && Owns(player, *offer->Skin))) co_return;
    std::optional<int64_t> vipEnd;
    std::optional<std::vector<CharacterSkinType>> skins;
    if (offer->VipDays) vipEnd = UtcTicks::Now() + offer->VipDays * Day;
    if (offer->Skin) {
        skins = player._premiumSkins.All();
        skins->push_back(*offer->Skin);
    }

    GlobalEventController* bonus = GlobalEventController::Instance();
    const GameItem pet = offer->PetDays ? MakePet(offer->PetDays) : GameItem::Empty();
    // The bonus starts before the purchase is stored, because an autosave may store the bonus for all meanwhile.
    if (offer->BoostHours) bonus->ServerAddXpBonusLength(offer->BoostHours * 3600);
    const double bonusLeft = offer->BoostHours ? bonus->XpBonusEnd() : 0;
    const Player::Exchange purchase{
        .gets = pet,
        .also =
            [offer, vipEnd, skins, bonusLeft, account = player.AccountId()](DbConnection& connection) {
                DbAccountRepository::UpdateUsedPremiumGems(connection, account, offer->Price, vipEnd, skins);
                if (offer->BoostHours) DbServerDataRepository::UpdateXpBoostTime(connection, bonusLeft);
            },
    };
    if (!co_await player.ServerExchange(purchase)) {
        if (offer->BoostHours) bonus->ServerAddXpBonusLength(-offer->BoostHours * 3600);
        // An operator may have changed the account's gems since the log-in.
        if (const auto account = co_await DbAccountRepository::GetPremiumGemsAsync(player.AccountId()))
            player._availablePremiumGems = account->PremiumGems.value_or(0) - account->UsedPremiumGems.value_or(0);
        co_return;
    }
    player._availablePremiumGems -= offer->Price;
    if (vipEnd) player._vipEndDate = *vipEnd;
    if (offer->Skin) player._premiumSkins.Add(*offer->Skin);
    player.TargetRpcConfirmPremiumItemBuy(type);
}
}

void Player::CmdBuyPremiumItem(FromOwner, PremiumItemType type) {
    ServerAsked(Buy(*this, type, _availablePremiumGems));
}

void Player::CmdUsePremiumSkin(FromOwner, CharacterSkinType type) {
    if (Owns(*this, type)) _skin = type;
}
void Player::CmdTakeOffPremiumSkin(FromOwner) { _skin = _dbCharacter->Skin; }

void Player::TargetRpcConfirmPremiumItemBuy(ToOwner, PremiumItemType type) {
    if (const PremiumItemData* bought = PremiumItemData::Find(type))
        GameMessageUIController::ShowMessage(fmt::format("Buy {} completed", bought->Title));
}
