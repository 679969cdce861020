/*
 * Lets the player put together a new character from a class, a sex and a look. Each action changes
 * one of these and calls Changed, and Draw derives all that is shown from them. CreateAction
 * checks the name and hands the result to the lobby, which also switches between this panel and
 * the one for selecting a character.
 */
#include "client/screens/lobby/CharacterCreatePanelController.h"

#include "client/screens/Screens.h"
#include "client/screens/lobby/CharacterSelectPanelController.h"
#include "client/screens/lobby/LobbyController.h"
#include "lobby/ValidationHelper.h"
#include "view/SkinSpritesProvider.h"

namespace {
// The index of the look runs from 0 to 4. Raising this number requires as many consecutive values
// for each sex in CharacterSkinType.
constexpr int Looks = 5;  // number of looks for each sex
// Gives the order of the buttons; Open selects the first entry.
constexpr std::array Types{ClassType::Knight, ClassType::Ranger, ClassType::Wizard, ClassType::Paladin};

std::pair<const char*, const char*> GetClassDescription(ClassType type) {
    switch (type) {
    case ClassType::Knight:
        return {"Knight – Master of Arms",
            "A fearless warrior trained in every form of melee combat. From swords and shields to axes and great "
            "hammers, the Knight can wield them all with skill. Clad in heavy armor, they stand strong on the "
            "frontlines, protecting allies and striking down enemies with sheer strength and discipline."};
    case ClassType::Ranger:
        return {"Ranger – Swift Marksman",
            "A master of the wild who strikes from afar with bows and crossbows. The Ranger excels in speed, "
            "precision, and range, making them deadly at picking off foes before they can close in. Balanced between "
            "offense and agility, they are reliable hunters who adapt to any battlefield. "};
    case ClassType::Wizard:
        return {"Wizard – Arcane Master",
            "A scholar of the arcane arts who wields tomes and staves to unleash destructive magic. The Wizard "
            "specializes in ranged combat, casting wide-reaching spells that devastate groups of enemies. Fragile in "
            "body but unmatched in power, they rely on precise spellcasting and distance to control the battlefield."};
    case ClassType::Paladin:
        return {"Paladin – Holy Champion",
            "A devoted warrior of light who wields staves and maces with righteous strength. The Paladin blends melee "
            "combat with divine magic, striking down foes while healing and protecting allies. Clad in sturdy armor, "
            "they stand as a beacon of faith and resilience on the battlefield."};
    case ClassType::None: break;
    }
    // Reached for None and for any value without a case, which leaves the title and description
    // empty.
    return {"", ""};
}
// Passes the length along, because a string_view need not end with a zero.
QString Text(std::string_view text) { return QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size())); }
}

// Adds the index to the first look of the sex: a woman with index 2 gets the value two after
// Female1. This works only while the looks of one sex follow each other in the enum.
CharacterSkinType CharacterCreatePanelController::Look() const {
    return static_cast<CharacterSkinType>(
        static_cast<int>(isMale ? CharacterSkinType::Male1 : CharacterSkinType::Female1) + _spriteIndex);
}

// The id of each row is the number of its class, the same number that SelectClassOnClick casts
// back.
void CharacterCreatePanelController::Draw() {
    std::vector<Row> all;
    for (const ClassType type : Types)
        all.push_back({
            .id = static_cast<int>(type),
            .text = Text(NameOf(type)),
            .picture = "icons/classes:" + Text(NameOf(type)),
            .checked = type == _classType,
        });
    classes.Show(std::move(all));
    const auto [title, body] = GetClassDescription(_classType);
    className = title;
    description = body;
    sprite = Text(SkinSpritesProvider::GetSprite(Look()));
    isFirstLook = _spriteIndex == 0;
    isLastLook = _spriteIndex == Looks - 1;
}

// Only the class is reset; sex and look remain as they were when the panel was last used.
void CharacterCreatePanelController::Open() {
    SelectClassOnClick(static_cast<int>(Types.front()));
    All().Get<LobbyController>().ShowPanel(this);
}

void CharacterCreatePanelController::SelectClassOnClick(int type) {
    _classType = static_cast<ClassType>(type);
    Changed();
}
void CharacterCreatePanelController::SexAction(bool male) {
    // exchange returns the previous sex, so the look starts over only on a real change. Choosing
    // the same sex again keeps it.
    if (std::exchange(isMale, male) != male) _spriteIndex = 0;
    Changed();
}
void CharacterCreatePanelController::PreviousSpriteAction() {
    _spriteIndex = std::max(_spriteIndex - 1, 0);
    Changed();
}
void CharacterCreatePanelController::NextSpriteAction() {
    // Stops at the last look and does not wrap around: index 4 stays 4. isLastLook tells the
    // screen that this end has been reached.
    _spriteIndex = std::min(_spriteIndex + 1, Looks - 1);
    Changed();
}

// An empty text means that the name is accepted; CreateAction relies on that.
QString CharacterCreatePanelController::NicknameFault(const QString& name) const {
    return QString::fromStdString(ValidationHelper::ValidateNickname(name.toStdString()).message);
}

void CharacterCreatePanelController::CreateAction(const QString& name) {
    // With a faulty name nothing is sent, and no message is raised from here. Spaces at both ends
    // of the name are cut off for the request, and Look packs sex and index into one value.
    if (NicknameFault(name).isEmpty())
        All().Get<LobbyController>().Ask(CharacterCreateMessage{name.trimmed().toStdString(), _classType, Look()});
}

void CharacterCreatePanelController::CancelAction() {
    All().Get<LobbyController>().ShowPanel(&All().Get<CharacterSelectPanelController>());
}
