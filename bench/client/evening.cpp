// A new character of each class plays its first levels in the game's window, undrawn, on the real maps, by taps and
// keys: it finds monsters, fights, eats, loots, puts on what is better, spends its points, pays the class trainer for
// skills and casts them, and comes back when it has fallen. Game time runs as fast as the machine can, so that the
// numbers do not depend on it. It sells to the smith, then learns, then takes a contract. It knows more than a newcomer
// does: the way to every ground and person, what each monster is doing, and what its finds are worth. So it never loses
// its way, and people take longer. What comes out stands beside what tools/balance/simulate.py expects; the minutes are
// judged, the losses of health are not.
//
// Eight of each class play; with --full a hundred.
//
//   build/bin/bench_evening Wizard --say                                   one of them, and what it does
//   SEED=7 LEVEL=5 build/bin/bench_evening Ranger --say                    the world that it met, until that level
//   PICTURES=/tmp/road xvfb-run -s "-screen 0 1600x720x24" build/bin/bench_evening Wizard --say     and what it sees
#include "client/Taps.h"
#include "client/Window.h"
#include "client/screens/LoadingOverlay.h"
#include "client/screens/character/ClassTrainerPanel.h"
#include "client/screens/character/ClassUIController.h"
#include "client/screens/character/MenuWindowUIController.h"
#include "client/screens/crafting/MenuCraftingPanel.h"
#include "client/screens/crafting/SellItemPanel.h"
#include "client/screens/hud/ForegroundUIButtonsController.h"
#include "client/screens/hud/TargetBar.h"
#include "client/screens/items/InventoryUIController.h"
#include "client/screens/items/LootPanel.h"
#include "client/screens/items/UsableItemsUIManager.h"
#include "client/screens/town/UIContractManagerPanel.h"
#include "crowd/Outfit.h"
#include "crowd/Ways.h"
#include "entities/Monster.h"
#include "growth/PlayerExperience.h"
#include "growth/PlayerMasterySkill.h"
#include "items/drops/Loot.h"
#include "lobby/StartingCharacter.h"
#include "skills/PlayerSkills.h"
#include "skills/ScriptableSkill.h"
#include "support/Characters.h"
#include "view/CameraController.h"
#include "view/Figure.h"
#include "view/Hints.h"
#include "world/maps/Maps.h"
#include "world/spawning/MonsterSpawnPointsManager.h"
#include <QGuiApplication>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <numeric>
#include <semaphore>
#include <set>
#include <sys/wait.h>
#include <thread>

namespace {

bool Draws() { return qEnvironmentVariableIsSet("PICTURES"); }
enum Doing {
    Fights,
    Looks,
    Walks,
    Town,
    Windows,
    // Looks: for the next one nearby; Windows: loot, clothes, points.
    Rests
};
constexpr int Bold(int level) { return std::min(2, level / 3); }  // so many levels above its own a monster may have
constexpr int LongestPeace = 300;                                 // seconds; a play without a fight for longer is stuck
struct Level {
    std::array<double, 6> spent{};  // seconds, by Doing
    double lost = 0, defence = 0;   // shares of the health; armour, summed over the fights
    int fights = 0, deaths = 0, eaten = 0, equipped = 0, casts = 0;
    double Seconds() const { return std::accumulate(spent.begin(), spent.end(), 0.0); }
};

class Newcomer : CharacterWorld {
public:
    Newcomer(ClassType type, bool says, unsigned seed) : _says(says), _seed(seed) {
        {
            const World::Use use(world);
            Random::Seed(seed);
        }
        Say("seed {}", seed);
        world.Of<Maps>().Open(world);
        PopulateMaps(world);
        _client.world.Of<Maps>().Open(_client.world);
        Player& hero = Load(StartingCharacter({.name = "Newcomer", .classType = type, .skin = {}}, 1), &Last());
        if (says) {
            hero.OnDamageReceivedAction.Listen(&hero, [this](GameEntity* attacker) { SayWhoStrikes(attacker); });
            _client.world.Of<Hints>().OnHint.Listen(&hero, [this](const std::string& hint) { Say("reads: {}", hint); });
        }
        _window.onFrame = [this](float) { Tick(); };
        _window.item.SetMostFrames(10000);
        if (!Draws()) _window.item.SetGroundless();
        _taps.Until([this] { return Me() && _taps.Item("attack") && _window.item.Ready(); });
        _began = Now();
    }

    std::vector<Level> Play(int until) {
        _levels.resize(static_cast<std::size_t>(until));
        while (Me()->CurrentLevel() < until && Now() < 7200) Think();
        return _levels;
    }
    struct Firsts {  // seconds after it entered the world; 0: never
        double fight = 0, sale = 0, skill = 0, contract = 0, fifthLevel = 0;
    };
    const Firsts& First() const { return _first; }

private:
    Player* Me() const {
        const World::Use use(_client.world);
        return ClientLocalPlayer::Get();
    }
    double Now() const { return _client.world.Of<NetworkTime>().time - _began; }
    Level& Here() {
        return _levels[static_cast<std::size_t>(std::min(Me()->CurrentLevel(), static_cast<int>(_levels.size())) - 1)];
    }
    template <class... Words> void Say(fmt::format_string<Words...> text, Words&&... words) const {
        if (_says) {
            fmt::print("{:7.1f}  {}\n", Now(), fmt::format(text, std::forward<Words>(words)...));
            std::fflush(stdout);
        }
    }

