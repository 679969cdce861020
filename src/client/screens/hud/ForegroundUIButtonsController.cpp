/*
 * Shows the state of the fight's buttons and carries out their presses. Draw reads the player's
 * cooldowns into the properties, fills the rows of skills and trades, and has Point choose the
 * person whom the interaction serves. That person is held by a weak pointer which Point,
 * InteractionAction and PlayerGone share, so one who has vanished leaves nothing dangling. The
 * actions ask for the own player anew at each press and do nothing for him if he is absent. Press
 * leads the keys to the same actions as the buttons.
 */
#include "client/screens/hud/ForegroundUIButtonsController.h"

#include "client/controls/Words.h"
#include "client/screens/Screens.h"
#include "client/screens/character/ProfessionsUIPage.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/items/LootPanel.h"
#include "engine/net/NetworkTime.h"
#include "fight/Reach.h"
#include "growth/PlayerMasterySkill.h"
#include "player/Player.h"
#include "player/PlayerGathering.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "view/GameMessageUIController.h"
#include "view/GamePlayerPrefs.h"
#include "view/WorldView.h"
#include "world/gathering/ResourceSpot.h"

// Counts on from UseSkill1, so the shortcuts of the skills must stay next to each other and in
// order in the enum: slot 2 gives the value of UseSkill1 plus 2.
static ShortcutActionType ShortcutOf(int slot) {
    return static_cast<ShortcutActionType>(static_cast<int>(ShortcutActionType::UseSkill1) + slot);
}

void ForegroundUIButtonsController::SetupPlayer(Player&) { SetOpen(All().IsMobile()); }

void ForegroundUIButtonsController::PlayerGone() {
    // The outline belongs to the being and not to this screen, so it has to be taken back before
    // the pointer to it is dropped.
    if (const auto person = _pointedTarget.lock()) person->outline.reset();
    _pointedTarget.reset();
    BaseUIController::PlayerGone();
}

void ForegroundUIButtonsController::Draw(const Player& player) {
    const double now = NetworkTime::Time(), left = std::max(0.0, player._nextAttackTime - now),
                 whole = player.CalculateAttackCooldown();
    // With 0.5 seconds left of a cooldown of 2 this gives 0.25. The cap holds it at 1 if more time
    // is left than the whole cooldown now lasts, and a cooldown of 0 must not become the divisor.
    wait = whole > 0 ? std::min(1.0, left / whole) : 0;
    waitText = left > 0 ? QString::number(left, 'f', 1) : QString();
    aims = !WhyAttackWaits(player).empty();
    lootNear = !player.IsDead() && !player.ClientLootNear(GameConstants::InteractionRange).empty();

    skills.Show(PlacesOf(player, All().IsMobile()));
    Point(player);
    ShowGathering(player);
}

// The professions with a gathering spot near, even those that the player has not learnt.
void ForegroundUIButtonsController::ShowGathering(const Player& player) {
    std::vector<Row> trades;
    // One time holds for all trades, so they rest and recover together. Only their shares differ,
    // as each kind of spot has its own gathering time: 3 seconds left are half of 6, but a quarter
    // of 12.
    const double rest = std::max(0.0, player._nextGatherTime - NetworkTime::Time());
    for (const ResourceSpot* spot : player.Get<PlayerGathering>()->ClientSpots(GameConstants::InteractionRange)) {
        const int id = static_cast<int>(spot->ProfessionType());
        // Several spots of one trade make a single row, and the first one in the list gives its
        // share.
        if (std::ranges::find(trades, id, &Row::id) != trades.end()) continue;
        trades.push_back({
            .id = id,
            .text = Text(NameOf(spot->ProfessionType())),
            .value = rest > 0 ? QString::number(rest, 'f', 1) : QString(),
            .picture = ProfessionsUIPage::PictureOf(spot->ProfessionType()),
            .share = std::min(1.0, rest / spot->Kind()._gatheringTimeInSeconds),
            .enabled = rest <= 0,
        });
    }
    gathering.Show(std::move(trades));
}
void ForegroundUIButtonsController::GatherAction(int profession) {
    if (Player* player = Own())
        player->Get<PlayerGathering>()->ClientGathering(static_cast<ProfessionType>(profession));
}

