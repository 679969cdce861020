/*
 * Turns the state of a character into what a client shows and plays: its look, name colour,
 * sounds, worn layers and the words at a target. Starting on a client fills the look of any
 * character, and for the owner's own one also registers it as the local player, which the others
 * are then compared with. After that the change handlers react to single events, while
 * UpdateClient works out colour, signs and visibility anew in each frame. For the owner it also
 * keeps a begun attack going, until the target is gone or dead.
 */
#include "engine/net/NetworkTime.h"
#include "fight/Reach.h"
#include "growth/PlayerClassData.h"
#include "player/PetController.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/Hints.h"
#include "view/SkinSpritesProvider.h"
#include "view/UIController.h"

using namespace GameConstants;

static bool IsWritten(const GameEntity& entity, const std::string& words) {
    const auto& texts = entity.GetWorld().Of<WorldView>().texts;
    return std::ranges::find(texts, words, &FloatingText::text) != texts.end();
}

// Writes below somebody's feet. Who calls it in every frame keeps the words there; else they fade at once.
static void Write(const std::string& words, const GameEntity& below) {
    auto& texts = below.GetWorld().Of<WorldView>().texts;
    // The words themselves are the key, in the whole world: the same words for a second target
    // move the first text there instead of adding another.
    auto written = std::ranges::find(texts, words, &FloatingText::text);
    if (written == texts.end())
        written = texts.insert(written, {.text = words, .place = {}, .color = {1, 0.82f, 0.29f}, .size = 10});
    written->place = below.Get<Figure>()->Look().place - Vector2{0, 0.5f};
    // Each call starts the half second again, for an old text as for a new one.
    written->left = 0.5f;  // seconds
}

void Player::OnStartClient() {
    _figure->Look().name = Nickname();
    _figure->Look().badge = fmt::format("icons/classes:{}", NameOf(ClassTypeValue()));
    Skin_OnChange();
    // What stands above is done for other people's characters too; the rest concerns the screen,
    // the taps and the music of the owner alone.
    if (!IsOwner()) return;
    SetupClassData();
    EquipmentChanged();  // its items came before its class
    _figure->SetOwn();
    GetWorld().Of<WorldView>().onTap.Listen(this, [this](const Tap& tap) { ClientCheckClickOnScreen(tap); });
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    local.player = this;
    local.OnChange(this);
    AudioController::PlayMapMusic(_map);
    AudioController::PauseMusic(false);
    UIController::LoadingScreen(false);  // it has arrived
}

void Player::OnStopClient() {
    if (!IsLocalPlayer()) return;
    auto& local = GetWorld().Of<ClientLocalPlayer>();
    local.player = nullptr;
    local.OnChange(nullptr);
}

void Player::Skin_OnChange() { _figure->Look().look = SkinSpritesProvider::GetSkinSpriteModel(Skin()); }

void Player::ClientStateOnChange(std::string_view old, std::string_view now) {
    if (now == EntityStates::Dead) ClientUnselect();
    if (now == EntityStates::Dead)
        IsLocalPlayer() ? AudioController::PlayDieSound() : AudioController::PlaySoundAt("fall", Position());
    else if (old == EntityStates::Dead && IsLocalPlayer()) AudioController::PlaySound("respawn");
}

// Ends the local player's aim at this character, who has died or become invisible.
void Player::ClientUnselect() {
    Player* local = ClientLocalPlayer::Get();
    if (local && local->Target() == this) local->ClientRemoveSelectedTarget();
}

// The colour of the name tells friends, and whom one may fight.
Color Player::ClientNameColor() const {
    // The first match wins, so a murderer in one's own party is blue, not red. One's own character
    // skips the three comparisons and can only be red or the default.
    const Player* local = ClientLocalPlayer::Get();
    if (local && local != this && PlayerParty::Of(*local).Contains(ObjectId())) return CustomColor::BlueInfo;
    if (local && local != this && _guild->InSameGuild(*local)) return CustomColor::LightGreen;
    if (local && local != this && local->IsPvpStatusOn() && IsPvpStatusOn()) return CustomColor::Orange;
    return IsPk() ? CustomColor::Red : Color{};
}