    // One tick of the world, and what a stopwatch and a look at the bars tell.
    void Tick() {
        // The curtain opens in the machine's own time.
        if (!_levels.empty() && !Me()->IsDead() && _window.screens.Get<LoadingOverlay>().IsOpen()) return;
        Frames(1);
        // The window lets the camera glide for the machine's own time, which is next to none here.
        _client.world.Of<CameraController>().Update(_client.world.Of<WorldView>(), TickLength);
        const Player* me = Me();
        if (!me || _levels.empty()) return;
        Level& level = Here();
        level.spent[_fighting ? Fights : _doing] += TickLength;
        _inWorld += TickLength;
        if (_inWorld - _fought > LongestPeace) GiveUp(*me);
        const auto mark = [&](bool is, double& since, std::string_view what) {
            if (!is || since > 0) return;
            since = _inWorld;
            Say("has its first {} after {:.0f} s", what, _inWorld);
        };
        mark(_fighting, _first.fight, "fight");
        mark(!me->Get<PlayerSkills>()->_skills.empty(), _first.skill, "skill");
        mark(!me->_contracts.empty(), _first.contract, "contract");
        mark(me->CurrentLevel() >= 5, _first.fifthLevel, "day at level 5");
        const float health = me->HpPercent();
        if (health < _health) {
            level.lost += static_cast<double>(_health - health);
            _lost += _health - health;
        }
        _health = health;
        const GameEntity* target = _says ? _target.Get() : nullptr;
        if (const float left = target ? target->HpPercent() : 0; target && left != std::exchange(_prey, left))
            Say("its prey has {:.0f} % left, {} mana", 100 * left, me->CurrentMana());
    }
    [[noreturn]] void GiveUp(const Player& me) const {
        const Screen* window = _window.screens.Top();
        fmt::print("{:8} level {}: no fight for {} s; SEED={}, at {:.1f}, {:.1f}, open window: {}\n",
            NameOf(me.ClassTypeValue()), me.CurrentLevel(), LongestPeace, _seed, me.Position().x, me.Position().y,
            window ? window->metaObject()->className() : "none");
        std::fflush(stdout);
        std::_Exit(1);  // from the middle of a frame
    }
    void SaySheet(const Player& me) {
        if (!_says) return;
        std::string worn;
        for (const auto& [slot, item] : me.Equipment().Slots())
            if (!item.IsEmpty()) worn += fmt::format(" {} {:.0f} %,", item.FullName(), 100 * item.DurabilityPercent());
        const World::Use use(world);
        const auto& it = *server.Find(me.ObjectId())->Get<Player>();
        Say("has reached level {} with {} coins, {} health, defence {} and {}, evasion {}, in{}", me.CurrentLevel(),
            me.Coins(), it.MaxHp(), it.GetDefense(), it.GetMagicDefense(), it.DefenseRate(), worn);
    }
    // Who strikes, and everybody who is after it, as only the server knows.
    void SayWhoStrikes(GameEntity* attacker) {
        const auto* me = server.Find(Me()->ObjectId())->Get<Player>();
        const auto name = [&](const GameEntity& who) {
            return fmt::format("{} {} {:.1f} away", who.Owner().name, who.CurrentLevel(),
                Distance(who.EntityPosition(), me->EntityPosition()));
        };
        std::string who;
        for (const auto& [id, object] : server.Spawned())
            if (const auto* monster = object->Get<Monster>(); monster && monster != attacker && monster->Target() == me)
                who += fmt::format(" {},", name(*monster));
        Say("struck by {} at {:.0f}, {:.0f}: {} of {} left, also hunted by{}", attacker ? name(*attacker) : "something",
            me->EntityPosition().x, me->EntityPosition().y, me->Hp(), me->MaxHp(), who);
    }
    void Keep(std::string_view what) {
        Say("sees: {}", what);
        _taps.Picture(QString::fromStdString(fmt::format("{:04.0f} {}", Now(), what)), 1);
    }
    void Wait(double seconds) {
        const double end = Now() + seconds;
        _taps.Until([&] { return Now() >= end; });
    }

    // ---- hands
    void Hold(Vector2 way) {
        const auto key = [this](Qt::Key which, bool down, bool& held) {
            if (std::exchange(held, down) != down) _taps.Key(which, down);
        };
        const float slant = 0.38f;  // of eight directions
        const Vector2 to = way.Normalized();
        key(Qt::Key_D, to.x > slant, _held[0]);
        key(Qt::Key_A, to.x < -slant, _held[1]);
        key(Qt::Key_W, to.y > slant, _held[2]);
        key(Qt::Key_S, to.y < -slant, _held[3]);
    }
    // A finger on something in the world; false: a button lies over it.
    bool Touch(Ref<GameEntity> who) {
        Wait(0.2);  // nobody is faster
        return who && Touch(who->Get<Figure>()->Look().place);
    }
    bool Touch(Vector2 place) {
        const QPointF at = _window.item.PixelsOf(place) - QPointF(0, 20);  // at its knees
        constexpr QRectF Display[] = {{0, 0, 460, 125}, {1300, 0, 300, 190}, {0, 415, 310, 305}, {1150, 270, 450, 450}};
        if (at.y() < 10 || at.y() > 700 ||
            std::ranges::any_of(Display, [&](const QRectF& part) { return part.contains(at); })) {
            return false;
        }
        _taps.Touch(at);
        return true;
    }

    // ---- eyes
    struct Seen {  // a finger takes frames, and in those it may fall
        Ref<Monster> monster;
        Vector2 place;
        bool strikes = false;
    };
    Seen Nearest() const {
        Seen best;
        float least = 15;
        for (const auto& being : _client.world.Of<WorldView>().beings) {
            NetworkObject* object = _client.Network().Find(being->id);
            auto* monster = object ? object->Get<Monster>() : nullptr;
            if (!monster || being->fallen || !being->tapped || monster->IsDummy() || monster->IsDead()) continue;
            // There is nobody else whom it could mean.
            const bool strikes = monster->State() == GameConstants::EntityStates::Combat;
            const int stronger = monster->CurrentLevel() - Me()->CurrentLevel();
            const float way =
                strikes ? -1 : Distance(being->place, Me()->Position()) + 3 * static_cast<float>(std::abs(stronger));
            if ((!strikes && stronger > Bold(Me()->CurrentLevel())) || way >= least || !Me()->IsLineClear(being->place))
                continue;
            best = {monster, being->place, strikes};
            least = way;
        }
        return best;
    }

