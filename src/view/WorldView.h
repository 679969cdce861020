// The world as the player sees it. The game's client half keeps it true, by plain fields; the screen draws it in every
// frame and tells what was tapped. It knows no window, so a test reads it as a player would.
#pragma once
#include "engine/base/Enums.h"
#include "engine/objects/Event.h"
#include "foundation/CustomColor.h"
#include "foundation/Direction.h"
#include "view/Track.h"
#include "world/maps/MapContent.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// Pictures are sheets below content/sprites, named without an ending: "people/male_1". One that is
// not there shows nothing.

struct Layer {
    std::string look;                   // a sheet with the body's poses, or that of wings
    bool wings = false;                 // behind the body, in front only of who looks up
    std::optional<Color> outline = {};  // of what is more than ordinary
};

// Whoever and whatever stands in the world: characters, monsters, gathering spots, bags, portals. It is seen as long
// as the game holds it.
struct Being {
    int id = 0;                             // the object's, on the network
    std::string look;                       // a sheet, or "sheet:frame" for one picture or a small animation
    std::vector<Layer> layers = {};         // what it wears, from the body outwards
    std::vector<std::string> auras = {};    // what plays around it as long as it lasts: "effects:Poison"
    float size = 1;                         // of the picture: icons are made for bags
    std::string name = {}, title = {};      // above its head; the title, a guild's, stands over the name
    std::string emblem = {}, rank = {};     // pictures before and behind the title: "icons/guildEmblems:3"
    Color dye = {};                         // of the emblem
    Color color = {};                       // of the name
    std::string badge = {}, sign = {};      // pictures before and behind the name: "icons/classes:Knight"
    std::vector<std::string> effects = {};  // what helps and harms it, in a row over its name: "icons/buffs:Poison"
    std::optional<Color> outline = {};      // around the selected one
    float health = 1;
    bool showHealth = false;   // also while it is full
    std::string casting = {};  // a boss's attack, and how much of its time is left
    float castLeft = 0;
    float visible = 1;  // 0.5: invisible to others; 0: hidden, and cannot be tapped
    float lift = 0;     // how far it hovers above the ground
    float reach = 0;    // a banner: the ring on the ground within which it works
    bool fallen = false;
    bool bow = false;                            // its blow is the drawing of a bow
    bool tapped = true;                          // a tap can mean it
    std::function<void()> serve = {};            // what a tap from near by asks of somebody who serves the players
    DirectionType facing = DirectionType::None;  // None: where it walks

    Track track = {};                           // others: where the server saw it, as it comes
    static constexpr float StrikeTime = 0.35f;  // seconds of one blow
    void Strike() { striking = StrikeTime; }

    // The screen's own.
    Vector2 place = {};  // drawn at; the game writes it for the own figure alone
    float striking = 0, walked = 0, fallenFor = 0, named = 0;
    int looking = 0;  // down, up, left, right
};

struct FloatingText {
    std::string text;
    Vector2 place;
    Color color = {};
    int size = 12, order = 15;  // of the type, and which lies above
    float left = 1.2f;          // seconds; it rises 1.7 units in each
};

// How something flies.
DESCRIBED_ENUM(Flight, uint8_t,
    Straight,  // turned to where it flies
    Upright,   // as it was painted: a stone, a whirlwind
    Spin,      // turning over
    Lob,       // in a high bow
    Fall,      // from the sky
    Circle)    // around whom it is on, as far away as `target` says, for `seconds`

// A picture that plays once, at a place or on somebody, or flies from one place to another.
// GameAnimationController shows it.
struct Effect {
    std::string look;  // a sheet whose frames are played in order, or "sheet:frame"
    Vector2 place;
    std::weak_ptr<Being> on = {};  // follows, until it is gone
    float size = 1, angle = 0;     // degrees to the left
    float radius = 0;              // above 0: as wide as this, in place of the size
    float seconds = 0;             // how long it plays
    float speed = 0;               // above 0: it flies to `on` or `target`, units a second, and ends there
    Vector2 target = {};
    std::string impact = {};  // what plays where it ends
    bool own = false;         // the player's own doing or suffering: heard as near
    Flight flight = Flight::Straight;
    Color color = {};
    std::string sound = {};     // a clip, as it begins
    float played = 0, way = 0;  // the screen's own: so long, and so far it has to fly
};

// Where a monster's blow will fall: a disc, or a bar from one place to another, that fills until it is time.
struct GroundMarker {
    Vector2 place;
    float seconds = 1, radius = 1;
    Vector2 target = {};  // with a width: the end of the bar
    float width = 0;
    float played = 0;  // the screen's own
};

struct Tap {
    Vector2 place;
    std::vector<std::shared_ptr<Being>> under;  // the finger, front-most first
};

class WorldView {
public:
    std::shared_ptr<Being> Add(Being being) {
        beings.push_back(std::make_shared<Being>(std::move(being)));
        return beings.back();
    }

    std::shared_ptr<const MapContent> map;  // what is shown; none: nothing
    std::shared_ptr<Being> own;             // the player's figure; the camera follows it
    bool names = true;                      // over heads
    Vector2 camera;                         // what is looked at while there is no own figure
    double tick = 0;                        // the server's time in ticks, as the game knows it in this frame
    std::vector<std::shared_ptr<Being>> beings;
    std::vector<FloatingText> texts;
    std::vector<Effect> effects;
    std::vector<GroundMarker> markers;
    Event<Tap> onTap;
};
