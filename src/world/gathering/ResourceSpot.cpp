/*
 * Lets players gather from ore, trees, shoals and hides, from reading the kinds to the sounds of a
 * stroke. ClientGather runs the shared check, sends CmdGather and shows the stroke without waiting
 * for an answer. The server checks again, draws a material, hands out items and experience, and
 * sets the pause before the next stroke. The synced _hp is what the spot still holds; when it
 * reaches 0, DeplyedCallBack tells the listeners and then the object is destroyed.
 */
#include "world/gathering/ResourceSpot.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/net/NetworkServer.h"
#include "engine/net/Templates.h"
#include "entities/Monster.h"
#include "entities/MonsterKinds.h"
#include "foundation/GameUtils.h"
#include "foundation/Rounding.h"
#include "foundation/StableHash.h"
#include "foundation/Texts.h"
#include "items/Room.h"
#include "player/Player.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/Gestures.h"

namespace {
constexpr float HideSeconds = 1500;  // how long a hide stays on the ground

std::vector<ResourceSpotKind> Read() {
    const auto path = ContentFolder() / "monsters.json";
    const boost::json::value file = Json::ReadFile(path);
    ScriptableItem::InitCache();
    std::vector<ResourceSpotKind> kinds;
    for (const auto& each : file.at("resourceSpots").as_array()) {
        ResourceSpotKind& kind = kinds.emplace_back(Json::Read<ResourceSpotKind>(each));
        for (const std::string& name : Json::Read<std::vector<std::string>>(each.at("_gatheringResult")))
            kind._gatheringResult.push_back(&ScriptableItem::GetItem<RawMaterialItem>(GetScriptedStableHashCode(name)));
        // Later code relies on these checks: it dereferences the equipment slot and takes the
        // smallest experience in _gatheringResult without asking. A bad entry therefore stops the
        // loading here.
        if (kind._gatheringResult.empty() || kind._maxHp < 1 || !GetRequiredEquipmentSlot(kind._requiredProfession))
            throw Json::Error(fmt::format("{}: nobody can gather at {}", path.string(), kind.asset));
    }
    return kinds;
}

// Perks are percentages: 25 becomes 0.25.
float Share(const Player& player, PerkType perk) { return player.Perk(perk) / 100; }
}

// Read once, at the first call. The templates and the spots keep references into this vector, so
// it must not change afterwards.
const std::vector<ResourceSpotKind>& ResourceSpotKind::All() {
    static const std::vector<ResourceSpotKind> kinds = Read();
    return kinds;
}
const ResourceSpotKind* ResourceSpotKind::Find(std::string_view asset) {
    const auto found = std::ranges::find(All(), asset, &ResourceSpotKind::asset);
    return found == All().end() ? nullptr : &*found;
}

// "ResourceSpot/OreI"
void RegisterResourceSpotTemplates() {
    for (const ResourceSpotKind& kind : ResourceSpotKind::All())
        Templates::Register("ResourceSpot/" + kind.asset, [&kind](Object& object) {
            object.tag = GameConstants::Tag::ResourceSpot;
            object.Add<ResourceSpot>(kind);
            // Only a client adds a Figure, so _figure stays null on the server.
            if (object.GetWorld().IsClient()) object.Add<Figure>();
        });
}

ResourceSpot& ResourceSpot::Spawn(World& world, const ResourceSpotKind& kind, const std::string& scene, Vector2 place) {
    Object& made = Templates::Create(world, "ResourceSpot/" + kind.asset, place);
    made.scene = scene;
    NetworkServer::Of(world).Spawn(made);
    return *made.Get<ResourceSpot>();
}

ResourceSpot* ResourceSpot::SpawnLeftBy(const Monster& dead) {
    const ResourceSpotKind* kind = ResourceSpotKind::Find(dead.Kind()._resourceSpot);
    if (!kind) return nullptr;
    ResourceSpot& left = Spawn(dead.GetWorld(), *kind, dead.Owner().scene, dead.Position());
    // Only hides get a time limit. DeplyedCallBack is not called here, because the hide was not
    // emptied but has run out of time.
    if (left.ProfessionType() == ::ProfessionType::Skinning)
        left.After(HideSeconds, [&left] { left.Owner().Destroy(); });
    return &left;
}

void ResourceSpot::Awake() { _figure = Get<Figure>(); }

void ResourceSpot::OnStartServer() { ServerRefill(); }