    // Where the signposts send it, but not where it stands or has just looked in vain.
    Ways::Place* Nearby(const Player& me) {
        Ways::Place* best = nullptr;
        const auto way = [&](const Ways::Place* place) {
            const auto been = _been.find(place);
            return Distance(place->at, me.Position()) +
                   (been == _been.end() ? 0 : std::max(0.0f, 60 - static_cast<float>(Now() - been->second)));
        };
        for (int draws = 0; draws < 50; ++draws)
            if (Ways::Place* each = _ways.Hunting(me.Position(), std::max(1, me.CurrentLevel() - 1));
                !best || way(best) < 5 || (way(each) >= 5 && way(each) < way(best))) {
                best = each;
            }
        return best;
    }

    void GoTo(Ways::Place* ground) {
        _ground = ground;
        _travels = true;
        Keep("road");
        Say("to the ground at {:.0f}, {:.0f}", ground->at.x, ground->at.y);
    }
    // On the way to the next meadow: when it has grown enough for a better one, and when nothing is left here.
    bool Travels(const Player& me, bool seesPrey) {
        if (const int before = std::exchange(_grown, me.CurrentLevel()); before != me.CurrentLevel()) {
            SaySheet(me);
            if (Ways::Place* next = Nearby(me); !_ground || next->level > _ground->level) GoTo(next);
        }
        if (Distance(_ground->at, me.Position()) < 4) {
            _travels = false;
            _been[_ground] = Now();
        }
        if (!_travels && !seesPrey) GoTo(Nearby(me));
        return _travels;
    }

    void Think() {
        const World::Use use(_client.world);
        Wait(0.1);
        Player& me = *Me();
        if (me.IsDead()) return ComeBack();
        // It closes its own windows when it is done with them. This one was opened by a finger that meant a monster.
        if (const Screen* window = _window.screens.Top()) {
            Say("closes {}", window->metaObject()->className());
            Hold({});
            return _taps.Key(Qt::Key_Escape);
        }
        if (Flees(me)) return;
        auto* target = dynamic_cast<Monster*>(me.Target());
        if (target && !target->IsDead() && _target.Get() == target) return Fight(me);
        if (std::exchange(_fighting, false)) {
            ++Here().fights;
            _fought = _inWorld;
            Here().defence += me.GetDefense();
            _cost += 0.2f * (std::exchange(_lost, 0.0f) - _cost);
            Say("is through with {} of {}", me.Hp(), me.MaxHp());
            Keep("won");
        }
        Eat();
        const Seen seen = Nearest();
        _doing = Windows;
        if (!seen.strikes && (Loots(me) || Dresses(me) || Grows(me))) return;
        _doing = Town;
        if (!seen.strikes && (Unloads(me) || Learns(me) || TakesContracts(me))) return;
        _doing = Rests;
        // Who loses much in a fight begins the next one with more.
        const float enough = std::clamp(3 * _cost, 0.5f, 0.75f);
        if (!seen.strikes && me.HpPercent() < enough + (_rests ? 0.2f : 0)) {
            _rests = true;
            return Hold({});
        }
        _rests = false;
        _doing = Walks;
        if (!seen.strikes && Travels(me, seen.monster.Get())) return Hold(_ways.Direction(*_ground, me.Position()));
        _doing = Looks;
        if (!me.IsTargetInAttackRange(seen.monster.Get())) return Hold(seen.place - me.Position());
        Hold({});
        if (!Touch(Ref<GameEntity>(seen.monster.Get()))) return Hold(seen.place - me.Position());
        const auto* chosen = dynamic_cast<Monster*>(me.Target());
        const bool sleeps = chosen && chosen->State() != GameConstants::EntityStates::Combat;
        // Another one stood before it: a second tap would wake that.
        if (!chosen ||
            (sleeps && (seen.strikes || chosen->CurrentLevel() > me.CurrentLevel() + Bold(me.CurrentLevel())))) {
            Hold(seen.place - me.Position());
            return Wait(0.4);
        }
        _target = me.Target();
        _reached = Now();
        Say("fights {} {} with {}", chosen->Name(), chosen->CurrentLevel(), me.Equipment().Weapon().FullName());
    }

    // Whose health bar glows, and who will not win in the next moment, runs for the town: monsters give up whoever gets
    // away. From several it runs sooner, for it takes some steps to get out of their reach.
    bool Flees(const Player& me) {
        int strikers = 0;
        bool followed = false;
        for (const auto& being : _client.world.Of<WorldView>().beings) {
            const NetworkObject* object = _client.Network().Find(being->id);
            const auto* monster = object ? object->Get<Monster>() : nullptr;
            if (!monster || monster->IsDead()) continue;
            const bool strikes = monster->State() == GameConstants::EntityStates::Combat;
            if (strikes) {
                ++strikers;
                _foes.insert(being->id);
            } else if (monster->State() == GameConstants::EntityStates::Idle) {
                _foes.erase(being->id);
            }
            followed |= _foes.contains(being->id) && Distance(being->place, me.Position()) < 8;
        }
        const GameEntity* prey = _target.Get();
        if (me.HpPercent() < 0.2f + 0.15f * static_cast<float>(strikers) &&
            strikers > (prey && prey->HpPercent() < 0.3f)) {
            if (_flees < Now()) {
                Say("flees from {}", strikers);
                Keep("flees");
            }
            _flees = Now() + 3;
            _target = nullptr;
        }
        // Who turned round too early met them all again.
        if (_flees >= Now() && followed) _flees = std::max(_flees, Now() + 0.5);
        if (_flees < Now()) return false;
        Eat();
        if (Ways::Place* town = _ways.Serving(me.Position(), "ClassTrainerNpc"))
            Hold(_ways.Direction(*town, me.Position()));
        return true;
    }

