/*
 * Turns what is typed and chosen in the panel into requests to the server, sent through the
 * player's own character, so each action does nothing without one. Rates are asked for and come
 * back later; a queue remembers which text fields each answer may overwrite. Items are picked step
 * by step: ChooseKind() fills the second list, for equipment ChooseSecond() fills a third, and
 * AddAction() sends the result. Offer() keeps the items behind the last list, so a chosen position
 * is also an index into _things.
 */
#include "client/screens/UIAdminPanel.h"

#include "player/Player.h"
#include "view/ConfirmUIController.h"
#include "view/UIAdminController.h"
#include "world/castle/CastleControllerEvent.h"
#include <QLocale>

namespace {
// The order matters: Kinds() lists these names, and ChooseKind() casts the chosen number back to
// this type. Number 6, for example, is Coins.
DESCRIBED_ENUM(ItemType, int32_t, None, Equipment, Potions, CookedFish, RawMaterials, Materials, Coins, Jewels,
    ShardMaterials, LegendaryBox, DimensionMap)

constexpr int MinuteChoices[] = {1, 5, 10, 15, 30, 60};

// Numbers are written and read in the format of the device's language.
QLocale Device() {
    QLocale device;
    // Rejecting group separators prevents silent misreading: with an English format, "1,500" would
    // otherwise be taken as 1500, even if one and a half was meant. Now it is no number at all.
    device.setNumberOptions(QLocale::OmitGroupSeparator | QLocale::RejectGroupSeparator);
    return device;
}
// The shortest text for this float: by default QLocale would write 1.7 as 1.7000000476837158.
QString Text(float number) {
    // fmt writes a point whatever the device's language is, so it is replaced afterwards: 1.7
    // becomes "1,7" on a German device, which Number() can read back.
    return QString::fromStdString(fmt::format("{}", number)).replace('.', Device().decimalPoint());
}
std::optional<float> Number(const QString& text) {
    bool valid = false;
    const float number = Device().toFloat(text.trimmed(), &valid);
    return valid ? std::optional(number) : std::nullopt;
}

template <class Enum> QStringList Names() {
    QStringList names;
    for (const auto& each : MembersOf(Enum{})) names << QString::fromUtf8(each.name);
    return names;
}

std::vector<const ScriptableItem*> Things(auto&& fits) {
    std::vector<const ScriptableItem*> things;
    std::ranges::copy_if(ScriptableItem::All(), std::back_inserter(things), fits);
    return things;
}
std::vector<const ScriptableItem*> Things(ItemType type) {
    static const std::map<ItemType, ItemKind> Kinds{
        {ItemType::Potions, ItemKind::Potion},
        {ItemType::CookedFish, ItemKind::CookedFish},
        {ItemType::RawMaterials, ItemKind::RawMaterial},
        {ItemType::Materials, ItemKind::Material},
        {ItemType::Jewels, ItemKind::Jewel},
        {ItemType::ShardMaterials, ItemKind::ShardMaterial},
        {ItemType::LegendaryBox, ItemKind::LegendaryBox},
        {ItemType::DimensionMap, ItemKind::DimensionMap},
    };
    const auto kind = Kinds.find(type);
    // None, Equipment and Coins are not in the table and give an empty list. Equipment is chosen
    // by its own type in ChooseSecond(), and coins need no choice of item.
    return kind == Kinds.end() ? std::vector<const ScriptableItem*>{}
                               : Things([&](const ScriptableItem* each) { return each->Is(kind->second); });
}
}

UIAdminPanel::UIAdminPanel(Screens& all) : UIComponentBehaviour(all) {
    GetWorld().Of<UIAdminController>().OnRates.Listen(this, [this](float xp, float drop) {
        // An answer that this panel is not waiting for must not overwrite the fields, for instance
        // one that arrives after PlayerGone() has emptied the queue.
        if (_asked.empty()) return;
        // Each answer carries both rates, but only the fields marked in the oldest entry are
        // filled. After SaveXpRates() that is {true, false}, so a drop rate that is just being
        // typed stays.
        const Asked fields = _asked.front();
        _asked.pop_front();
        if (fields.xp) {
            xpRate = Text(xp);
            emit xpRateChanged();
        }
        if (fields.drop) {
            dropRate = Text(drop);
            emit dropRateChanged();
        }
    });
}

// The caller must have checked Own(). The entry is queued before the request goes out, so the
// answer finds it however soon it comes, and each request needs exactly one entry or later answers
// fill the wrong fields.
void UIAdminPanel::AskForRates(Asked fields) {
    _asked.push_back(fields);
    Own()->CmdServerGetRates();
}

void UIAdminPanel::Show() {
    if (Own()) AskForRates({true, true});
    UIComponentBehaviour::Show();
}

// A fixed text to start from, not the character's present speed.
QString UIAdminPanel::MovementSpeed() const { return Text(3.5f); }
QStringList UIAdminPanel::Kinds() const { return Names<ItemType>(); }
QStringList UIAdminPanel::Minutes() const {
    QStringList texts;
    for (const int each : MinuteChoices) texts << QString("%1 min").arg(each);
    return texts;
}