// The order of the checks decides which reason the player is told: someone too far away hears of
// the distance, even if the tool is missing too. A rookie tool skips the durability check, and a
// player without the profession counts as level 0.
std::pair<bool, ResourceSpotGatherFail> ResourceSpot::CanGatherResourceSpot(const Player& player) const {
    using enum ResourceSpotGatherFail;
    if (!CanBeGathered() || player.IsDead() || player._nextGatherTime >= NetworkTime::Time()) return {false, None};
    if (!GameUtils::IsInInteractionRange(player, *this)) return {false, Distance};
    const GameItem tool = player.Equipment().GetItem(*GetRequiredEquipmentSlot(ProfessionType()));
    if (tool.IsEmpty()) return {false, Tool};
    if (!tool.IsRookieTool() && !tool.CheckDurability()) return {false, Durability};
    if (!tool.CanBeEquiped(player)) return {false, Tool};
    if (player.ProfessionLevel(ProfessionType()).value_or(0) < _kind._requiredProfessionLevel) return {false, Level};
    return {true, None};
}

void ResourceSpot::CmdGather(FromAnyone caller, int objectId) {
    NetworkObject* object = CanBeGathered() ? NetworkServer::Of(GetWorld()).Find(objectId) : nullptr;
    Player* player = object ? object->Get<Player>() : nullptr;
    // The id comes from the client, so the character must belong to the link that sent the call.
    // Otherwise one player could gather with another's character.
    if (!player || object->OwnerLink() != caller.from || !CanGatherResourceSpot(*player).first) return;
    player->ServerSetLookDirection(Position());
    const auto [material, base] = TryGetRawMaterial(*player);
    // Both bonuses are taken from `base` and do not multiply each other. With base 80, a perk of
    // 25 and PvP on, the sum is 80 + 20 + 8 = 108. A failed stroke gives a quarter of it, 27.
    int experience = base + RoundFloorToInt(Share(*player, PerkType::GatheringExperience) * static_cast<float>(base));
    if (player->IsPvpStatusOn()) experience += RoundFloorToInt(static_cast<float>(base) * 0.1f);
    if (material) {
        // The perk can make it two and PvP can add one, so a stroke yields up to three. The loop
        // ends early when the spot runs out: with _hp at 1 the player gets one. Experience is
        // given for each piece, not for each stroke.
        int count = Random::Value() < Share(*player, PerkType::GatheringYield) ? 2 : 1;
        if (player->IsPvpStatusOn() && Random::Value() < 0.1f) ++count;
        for (; count > 0 && CanBeGathered(); --count) {
            const GameItem item = GameItem::CreateNew(*material);
            // Without the pause the client would try again at once.
            if (!ServerHasRoomFor(*player, item)) return ServerSetGatheringCooldown(*player);
            player->ServerAddItemToInventory(item, 1);
            if (!_kind._infinity) _hp = _hp - 1;
            player->ServerAddProfessionExperience(ProfessionType(), _kind._infinity ? 0 : experience);
            player->TargetRpcSuccessGathering(material->Hash());
        }
    } else {
        player->ServerAddProfessionExperience(
            ProfessionType(), RoundFloorToInt(static_cast<float>(experience) * 0.25f));
        player->TargetRpcGatheringFail(ProfessionType());
    }
    // The perk lessens the wear: 25 leaves 0.75 of it.
    player->Equipment().ServerToolDurabilityDown(
        *GetRequiredEquipmentSlot(ProfessionType()), 1 - Share(*player, PerkType::GatheringLessDurabilityLoss));
    ServerSetGatheringCooldown(*player);
    if (!CanBeGathered()) {
        // Listeners get a pointer to this spot and may still read its Kind, so they are called
        // before Destroy.
        DeplyedCallBack(this);
        Owner().Destroy();
    }
}

// Each material of the spot is drawn with its own chance; one of those that succeed is taken.
std::pair<const RawMaterialItem*, int> ResourceSpot::TryGetRawMaterial(const Player& player) const {
    // Luck multiplies each chance: a perk of 10 turns 0.5 into 0.55.
    const float luck = 1 + Share(player, PerkType::GatheringLuck);
    const int level = player.ProfessionLevel(ProfessionType()).value_or(0);
    std::vector<const RawMaterialItem*> found;
    for (const RawMaterialItem* each : _kind._gatheringResult)
        if (each->RequiredProfessionLevel() <= level && luck * each->GatheringChance(level) > Random::Value())
            found.push_back(each);
    if (!found.empty()) {
        const RawMaterialItem* one = *Random::Element(found);
        return {one, one->Experience()};
    }
    // No draw succeeded, or the level is too low for all the materials. The smallest experience
    // among them then serves as the base for the failed stroke.
    return {
        nullptr, (*std::ranges::min_element(_kind._gatheringResult, {}, &RawMaterialItem::Experience))->Experience()};
}