    void Fight(Player& me) {
        _fighting = _fighting || _window.screens.Get<TargetBar>().attacked;
        Eat();
        const GameEntity* target = _target.Get();
        if (!target) return;
        if (!me.IsTargetInAttackRange(target) || !me.IsLineClear(target->Position())) {
            if (Now() - _reached > 6) {  // behind a wall
                _target = nullptr;
                return GoTo(Nearby(me));
            }
            return Hold(target->Position() - me.Position());
        }
        _reached = Now();
        Hold({});
        if (!_window.screens.Get<TargetBar>().attacked) {
            Wait(0.2);
            _taps.Tap("attack");
            _fighting = true;
        }
        Cast(me);
    }
    // The first place of the skill bar that is bright. A creature that has been called stays: another
    // cast would send it away.
    void Cast(const Player& me) {
        const Rows& places = _window.screens.Get<ForegroundUIButtonsController>().skills;
        for (int i = 0; i < places.rowCount(); ++i) {
            const Row place = places.At(i);
            if (place.text.isEmpty() || !place.enabled || place.share > 0 ||
                (place.text.startsWith("Summon") && me.Get<PlayerSkills>()->RangerSummon())) {
                continue;
            }
            _taps.Tap(QString("skill %1").arg(place.id));
            ++Here().casts;
            return Wait(0.2);
        }
    }

    // A fish after the other while anything is missing, and potions in need: each has its place at the
    // bottom of the screen.
    void Eat() {
        const Player& me = *Me();
        const float health = me.HpPercent(),
                    mana = static_cast<float>(me.CurrentMana()) / static_cast<float>(me.MaxMana());
        if ((health < 0.9f || mana < 0.6f) && !me.TryGetActiveBuff(BuffType::CookedFish) &&
            Use(0, [](const GameItem& item) { return item.IsCookedFishItem(); })) {
            return;
        }
        const auto potion = [](PotionType type) {
            return [type](const GameItem& item) { return item.IsPotion() && item.As<PotionItem>()->Type() == type; };
        };
        if (health < 0.45f && Use(1, potion(PotionType::Health))) return;
        if (mana < 0.25f) Use(2, potion(PotionType::Mana));
    }
    template <class Fits> bool Use(int place, Fits&& fits) {
        const auto& quick = _window.screens.Get<UsableItemsUIManager>();
        const Player& me = *Me();
        if (quick.wait > 0 || _eaten + 2 > Now()) return false;
        const auto able = me.GetAllUsableItems();
        const auto food =
            std::ranges::find_if(able, [&](const GameItem& item) { return fits(item) && item.CanBeUsed(me); });
        if (food == able.end()) return false;
        Hold({});
        const QString button = QString("quick %1").arg(place);
        if (!quick.buttons.At(place).enabled) {  // an empty place asks what it shall hold
            _taps.Tap(button);
            const QString name = QString::fromStdString(food->FullName());
            QString row;
            _taps.Until([&] { return !(row = Named(name)).isEmpty(); });
            _taps.Tap(row);
            _taps.Until([&] { return quick.buttons.At(place).enabled; });
        }
        _taps.Tap(button);
        _eaten = Now();
        ++Here().eaten;
        Say("takes {} at {} of {}, {} of {}", food->FullName(), me.Hp(), me.MaxHp(), me.CurrentMana(), me.MaxMana());
        return true;
    }
    // What is on the screen and begins like this.
    QString Named(const QString& start) const {
        std::vector<QQuickItem*> all{_window.contentItem()};
        for (std::size_t i = 0; i < all.size(); ++i) {
            if (!all[i]->isVisible()) continue;
            if (all[i]->objectName().startsWith(start)) return all[i]->objectName();
            for (QQuickItem* child : all[i]->childItems()) all.push_back(child);
        }
        return {};
    }

    // The list, until the row can be seen. Only what lies near its window is there to be found.
    void PullTo(const Rows& rows, const QString& name) {
        Wait(0.3);
        QQuickItem* list = nullptr;
        int at = 0;
        for (int i = rows.rowCount() - 1; i >= 0; --i) {
            if (rows.At(i).text == name) at = i;
            if (const QQuickItem* row = _taps.Item(rows.At(i).text); row && !list)
                list = row->parentItem()->parentItem();
        }
        if (!list) return;
        QMetaObject::invokeMethod(list, "positionViewAtIndex", Q_ARG(int, at), Q_ARG(int, 0));
        const double top = list->property("originY").toDouble();  // not 0 once rows have gone
        if (const QQuickItem* row = _taps.Item(name))             // another one may have the same name
            list->setProperty("contentY",
                std::clamp(
                    row->y(), top, std::max(top, top + list->property("contentHeight").toDouble() - list->height())));
    }