// Afterwards the field shows the server's rate: a refused rate, or a text that is no number, is replaced by the old
// one.
void UIAdminPanel::SaveXpRates(const QString& text) {
    if (!Own()) return;
    if (const auto rate = Number(text)) Own()->CmdSetExperienceRate(*rate);
    // Asked after the command, so that the answer can already contain the new rate.
    AskForRates({true, false});
}
void UIAdminPanel::SaveDropRates(const QString& text) {
    if (!Own()) return;
    if (const auto rate = Number(text)) Own()->CmdSetDropRate(*rate);
    AskForRates({false, true});
}
void UIAdminPanel::SetMovementSpeed(const QString& text) {
    const auto speed = Number(text);
    // Unlike with the rates, a text that is no number is simply ignored and stays in the field.
    if (!speed || !Own()) return;
    Own()->CmdSetMovementSpeed(FromOwner{}, *speed);  // the client's copy too, since it predicts its own walk
    Own()->CmdSetMovementSpeed(*speed);
}
// The same request starts a siege and ends it. So a double tap must not send it twice, and it must not end a siege that
// started by schedule meanwhile.
void UIAdminPanel::StartCastleFight() {
    const auto runs = [] {
        const auto* castle = CastleControllerEvent::Instance();
        return castle && castle->EventStarted();
    };
    const bool ran = runs();
    ConfirmUIController::Show(
        "Castle fight", ran ? "End it without a winner?" : "Begin it now, for everybody?",
        [this, runs, ran] {
            // The state is looked up again when the player confirms. If the question was to begin
            // a siege (ran is false) and the schedule has started one since, runs() is true and
            // nothing is sent.
            if (Own() && runs() == ran) Own()->CmdStartCastleFight();
        },
        {}, ran);
}
void UIAdminPanel::StartRedDragonInvasion() {
    if (Own()) Own()->CmdStartRedDragonInvasionCounting();
}
void UIAdminPanel::SetServerOff(const QString& message) {
    // `minute` is a position in MinuteChoices, not a number of minutes: the default 2 means 10
    // min. Positions outside are clamped, so -1 gives 1 min and 9 gives 60 min. The lambda copies
    // the result, so the command matches the question even if the choice changes meanwhile.
    const int minutes = MinuteChoices[std::clamp(minute, 0, static_cast<int>(std::size(MinuteChoices)) - 1)];
    ConfirmUIController::Show(
        "Turn the server off", fmt::format("Everybody has to leave in {} min. This cannot be stopped.", minutes),
        [this, minutes, message] {
            if (Own()) Own()->CmdStartTurnOffServer(minutes, message.toStdString());
        },
        {}, true);
}

// Replaces _things and returns the names in the same order. Both must stay in step, since
// AddAction() uses the position in the shown list as index.
QStringList UIAdminPanel::Offer(std::vector<const ScriptableItem*> things) {
    _things = std::move(things);
    QStringList names;
    for (const ScriptableItem* each : _things) {
        names << QString::fromStdString(each->Name());
        if (!each->Is(ItemKind::Jewel) && !each->Is(ItemKind::DimensionMap)) continue;
        names.back() += ' ';
        if (const auto tier = each->GetTierType()) names.back() += QString::fromUtf8(NameOf(*tier));
    }
    return names;
}

void UIAdminPanel::ChooseKind(int to) {
    const auto type = static_cast<ItemType>(kind = to);
    second = third = 0;
    thirds.clear();
    // For equipment, Things() is empty, which also clears _things. The next line then shows the
    // equipment types instead, and nothing can be added until one of them is chosen.
    seconds = Offer(Things(type));
    if (type == ItemType::Equipment) seconds = Names<EquipmentType>();
    if (type != ItemType::None) {  // another kind of item was chosen: the typed amount belonged to the old one
        mayAmount = mayAdd = type != ItemType::Equipment;
        amount = "1";
    }
    emit changed();
}

void UIAdminPanel::ChooseSecond(int to) {
    second = to;
    amount = "1";
    // For other kinds the second list already names the items, so only the position and the amount
    // change.
    if (static_cast<ItemType>(kind) == ItemType::Equipment) {
        const auto type = static_cast<EquipmentType>(to);
        third = 0;
        auto fitting = Things([&](const ScriptableItem* each) {
            return type != EquipmentType::None && each->Is<EquipmentItem>() &&
                   each->As<EquipmentItem>()->EquipmentType() == type;
        });
        // Shields come before all else that the other hand holds.
        std::ranges::stable_partition(fitting, [](const ScriptableItem* each) { return each->Is<ArmorItem>(); });
        // Offered only after the sorting, so that the positions in the list and in _things agree.
        thirds = Offer(std::move(fitting));
        mayAdd = !_things.empty();
        mayAmount = mayAdd && type == EquipmentType::ClassSigil;  // for a sigil the number is its level
    }
    emit changed();
}

void UIAdminPanel::AddAction() {
    const auto type = static_cast<ItemType>(kind);
    // A negative position becomes a huge number in this cast and fails the size check below.
    const auto at = static_cast<std::size_t>(type == ItemType::Equipment ? third : second);
    const qlonglong many = mayAmount ? amount.trimmed().toLongLong() : 1;  // 0: the text is no whole number
    if (!Own() || type == ItemType::None || many <= 0) return;
    // Coins are sent as a 64-bit number. For items the amount must fit into an int, so anything
    // above 2147483647 adds nothing.
    if (type == ItemType::Coins) Own()->ServerRpcAdminAddCoins(many);
    else if (at < _things.size() && many <= INT32_MAX)
        Own()->ServerRpcAdminAddItem(_things[at]->Hash(), static_cast<int>(many));
    // For equipment the typed number stays, so another sigil of the same level can be added at
    // once.
    if (type == ItemType::Equipment) return;
    amount = "1";
    emit changed();
}