QString ForegroundUIButtonsController::PictureOf(const Player& player, const ScriptableSkill& skill) {
    const bool wolf =
        skill.SkillType == SkillType::SummonSpider && player.MasterySkills().TryGetBonus(MasterySkillType::SummonWolf);
    return "icons/skills:" + (wolf ? QString("Summon Wolf") : Text(skill.Name));
}

// Gives a row for each slot, also for an empty one, so that a row's position equals its slot.
// Where the slot is empty, or its skill is not learned or not found, the row keeps just its id
// and, off mobile, its key.
std::vector<Row> ForegroundUIButtonsController::PlacesOf(const Player& player, bool mobile) {
    const PlayerSkills& own = *player.Get<PlayerSkills>();
    const double now = NetworkTime::Time();
    std::vector<Row> places;
    for (int slot = 0; slot < GameConstants::NumberOfActiveSkills; ++slot) {
        Row& place = places.emplace_back(Row{.id = slot});
        if (!mobile) place.note = Text(GamePlayerPrefs::Shortcuts::KeyOf(ShortcutOf(slot)));
        const EquipedGameSkill* equiped = own._equipedSkills.Find(static_cast<uint8_t>(slot));
        const GameSkill* learned = equiped ? own.Learned(equiped->skillType) : nullptr;
        const ScriptableSkill* skill = learned ? ScriptableSkill::Find(learned->skillType) : nullptr;
        if (!skill) continue;
        const double rest = std::max(0.0, equiped->cooldownEnd - now);
        place.text = Text(skill->Name);
        place.picture = PictureOf(player, *skill);
        place.share = equiped->cooldownLenght > 0 ? std::min(1.0, rest / equiped->cooldownLenght) : 0;
        place.value = rest > 0 ? QString::number(rest, 'f', 1) : QString();
        place.enabled = own.CanUseSkills() && skill->ClientCanUseSkill(player, learned->level);
    }
    return places;
}

// Outlines the nearest person within reach, whom the button serves.
void ForegroundUIButtonsController::Point(const Player& player) {
    std::shared_ptr<Being> nearest;
    // Begins as the limit and shrinks with each nearer person. Somebody exactly at
    // InteractionRange is therefore left out, and of two who are equally far the first one stays.
    float least = GameConstants::InteractionRange;
    for (const auto& being : GetWorld().Of<WorldView>().beings) {
        if (!being->serve || being->visible <= 0) continue;
        const float far = Distance(player.Position(), being->place);
        if (far >= least) continue;
        nearest = being;
        least = far;
    }
    const auto before = _pointedTarget.lock();
    // Outlines are touched only when the choice changes. The one before may be null, because
    // nobody was chosen or because that person has vanished since.
    if (before != nearest) {
        if (before) before->outline.reset();
        if (nearest) nearest->outline = Color{};
        _pointedTarget = nearest;
    }
    pointed = nearest != nullptr;
}

void ForegroundUIButtonsController::InteractionAction() {
    if (const auto person = _pointedTarget.lock()) person->serve();
    else GameMessageUIController::ShowMessage("Nobody to talk to is in reach", 2);
}

void ForegroundUIButtonsController::AttackAction() {
    All().Get<LootPanel>().CloseAction();  // who fights on leaves the rest
    if (Player* player = Own()) player->ClientAttack();
}
void ForegroundUIButtonsController::PickUpAction() {
    if (Player* player = Own()) player->PickUp();
}

void ForegroundUIButtonsController::UseSkill(int slot) {
    if (Player* player = Own()) player->Get<PlayerSkills>()->ClientUseSkill(static_cast<uint8_t>(slot));
}

// The tests do not exclude each other: a key that is bound to two actions triggers both, in the
// order below.
void ForegroundUIButtonsController::Press(int code) {
    using enum ShortcutActionType;
    const auto is = [code](ShortcutActionType action) {
        return GamePlayerPrefs::Shortcuts::GetShortcut(action) == code;
    };
    Player* player = Own();
    if (player && is(RemoveSelectTarget)) player->ClientRemoveSelectedTarget();
    if (is(PickUp)) PickUpAction();
    if (is(Attack)) AttackAction();
    if (is(Interaction) && !All().IsBlocked()) InteractionAction();  // else one window would open over another
    if (is(Murder)) All().Get<TargetBar>().MurderAction();
    for (int slot = 0; slot < GameConstants::NumberOfActiveSkills; ++slot)
        if (is(ShortcutOf(slot))) UseSkill(slot);
}