    bool Loots(Player& me) {
        const auto far = [&](const Loot* loot) { return Distance(loot->Position(), me.Position()); };
        Loot* nearest = nullptr;
        for (Loot* loot : me.ClientLootNear(8)) {
            if (_left.contains(loot->ObjectId()) || !me.IsLineClear(loot->Position())) continue;
            if (!nearest || far(loot) < far(nearest)) nearest = loot;
        }
        if (!nearest) return false;
        if (far(nearest) > 2.5f) {
            Hold(nearest->Position() - me.Position());
            return true;
        }
        _left.insert(nearest->ObjectId());
        const Ref<Loot> bag = nearest;
        Hold({});
        auto& panel = _window.screens.Get<LootPanel>();
        if (!panel.IsOpen()) _taps.Tap("pick up");  // a tap on the bag has opened it already
        const double tapped = Now();
        // Nobody waits for it while monsters come.
        _taps.Until([&] { return panel.IsOpen() || !bag || Now() > tapped + 2; });
        if (panel.IsOpen()) {
            Wait(0.5);  // to read it
            Keep("loot");
            if (panel.IsOpen()) _taps.Tap("take all");
            const double end = Now() + 1;
            _taps.Until([&] { return !panel.IsOpen() || Now() > end; });
            if (panel.IsOpen()) {
                _taps.Key(Qt::Key_Escape, true);
                _taps.Key(Qt::Key_Escape, false);
            }
        }
        return true;
    }

    // Looks at each new thing to wear, and puts it on if the card says that it is better. The rest is for the smith.
    bool Dresses(Player& me) {
        auto& bag = _window.screens.Get<InventoryUIController>();
        const GameItem weapon = me.Equipment().Weapon();
        const auto& items = me.InventoryItems();
        const auto found = std::ranges::find_if(items, [&](const GameItem& item) {
            // Its quiver is empty.
            if (item.IsAmmunition()) return me.Equipment().Offhand().IsEmpty() && item.CanBeEquiped(me);
            return item.IsEquipmentItem() && !item.IsTool() && !_looked.contains(std::string(item.id));
        });
        if (found == items.end()) return false;
        const GameItem item = *found;
        Hold({});
        _taps.Tap("inventory");
        bag.ShowTab(static_cast<int>(InventoryTab::Equipment));
        PullTo(*bag.AllRows(), QString::fromStdString(item.FullName()));
        _taps.Tap(QString::fromStdString(item.FullName()));
        _taps.Until([&] { return bag.Info()->shown; });
        Wait(1);  // to compare
        Keep("clothes");
        const auto& facts = bag.Info()->facts;
        const QString wear = bag.Info()->actions.value(0);
        const bool disarms =
            std::ranges::any_of(facts, [](const QVariant& fact) { return fact.toMap()["text"] == "Takes off"; });
        // Any blade, or one kind.
        const auto holds = [](const GameItem& held) {
            return held.IsMagicWeapon() || held.RequiredAmunition() != AmmunitionType::None
                       ? held.WeaponType()
                       : WeaponType::Sword;
        };
        const bool fits =
            item.IsWeaponItem()
                ? holds(item) == holds(weapon) && (me.ClassTypeValue() != ClassType::Paladin || item.IsMace())
                : !disarms;
        const auto compared = std::ranges::find_if(
            facts, [](const QVariant& fact) { return !fact.toMap()["compare"].toString().isEmpty(); });
        const bool isBetter = !bag.Equipment()->info.shown ||
                              (compared != facts.end() && compared->toMap()["compare"].toString().contains("↑"));
        _looked.insert(std::string(item.id));
        if (fits && isBetter && wear != "Drop" && !wear.isEmpty()) {
            _taps.Tap(wear);
            ++Here().equipped;
            Say("puts on {}", item.FullName());
        }
        Wait(0.3);
        _taps.Key(Qt::Key_Escape, true);
        _taps.Key(Qt::Key_Escape, false);
        _taps.Until([&] { return !bag.IsOpen(); });
        return true;
    }

    void OpenMenu(const QString& page) {
        Hold({});
        _taps.Tap("menu");
        _taps.Tap(page);
        Wait(1);  // to read it
        Keep(page.toStdString());
    }
    void CloseMenu() {
        auto& menu = _window.screens.Get<MenuWindowUIController>();
        _taps.Key(Qt::Key_Escape);
        _taps.Until([&] { return !menu.IsOpen(); });
    }
    // Gives the points of a new level: to the attributes as people of its class do, to the
    // masteries for its first skill.
    bool Grows(Player& me) {
        if (me._statsPoints > 0) {
            OpenMenu("Stats");
            while (const int points = me._statsPoints) {
                const auto shares = PointShares(me.ClassTypeValue());
                const auto given = [&](StatType stat) {
                    const int32_t* has = me._stats.Find(stat);
                    return has ? *has : 0;
                };
                const double all = 5.0 * me.CurrentLevel();
                const auto& next = *std::ranges::max_element(
                    shares, {}, [&](const auto& each) { return each.second * all - given(each.first); });
                _taps.Tap(QString("add ") + NameOf(next.first).data());
                _taps.Until([&] { return me._statsPoints != points; });
            }
            CloseMenu();
            return true;
        }
        const ScriptableSkill* first = FirstSkill(me);
        if (me.MasterySkills()._points == 0 || !first || !me.Get<PlayerSkills>()->Learned(first->SkillType))
            return false;
        OpenMenu("Talents");
        auto& page = _window.screens.Get<ClassUIController>();
        for (int tree = 0; tree < 3; ++tree) {
            page.OpenTree(tree);
            Wait(0.5);
            const Rows& all = *page.Masteries();
            for (int i = 0; i < all.rowCount(); ++i) {
                if (!all.At(i).checked || !all.At(i).text.startsWith(first->Name.data())) continue;
                _taps.Tap(all.At(i).text);
                while (_taps.Until([&] {
                    return page.Info()->property("mayLevelUp").toBool() ||
                           page.Info()->property("usedPoints").toInt() >= me.MasterySkills()._points;
                }) && page.Info()->property("mayLevelUp").toBool()) {
                    _taps.Tap("level up");
                    Wait(0.2);
                }
                const int points = me.MasterySkills()._points;
                _taps.Tap("accept");
                _taps.Until([&] { return me.MasterySkills()._points != points; });
                Say("raises {} with {} points", first->Name, points);
                CloseMenu();
                return true;
            }
        }
        qFatal("no mastery of the first skill can be raised");
    }