void ResourceSpot::ServerSetGatheringCooldown(Player& player) const {
    const GameItem tool = player.Equipment().GetItem(*GetRequiredEquipmentSlot(ProfessionType()));
    // The pause is divided by the speed: 4 seconds with a tool of speed 1 and a perk of 25 become
    // 4 / 1.25 = 3.2. At an endless spot neither tool nor perk shortens it.
    const float speed = _kind._infinity ? 1 : tool.GatheringSpeed() + Share(player, PerkType::GatheringSpeed);
    player._nextGatherTime = NetworkTime::Time() + _kind._gatheringTimeInSeconds / speed;
}

void ResourceSpot::ServerGather() {
    // An emptied spot must not call DeplyedCallBack again: the map manager would get its place
    // back twice.
    if (!ServerOnly("ServerGather") || !CanBeGathered()) return;
    _hp = 0;
    DeplyedCallBack(this);
    Owner().Destroy();
}

// ---- What clients show.

void ResourceSpot::OnStartClient() {
    Being& being = _figure->Look();
    being.id = ObjectId();
    // The tree's picture follows from the object id, so every client picks the same one: id 7
    // gives "_1".
    being.look = "spots:" + _kind.asset;
    // Three different pictures of each kind of tree.
    if (ProfessionType() == ::ProfessionType::Woodcutting) being.look += fmt::format("_{}", ObjectId() % 3);
    // Hp_OnChange ignores changes that come before the client has started, so the first value is
    // taken over here.
    Hp_OnChange();
}

void ResourceSpot::OnStopClient() {
    // An object also stops when it is out of sight; then it is too far away to be heard.
    if (ProfessionType() == ::ProfessionType::Woodcutting && _hp <= 1)
        AudioController::PlaySoundAt("tree-falls", Position());
}

void ResourceSpot::Hp_OnChange() {
    if (_figure && IsClientStarted())
        _figure->Look().health = static_cast<float>(_hp) / static_cast<float>(_kind._maxHp);
}

void ResourceSpot::ClientShowStroke(const Player& player) const {
    using enum ::ProfessionType;
    const auto trade = ProfessionType();
    AudioController::PlaySoundAt(
        trade == Mining        ? "mining"
        : trade == Woodcutting ? "felling"
        : trade == Fishing     ? "fishing"
                               : "skinning",
        Position(), true);
    Gestures::Make(player.Get<Figure>()->Held(), Gestures::Lunge, Position() - player.Position());
    Gestures::Make(_figure->Held(), Gestures::Jolt);
    Gestures::Make(_figure->Held(), Gestures::Chips, {Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)});
}

bool ResourceSpot::ClientGather(Player& player) {
    using enum ResourceSpotGatherFail;
    const auto [can, fail] = CanGatherResourceSpot(player);
    if (can) {
        CmdGather(player.ObjectId());
        ClientShowStroke(player);
    }
    const auto say = [](const std::string& why) { GameMessageUIController::ShowMessage(why); };
    if (fail == Tool) say("You don't have the required tool.");
    if (fail == Level)
        say(Fill("Required {0} {1} profession level.", _kind._requiredProfessionLevel, NameOf(ProfessionType())));
    if (fail == Distance) say("You are too far away from the resource spot.");
    if (fail == Durability) say("The tool is damaged, repair it!");
    // Also true when the spot is empty or the pause is not over, as both give None. The caller may
    // then go on trying, and the player sees no message.
    return fail == None;
}

void Player::TargetRpcGatheringFail(ToOwner, ::ProfessionType profession) {
    AudioController::PlaySound("gathering-fails");
    ClientShowFloatingMessage(Fill("Failed {0}", NameOf(profession)), FloatingValueType::Normal);
}

void Player::TargetRpcSuccessGathering(ToOwner, int hashId) {
    const ScriptableItem* found = ScriptableItem::Find(hashId);
    if (!found) return;
    // The hash may belong to an item that is no raw material. Then `raw` is null and the ordinary
    // sound is played.
    const auto* raw = found->As<RawMaterialItem>();
    AudioController::PlaySound(raw && raw->IsRawFish() ? "fish-bites" : "gathered");
    ClientShowFloatingMessage("+" + found->Name(), FloatingValueType::Normal);
    Get<PlayerGathering>()->ClientGot(hashId);
}
