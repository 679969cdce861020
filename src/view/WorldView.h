// The world as the player sees it. The client's game code writes these plain fields; the screen draws them in every
// frame and says what was tapped. Nothing here needs a window, so tests can read what a player would see.
#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "foundation/CustomColor.h"
#include "foundation/Direction.h"
#include "view/Track.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct MapContent;

// A picture is the name of a sheet below content/sprites, without its ending: "people/male_1". A missing sheet shows
// nothing.

struct Layer {
    std::string look;  // a sheet with the body's poses, or with those of wings
    bool wings = false;
    std::optional<Color> outline = {};  // of rare items
    bool leftHand = false;              // a bow or an offhand

    // Whether it is drawn over a body that looks down (0), up, left or right. Wings are on the back, what the hands
    // hold is in front of the chest, and from the side one hand is behind the body.
    bool IsBefore(int looking) const {
        if (wings) return looking == 1;
        return looking == 0 || looking == (leftHand ? 2 : 3);
    }
};

// One line on a signpost.
struct SignLine {
    std::string words;
    Color color = {};
};

// A character, monster, gathering spot, loot bag or portal in the world. It is drawn as long as the game holds a
// pointer to it.
struct Being {
    int id = 0;                             // the object's, on the network
    std::string look;                       // a sheet, or "sheet:frame" for one picture or a small animation
    std::vector<Layer> layers = {};         // clothes and weapons, from the body outwards
    std::vector<std::string> auras = {};    // effects that play all the time: "effects:Poison"
    float size = 1;                         // a factor for the picture: icons are larger than figures
    std::string name = {}, title = {};      // above its head; the title, a guild's name, above the name
    std::vector<SignLine> lines = {};       // what a signpost says, in place of a name
    std::string emblem = {}, rank = {};     // pictures before and behind the title: "icons/guildEmblems:3"
    Color dye = {};                         // of the emblem
    Color color = {};                       // of the name
    int precedence = 0;                     // whose name comes first: 2 the party's, 1 other players', 0 all others'
    std::string badge = {}, sign = {};      // pictures before and behind the name: "icons/classes:Knight"
    std::vector<std::string> effects = {};  // its buffs, in a row above its name: "icons/buffs:Poison"
    std::optional<Color> outline = {};      // around a selected one
    float health = 1;
    bool showHealth = false;   // even at full health
    std::string casting = {};  // a boss's attack, and how much of its time is left, 1 to 0
    float castLeft = 0;
    float visible = 1;  // 0.5: invisible to others; 0: hidden, and cannot be tapped
    float lift = 0;     // how far it hovers above the ground
    float reach = 0;    // of a banner: the radius of the ring in which it works
    bool fallen = false;
    bool bow = false;                  // it attacks with a bow
    bool tapped = true;                // a tap can choose it
    std::function<void()> serve = {};  // of people who serve players: opens their window; called by a tap from near
    DirectionType facing = DirectionType::None;  // None: the direction in which it walks

    Track track = {};                           // where the server saw it; not used for the own character
    static constexpr float StrikeTime = 0.35f;  // seconds of one blow
    void Strike() { striking = StrikeTime; }

    // Written by the screen.
    Vector2 place = {};  // where it is drawn; the game writes it for the own character alone
    float striking = 0, walked = 0, fallenFor = 0, named = 0;
    Vector2 aside = {};  // how far its words have moved from over its head: units to the right and down
    bool brief = false;  // there is only room for one line of its words
    int looking = 0;     // down, up, left, right
};

struct FloatingText {
    std::string text;
    Vector2 place;
    Color color = {};
    int size = 12, order = 15;  // size: of the letters; order: higher ones lie above
    float left = 1.2f;          // seconds until it goes; it rises 1.7 units a second
};

// How an effect flies.
DESCRIBED_ENUM(Flight, uint8_t,
    Straight,  // turned towards its target
    Upright,   // as it was painted: a stone, a whirlwind
    Spin,      // turning over
    Lob,       // in a high bow
    Fall,      // from the sky
    Circle)    // around its Being, as far away as `target` says, for `seconds`

// A picture that plays once, at a place or on somebody, or flies from one place to another.
// GameAnimationController shows it.
struct Effect {
    std::string look;  // a sheet whose frames are played in order, or "sheet:frame"
    Vector2 place;
    std::weak_ptr<Being> on = {};  // the effect moves with this Being
    float size = 1, angle = 0;     // degrees to the left
    float radius = 0;              // above 0: its radius in units; `size` does not count then
    float seconds = 0;             // how long it plays; 0: as its row in effects.json says
    float speed = 0;               // units a second; above 0 it flies to `on` or `target` and ends there
    Vector2 target = {};
    std::string impact = {};  // the effect that plays where this one ends
    bool own = false;         // done by or to the player: its sound is louder
    Flight flight = Flight::Straight;
    Color color = {};
    std::string sound = {};     // the clip that plays when it begins
    float played = 0, way = 0;  // written by the screen: seconds since its start, and units to its target
};

// A warning on the ground where a monster's attack will land: a disc or a bar, which fills until the attack comes.
struct GroundMarker {
    Vector2 place;
    float seconds = 1, radius = 1;
    Vector2 target = {};  // the bar's end; needs a width
    float width = 0;
    float played = 0;  // seconds, written by the screen
};

// A ring around the own figure that shows how far its weapon, its skill or its hand reaches.
struct ReachRing {
    float radius = 0;
    float left = 0;  // seconds until it goes; who writes this in every frame keeps it
};

struct Tap {
    Vector2 place;
    std::vector<std::shared_ptr<Being>> under;  // what lies under the finger, the front-most first
};

class WorldView {
public:
    std::shared_ptr<Being> Add(Being being) {
        beings.push_back(std::make_shared<Being>(std::move(being)));
        return beings.back();
    }

    std::shared_ptr<const MapContent> map;  // the map that is drawn; null: none
    std::shared_ptr<Being> own;             // the player's figure
    bool names = true;                      // over heads
    Vector2 camera;                         // the place that the screen shows; it follows `own`
    double tick = 0;                        // the server's time in ticks, as the game knows it in this frame
    std::vector<std::shared_ptr<Being>> beings;
    std::vector<FloatingText> texts;
    std::vector<Effect> effects;
    std::vector<GroundMarker> markers;
    ReachRing reachRing;
    Event<Tap> onTap;
};