    static const ScriptableSkill* FirstSkill(const Player& me) {
        for (const ScriptableSkill* each : ScriptableSkill::All())
            if (each->ClassType == me.ClassTypeValue() && each->MinLevelRequired == 2) return each;
        return nullptr;
    }
    // Skills for the hunt alone: what strikes, and the creature that helps.
    static const ScriptableSkill* Lesson(const Player& me, int64_t coins) {
        const ScriptableSkill* best = nullptr;
        const auto next = [&](const ScriptableSkill* each) {
            const GameSkill* has = me.Get<PlayerSkills>()->Learned(each->SkillType);
            return has ? has->level + 1 : 1;
        };
        for (const ScriptableSkill* each : ScriptableSkill::All()) {
            const bool helps = each->ClassType == me.ClassTypeValue() &&
                               (each->BaseDamage > 0 || each->SkillType == SkillType::SummonSpider);
            if (!helps || next(each) > each->MaxLevel || each->GetLevelRequirement(next(each)) > me.CurrentLevel() ||
                each->GetLearnOrUpgradeCost(next(each)) > coins) {
                continue;
            }
            if (!best || each->GetLevelRequirement(next(each)) < best->GetLevelRequirement(next(best))) best = each;
        }
        return best;
    }
    // Walks to somebody in town; true: it stands before them, and has tapped them.
    bool Visits(const Player& me, Ways::Place& who) {
        if (Distance(who.at, me.Position()) > 1.6f) {
            Hold(_ways.Direction(who, me.Position()));
            return false;
        }
        Hold({});
        Wait(0.5);
        if (!Touch(who.at)) qFatal("%s cannot be touched", who.service.data());
        return true;
    }
    void Sells(const Player& me) {
        Ways::Place* smith = _ways.Serving(me.Position(), "Weaponsmithing");
        if (!smith || !Visits(me, *smith)) return;
        auto& panel = _window.screens.Get<SellItemPanel>();
        _taps.Tap("sell");
        _taps.Until([&] { return panel.IsOpen() && panel.AllRows()->rowCount() > 0; });
        Keep("smith");
        // First all that nobody would miss, then one by one what the button leaves.
        for (bool all = true; const int rows = panel.AllRows()->rowCount(); all = false) {
            if (all) {
                _taps.Tap("all");
            } else {
                std::set<QString> names;  // of two alike the second is for the next time
                for (int i = 0; i < rows; ++i) names.insert(panel.AllRows()->At(i).text);
                for (const QString& name : names) {
                    PullTo(*panel.AllRows(), name);
                    _taps.Tap("tick " + name);
                    Wait(0.3);
                    if (_taps.Item("yes")) _taps.Tap("yes");
                }
            }
            Wait(0.3);
            if (all && !panel.ready) continue;
            _taps.Until([&] { return panel.ready; });
            _taps.Tap("sell");
            if (!_taps.Until([&] { return panel.AllRows()->rowCount() < rows && !panel.IsBusy(); }))
                qFatal("nothing is sold");
        }
        if (_first.sale == 0) _first.sale = _inWorld;
        _isLoaded = false;
        Say("has sold what it found, and has {} coins", me.Coins());
        while (_window.screens.Get<SellItemPanel>().IsOpen() || _window.screens.Get<MenuCraftingPanel>().IsOpen()) {
            _taps.Key(Qt::Key_Escape);
            Wait(0.3);
        }
    }
    // A full bag slows it down, which the screen tells.
    bool Unloads(const Player& me) {
        _isLoaded |= me.Overweight() < 1;  // in town nothing slows it down
        if (_isLoaded) Sells(me);
        return _isLoaded;
    }
    // When its coins and what it could sell pay for a lesson, it goes to town.
    bool Learns(Player& me) {
        int64_t goods = 0;
        for (const GameItem& item : me.InventoryItems()) goods += item.IsSellable() ? item.SellPrice() : 0;
        const ScriptableSkill* skill = Lesson(me, me.Coins() + goods);
        Ways::Place* trainer = skill ? _ways.Serving(me.Position(), "ClassTrainerNpc") : nullptr;
        if (!trainer) return _toTown = false;
        if (!std::exchange(_toTown, true))
            Say("goes to town for {} with {} coins and goods for {}", skill->Name, me.Coins(), goods);
        if (goods > 0) {
            Sells(me);
            return true;
        }
        if (!Visits(me, *trainer)) return true;
        auto& panel = _window.screens.Get<ClassTrainerPanel>();
        _taps.Until([&] { return panel.IsOpen(); });
        while (panel.IsOpen() && (skill = Lesson(me, me.Coins()))) {
            Wait(2);  // to read it
            Keep("lesson");
            const auto level = [&] {
                const GameSkill* has = me.Get<PlayerSkills>()->Learned(skill->SkillType);
                return has ? has->level : 0;
            };
            for (int i = 0; i < panel.Skills()->rowCount(); ++i)
                if (const QString name = panel.Skills()->At(i).text; name.startsWith(skill->Name.data())) {
                    PullTo(*panel.Skills(), name);
                    _taps.Tap(name);
                }
            const int before = level();
            _taps.Tap(before ? "Upgrade" : "Learn");
            _taps.Until([&] { return level() > before; });
            Say("learns {} {}", skill->Name, level());
        }
        _taps.Key(Qt::Key_Escape);
        _taps.Until([&] { return !panel.IsOpen(); });
        _toTown = false;
        return true;
    }

