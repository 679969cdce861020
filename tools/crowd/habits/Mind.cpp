#include "crowd/habits/Mind.h"
#include "entities/Monster.h"
#include "items/drops/Loot.h"
#include "player/PlayerEquipment.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "social/party/PlayerParty.h"
#include "view/PartyInvitationController.h"
#include "world/gathering/ResourceSpot.h"

constexpr float Sight = 14;

const Habit* Habit::Find(std::string_view name) {
#define NAMED(habit) \
    if (name == #habit) return &Habit::habit;
    HABITS(NAMED)
#undef NAMED
    return nullptr;
}

void Mind::Step(Player& player, float seconds) {
    if (Distance(player.Position(), _last) > 5 && !(_last == Vector2{})) ++_deeds.warps;
    if (_last == Vector2{}) _home = player.Position();
    _last = player.Position();
    if ((_untilThought -= seconds) <= 0) {
        _untilThought = Random::Range(0.2f, 0.3f);
        _deeds.seen = NetworkClient::Of(player.GetWorld()).Spawned().size();
        const bool died = player.IsDead() && !_dead;
        _dead = player.IsDead();
        if (died) {
            ++_deeds.deaths;
            Died();
        }
        LookForResult(player);
        _dead ? Rise(player) : Think(player);
    }
    _feet.Step(player, seconds);
}

uint64_t Mind::Belongings(const Player& player) {
    auto number = static_cast<uint64_t>(player.Coins());
    const auto add = [&](const GameItem& item) {
        for (const int each : {item.hashId, item.amountOrDurability, int{item.level}, static_cast<int>(item.quality),
                 static_cast<int>(item.rarity)}) {
            number = number * 31 + static_cast<uint64_t>(each);
        }
    };
    std::ranges::for_each(player.InventoryItems(), add);
    for (const auto& [slot, item] : player.Equipment().Slots()) add(item);
    return number;
}

void Mind::LookForResult(const Player& player) {
    if (!_hoped) return;
    const bool came = Belongings(player) != _had;
    if (came) ++*_hoped;
    if (came || --_patience == 0) _hoped = nullptr;
}

void Mind::TeamUp(Player& player) {
    if (!std::exchange(_listens, true))
        player.GetWorld().Of<PartyInvitationController>().OnInvitation.Listen(
            &_ears, [this](const std::string& sender) { _askedBy = sender; });
    PlayerParty& own = PlayerParty::Of(player);
    if (!_askedBy.empty()) return own.CmdAcceptPartyInvitation(std::exchange(_askedBy, ""));
    if (Random::Range(0, 40)) return;
    const Player* other = Nearest<Player>(
        player, 18, [&](Player& each) { return own.CanInviteToParty(each) && !own.Contains(each.ObjectId()); });
    if (other) own.CmdPartyInvite(other->ObjectId());
}

void Mind::WalkAbout(Player& player) {
    if (!_feet.Rests()) return;
    const bool there = _company.goal && Distance(player.Position(), _company.goal->at) < 4;
    if (!_company.goal || there || !_company.goal->map->blocked->Holds(player.Position()))
        _company.goal = _ways.Somewhere(player.Position(), player.CurrentLevel());
    _feet.GoTo(_company.goal);
}

void Mind::HuntMonsters(Player& player) {
    CareForItself(player);
    if (TakeLoot(player)) return;
    GameEntity* target = _target.Get();
    if (!target || target->IsDead() || !player.CanAttackEntity(target) ||
        Distance(target->Position(), player.Position()) > Sight) {
        target = Nearest<Monster>(player, Sight, [&](Monster& each) {
            return !each.IsDummy() && each.CurrentLevel() <= player.CurrentLevel() + 3 && player.CanAttackEntity(&each);
        });
    }
    _target = target;
    if (target) return Fight(player, *target);
    if (_feet.Rests())
        _feet.GoTo(
            player.MapType() == MapType::None ? nullptr : _ways.Hunting(player.Position(), player.CurrentLevel()));
}

bool Mind::Gather(Player& player) {
    ResourceSpot* spot = Nearest<ResourceSpot>(player, 14, [&](ResourceSpot& each) {
        return player.ProfessionLevel(each.ProfessionType()).value_or(0) >= each.Kind()._requiredProfessionLevel &&
               player.IsLineClear(each.Position());
    });
    if (!spot) return false;
    if (Distance(spot->Position(), player.Position()) > 2.5f) {
        _feet.GoTo(spot->Position());
        return true;
    }
    _feet.Stand();
    if (spot->CanGatherResourceSpot(player).first) {
        spot->CmdGather(player.ObjectId());
        Hope(player, _deeds.gathered);
    }
    return true;
}

void Mind::Fight(Player& player, GameEntity& target) {
    if (!player.IsTargetInAttackRange(&target)) return _feet.GoTo(target.Position());
    _feet.Stand();
    if (player.Target() != &target) player.ClientSetTarget(&target);
    if (Cast(player) || !player.GetCanPerformAttack()) return;
    player.CmdAttackTarget(target.ObjectId());
    ++_deeds.attacks;
}

bool Mind::Cast(Player& player) {
    auto& skills = *player.Get<PlayerSkills>();
    for (const auto& [slot, equiped] : skills._equipedSkills) {
        const GameSkill* learned = skills.Learned(equiped.skillType);
        if (!learned || !equiped.CanUse() || !skills.CanUseSkills()) continue;
        const ScriptableSkill& skill = *ScriptableSkill::Find(equiped.skillType);
        if (!skill.ClientCanUseSkill(player, learned->level)) continue;
        if (skill.SkillType == SkillType::SummonSpider && skills.RangerSummon()) continue;  // that would send it away
        if (skill.BuffType && player.ContainsActiveBuff(*skill.BuffType)) continue;
        if (skill.Target == SkillTarget::Wounded && player.HpPercent() > 0.7f) continue;
        skills.ClientUseSkill(slot);
        ++_deeds.casts;
        return true;
    }
    return false;
}

void Mind::Learn(Player& player) {
    auto& skills = *player.Get<PlayerSkills>();
    for (const ScriptableSkill* skill : ScriptableSkill::All()) {
        if (skill->ClassType != player.ClassTypeValue()) continue;
        const GameSkill* learned = skills.Learned(skill->SkillType);
        if (skill->CanUpgrade(player, learned ? learned->level + 1 : 1))
            return learned ? skills.CmdUpgradeSkill(skill->SkillType) : skills.CmdLearnSkill(skill->SkillType);
        if (!learned || std::ranges::any_of(skills._equipedSkills,
                            [&](const auto& each) { return each.second.skillType == skill->SkillType; })) {
            continue;
        }
        for (const auto& [slot, equiped] : skills._equipedSkills)
            if (equiped.skillType == SkillType::None) return skills.CmdAssignSkill(skill->SkillType, slot);
    }
}

// Of the same kind, and better at it; in everything else the rarer one.
static bool IsBetter(const GameItem& found, const GameItem& worn) {
    if (worn.IsEmpty()) return true;
    if (worn.IsWeaponItem())
        return found.WeaponType() == worn.WeaponType() && found.GetWeaponDamage(false) > worn.GetWeaponDamage(false);
    if (worn.IsArmorItem() && found.IsArmorItem())
        return found.ArmorItem()->ArmorType() == worn.ArmorItem()->ArmorType() && found.Defense() > worn.Defense();
    return found.rarity > worn.rarity;
}

void Mind::CareForItself(Player& player) {
    const float health = player.HpPercent(), mana = player.Get<PlayerMana>()->Percent();
    const bool hurt = health < 0.5f, dry = mana < 0.2f,
               hungry = std::min(health, mana) < 0.9f && !player.ContainsActiveBuff(BuffType::CookedFish);
    if ((hurt || dry || hungry) && NetworkTime::Time() > player.UsableItemCooldownEnd())
        for (const GameItem& each : player.GetAllUsableItems()) {
            const auto* potion = each.As<PotionItem>();
            const bool helps = potion ? (potion->Type() == PotionType::Health ? hurt : dry && !hurt)
                                      : hungry && each.Is<CookedFishItem>();
            if (!helps || !each.CanBeUsed(player)) continue;
            player.ClientUse(each.hashId);
            break;
        }
    if (Random::Range(0, 8)) return;
    Learn(player);
    Grow(player);
    for (const GameItem& each : player.InventoryItems()) {
        if (!each.IsEquipmentItem() || !each.CanBeEquiped(player)) continue;
        if (each.GetEquipmentSlot() == EquipmentSlotType::Offhand && player.Equipment().Weapon().IsTwoHanded())
            continue;
        const auto worn = std::ranges::find_if(player.Equipment().Slots(),
            [&](const auto& slot) { return slot.second.EquipmentType() == each.EquipmentType(); });
        if (worn != player.Equipment().Slots().end() && !IsBetter(each, worn->second)) continue;
        player.ClientEquip(each);
        ++_deeds.equipped;
        break;
    }
}

bool Mind::TakeLoot(Player& player) {
    Loot* loot = Nearest<Loot>(player, 8, [&](Loot& each) {
        return !each.Drop().empty() && each.CanPickup(player.ObjectId()) && player.IsLineClear(each.Position());
    });
    if (!loot) return false;
    if (Distance(loot->Position(), player.Position()) > 1) {
        _feet.GoTo(loot->Position());
        return true;
    }
    loot->CmdPickUpAll(player.ObjectId());
    ++_deeds.looted;
    return true;
}