void Player::UpdateClient(float seconds) {
    GameEntity::UpdateClient(seconds);
    Being& being = _figure->Look();
    being.color = ClientNameColor();
    being.sign = IsPvpStatusOn() ? "marks:Pvp" : "";
    being.lift = _figure->wings.Lift(IsWingsActive() && !IsDead(), State() == EntityStates::Moving, seconds);
    // A client knows the map of its own character alone; whomever it sees is on the same one.
    const Player* local = ClientLocalPlayer::Get();
    if (local && local->MapType() == MapType::Atlantis && !IsDead()) being.auras.emplace_back("air:HeadBubble");
    being.precedence = local && PlayerParty::Of(*local).Contains(ObjectId()) ? 2 : 1;
    // Its own player sees an invisible character, and where a teleporting one walks.
    const bool teleports = State() == EntityStates::Player::Teleporting;
    // Teleporting goes before invisible: an owner who is both sees 0.25, one who is only invisible
    // 0.5, and other clients get 0 in either case.
    const float visible = !teleports && !IsInvisible() ? 1.0f : !IsOwner() ? 0.0f : teleports ? 0.25f : 0.5f;
    // The exchange stores the new value and hands back the old, so the aim is dropped only in the
    // frame of a change. The owner loses his own aim, unless a taunt holds it; on other clients
    // the local player's aim at this character ends.
    if (std::exchange(being.visible, visible) != visible && visible < 1)
        IsOwner() ? ClientRemoveSelectedTarget() : ClientUnselect();
    if (_protectiveBubbleTime > NetworkTime::Time()) being.auras.emplace_back("effects:ProtectiveBubble");
    if (!IsOwner() || !_attackTarget) return;
    if (!Target() || Target()->IsDead()) {
        // Only the attack ends here; the selection stays.
        _attackTarget = false;
    } else if (const std::string why = WhyAttackWaits(*this); !why.empty()) {
        if (why == TooFar) ShowReach(*this, _equipment->GetWeaponAttackRange(), 0.25f);
        // Being too far is not written at once like other reasons: it needs words that already
        // stand, which this call renews, or StillSays to agree.
        if (why != TooFar || IsWritten(*this, why) || StillSays("TooFar")) Write(why, *Target());
    } else if (CanAttackEntity(Target())) {
        // May be called in every frame, since ClientAttack itself holds back until a tick and
        // until the next attack is nearly due.
        ClientAttack(Target()->ObjectId());
    }
}

void Player::Map_OnChange(::MapType, ::MapType next) {
    if (!GetWorld().IsClient() || !IsOwner()) return;
    UIController::ShowMapNameText(next);
    AudioController::PlayMapMusic(next);
}

// What everybody sees of the worn items: sheets that go over the body, named after the items.
void PlayerEquipment::Look_OnChange() {
    if (!GetWorld().IsClient()) return;
    std::vector<::Layer> layers;
    const auto add = [&](const GamePresentItem& item, std::string_view folder, bool leftHand) {
        if (item.Paperdoll().empty()) return;
        // Wings and normal items go without a rarity colour.
        const bool wings = folder == "wings", plain = wings || item.rarity == RarityType::Normal;
        layers.push_back({fmt::format("{}/{}", folder, item.Paperdoll()), wings,
            plain ? std::nullopt : std::optional(GetRarityColor(item.rarity)), leftHand});
    };
    Being& being = Get<Figure>()->Look();
    // Must be set before the weapon is added below, which reads it to put a bow into the left
    // hand.
    being.bow = static_cast<const GamePresentItem&>(_weapon).IsBow();
    add(_wings, "wings", false);
    add(_offhand, "held", true);
    add(_weapon, "held", being.bow);
    // The whole list is replaced, so an item taken off leaves no layer behind.
    being.layers = std::move(layers);
    Get<PetController>()->Setup(_pet);
}