    // Two points are there from the first day. Which offers suit it, it finds out on the meadow.
    bool TakesContracts(const Player& me) {
        if (me._availableContractPoints == 0 || me._contracts.size() == 3 || me.Get<PlayerSkills>()->_skills.empty())
            return false;
        Ways::Place* keeper = _ways.Serving(me.Position(), "ContractManagerNpc");
        if (!Visits(me, *keeper)) return true;
        auto& panel = _window.screens.Get<UIContractManagerPanel>();
        _taps.Until([&] { return panel.IsOpen() && panel.Offers()->rowCount() > 0; });
        Wait(3);  // to read them
        Keep("contracts");
        for (int i = 0; i < panel.Offers()->rowCount() && me._availableContractPoints > 0; ++i) {
            const std::size_t taken = me._contracts.size();
            _taps.Tap(QString("take %1").arg(i));
            _taps.Until([&] { return me._contracts.size() > taken; });
        }
        _taps.Key(Qt::Key_Escape);
        _taps.Until([&] { return !panel.IsOpen(); });
        return true;
    }

    void ComeBack() {
        Hold({});
        _fighting = false;
        ++Here().deaths;
        Say("has fallen");
        Keep("fallen");
        _taps.Tap("respawn");
        _taps.Until([this] { return !Me()->IsDead() && !_window.screens.Get<LoadingOverlay>().IsOpen(); });
    }

    const bool _says;
    const unsigned _seed;
    Client& _client = Join();
    Window _window{_client.world, {1600, 720}};
    Taps _taps{_window};
    Ways _ways{*Maps::Content()};
    Ways::Place* _ground = nullptr;
    Ref<GameEntity> _target;
    std::vector<Level> _levels;
    std::map<const Ways::Place*, double> _been;  // when it stood there
    std::set<int> _left, _foes;                  // bags; who has struck it
    std::set<std::string> _looked;
    bool _held[4] = {}, _fighting = false, _rests = false, _travels = false, _toTown = false;
    bool _isLoaded = false;  // its bag is heavy, and it has not sold anything since
    Doing _doing = Walks;
    float _health = 1;
    double _began = 0, _inWorld = 0;  // began: the server's clock runs for long
    double _fought = 0;               // when its last fight ended
    Firsts _first;
    double _eaten = -10, _reached = 0, _flees = 0;  // flees: until then
    float _prey = 0, _lost = 0, _cost = 0;          // cost: shares of the health that the last fights took
    int _grown = 0;
};

int players = 8;  // of each class: one can be lucky
// Seconds: until the first one begins, and for a monster at level 1.
constexpr double LatestFight = 60, LatestSkill = 600, LatestContract = 720, LatestFifthLevel = 2400, LongestFight = 4;
constexpr double Leeway = 1.2, Lead = 1.25;  // beside what was promised, and beside the slowest class

// What tools/balance/simulate.py says of a class, until that level.
struct Loss {                        // at one level
    double lost = 0;                 // share of the health that a fight takes
    double defence = 0, spared = 0;  // with that armour; and the part of it that another point spares
    // Armour is taken from each blow, which always costs a little: less of it costs evenly more, much of it
    // spares less and less.
    double In(double armour) const {
        const double more = (armour - defence) * std::log(1 - spared);
        return lost * (more > 0 ? 1 + more : std::exp(more));
    }
};
BOOST_DESCRIBE_STRUCT(Loss, (), (lost, defence, spared))
struct Promise {
    ClassType classType{};
    int level = 0;
    double minutes = 0;
    std::vector<Loss> losses;  // from level 1 on
};
BOOST_DESCRIBE_STRUCT(Promise, (), (classType, level, minutes, losses))
const std::vector<Promise>& Promises() {
    static const auto all = Json::Read<std::vector<Promise>>(Json::ReadFile(SOURCE_DIR "/tools/balance/evening.json"));
    return all;
}

// Of one newcomer: the last line of its process.
struct Result {
    // Expected: with the armour that it wore; first: when its first fight began; fight: how long one took at level 1.
    double minutes = 0, lost = 0, expected = 0, first = 0, fight = 0, skill = 0, contract = 0, fifth = 0;
    int deaths = 0;
    bool Read(const char* line) {
        return std::sscanf(line, "%lf %lf %lf %lf %lf %lf %lf %lf %d", &minutes, &lost, &expected, &first, &fight,
                   &skill, &contract, &fifth, &deaths) == 9;
    }
};

int Play(ClassType type, bool says, int count, char** words) {
    QGuiApplication application(count, words);
    const bool given = qEnvironmentVariableIsSet("SEED");
    Newcomer player(type, says, given ? qEnvironmentVariable("SEED").toUInt() : std::random_device{}());
    const Promise& promised = *std::ranges::find(Promises(), type, &Promise::classType);
    int number = 0, deaths = 0, won = 0;
    double minutes = 0, early = 0, lost = 0, expected = 0;
    const int last = qEnvironmentVariableIsSet("LEVEL") ? qEnvironmentVariableIntValue("LEVEL") : promised.level;
    for (const Level& each : player.Play(last)) {
        if (++number == last) break;
        const int fights = std::max(1, each.fights);
        const double usual = promised.losses.at(static_cast<std::size_t>(number - 1)).In(each.defence / fights);
        if (number == 1) early = each.spent[Fights] / fights;
        fmt::print(
            "{:8} level {}: {:4.1f} minutes, {:3} fights of {:4.1f} s that take "
            "{:4.1f} % of the health, {:.1f} in such armour; ",
            NameOf(type), number, each.Seconds() / 60, each.fights, each.spent[Fights] / fights,
            100 * each.lost / fights, 100 * usual);
        fmt::print("to each {:.1f} s, on the road {:.0f} s, in town {:.0f} s, in windows {:.0f} s, rested {:.0f} s; ",
            each.spent[Looks] / fights, each.spent[Walks], each.spent[Town], each.spent[Windows], each.spent[Rests]);
        fmt::print("{} deaths, ate {} times, put on {}, cast {}\n", each.deaths, each.eaten, each.equipped, each.casts);
        minutes += each.Seconds() / 60;
        deaths += each.deaths;
        lost += each.lost;
        expected += usual * each.fights;
        won += each.fights;
    }
    const auto& first = player.First();
    fmt::print("{} {} {} {} {} {} {} {} {}\n", minutes, lost / std::max(1, won), expected / std::max(1, won),
        first.fight, early, first.skill, first.contract, first.fifthLevel, deaths);
    return 0;
}

// What a play that failed has said last, on the console and in its file of errors, and how it ended.
void Report(
    ClassType type, unsigned seed, int status, const std::string& lastLine, const std::filesystem::path& errors) {
    std::vector<std::string> said{lastLine};
    std::ifstream from(errors);
    for (std::string line; std::getline(from, line);) {
        if (said.size() > 12) said.erase(said.begin() + 1);
        said.push_back(line + '\n');
    }
    fmt::print("a {} did not come through: {} {}; SEED={}. It said last:\n{}", NameOf(type),
        WIFSIGNALED(status) ? "signal" : "exit", WIFSIGNALED(status) ? WTERMSIG(status) : WEXITSTATUS(status), seed,
        fmt::join(said, "  "));
    std::fflush(stdout);
}

bool Near(double value, double promised) { return value < promised * Leeway && value > promised / Leeway; }

}  // namespace

int main(int count, char** words) {
    if (!Draws()) {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("QSG_RHI_BACKEND", "null");
        qputenv("QT_QUICK_BACKEND", "rhi");  // or Qt would paint the windows with the processor, which takes longest
    }
    qputenv("QT_QPA_UPDATE_IDLE_TIME", "0");
    qputenv("QSG_FIXED_ANIMATION_STEP", "1");
    if (const auto type = ValueOf<ClassType>(count > 1 ? words[1] : "")) return Play(*type, count > 2, count, words);
    if (count > 1 && std::string_view(words[1]) == "--full") players = 100;
    std::counting_semaphore<> cores(std::max(1u, std::thread::hardware_concurrency()));
    const auto play = [&](ClassType type) {
        cores.acquire();
        Result result;
        const unsigned seed = std::random_device{}();
        const auto errors = std::filesystem::temp_directory_path() / fmt::format("evening-{}-{}", getpid(), seed);
        std::FILE* player =
            popen(fmt::format("SEED={} exec {} {} 2>{}", seed, words[0], NameOf(type), errors.string()).c_str(), "r");
        char line[512] = "";
        while (std::fgets(line, sizeof line, player))
            if (!result.Read(line)) std::fputs(line, stdout);
        if (const int status = pclose(player); status || result.minutes == 0) {
            Report(type, seed, status, line, errors);
            result = {};
        }
        std::filesystem::remove(errors);
        cores.release();
        return result;
    };
    std::vector<std::future<Result>> plays;
    for (const Promise& each : Promises())
        for (int i = 0; i < players; ++i) plays.push_back(std::async(std::launch::async, play, each.classType));
    std::string reached, losses;
    bool met = true;
    int fallen = 0;
    double latest = 0, longest = 0, fastest = 1e9, slowest = 0, skill = 0, contract = 0, fifth = 0;
    for (std::size_t i = 0; i < plays.size(); i += players) {
        const Promise& promised = Promises()[i / players];
        double minutes = 0, lost = 0, expected = 0, early = 0;
        for (std::size_t one = i; one < i + players; ++one) {
            const Result its = plays[one].get();
            met = met && its.minutes > 0;
            minutes += its.minutes / players;
            lost += its.lost / players;
            expected += its.expected / players;
            early += its.fight / players;
            fallen += its.deaths;
            latest = std::max(latest, its.first);
            skill = std::max(skill, its.skill > 0 ? its.skill : 1e4);
            contract = std::max(contract, its.contract > 0 ? its.contract : 1e4);
            fifth = std::max(fifth, its.fifth > 0 ? its.fifth : 1e4);
        }
        fastest = std::min(fastest, minutes);
        slowest = std::max(slowest, minutes);
        longest = std::max(longest, early);
        met = met && Near(minutes, promised.minutes);
        reached += fmt::format("{} {:.0f} minutes of {:.0f}, ", NameOf(promised.classType), minutes, promised.minutes);
        losses += fmt::format(", {} {:.1f} % ({:.1f})", NameOf(promised.classType), 100 * lost, 100 * expected);
    }
    met = met && skill <= LatestSkill && contract <= LatestContract && fifth <= LatestFifthLevel;
    met = met && !fallen && latest <= LatestFight && longest <= LongestFight && slowest <= Lead * fastest;
    std::printf(
        "evening: to level %d %starget within a fifth; the slowest class takes %.2f times as long as the fastest, "
        "target %.2f; fallen %d times, target 0; first fight after %.0f s, target %.0f, first skill after %.0f s, "
        "target %.0f, first contract after %.0f s, target %.0f, level 5 after %.0f s, target %.0f; a monster of the "
        "first level takes %.1f s, target %.0f; all by bots that know every way. Not judged: the health that a fight "
        "takes (and what the simulation says)%s\n",
        Promises().front().level, reached.c_str(), slowest / fastest, Lead, fallen, latest, LatestFight, skill,
        LatestSkill, contract, LatestContract, fifth, LatestFifthLevel, longest, LongestFight, losses.c_str());
    return !met;
}
