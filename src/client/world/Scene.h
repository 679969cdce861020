// Turns everything that stands in the world into one list of rectangles, from back to front, which the graphics
// processor draws in one call.
#pragma once
#include "client/world/Letters.h"
#include "client/world/MapPicture.h"
#include "client/world/Pages.h"
#include "view/WorldView.h"

struct Vertex {
    float x, y, u, v;
    uint32_t tint;
    uint8_t page, flat, shines, unused;
};

// Much quicker than QRectF::intersects(), which also looks after sizes below zero: names ask it 100,000 times a frame.
inline bool Meet(const QRectF& a, const QRectF& b) {
    return a.x() < b.x() + b.width() && b.x() < a.x() + a.width() && a.y() < b.y() + b.height() &&
           b.y() < a.y() + a.height();
}

class Scene {
public:
    Scene(WorldView& world, Pages& pages, Letters& letters) : _world(world), _pages(pages), _letters(letters) {}
    // `view` in units of the map, `scale` in pixels a unit.
    void Paint(const MapPicture& map, QRectF view, double scale, double seconds);
    const std::vector<Vertex>& Vertices() const { return _list; }
    int InView() const { return static_cast<int>(_seen.size()); }
    // Who is under a finger: first who was hit exactly, then who was hit nearly, each front-most first. What lies flat
    // comes last.
    std::vector<std::shared_ptr<Being>> Under(QPointF pixels) const;
    std::vector<QRectF> covered;  // places of buttons and bars, in pixels: no name is written there
    bool plain = false;           // for weak devices: no lights, and no particles in the air

private:
    // The page with the letters, and with the shapes for bars, shadows and light.
    static constexpr int LetterPage = Pages::Count;
    struct Seen {  // a being in this frame
        std::shared_ptr<Being> being;
        QPointF at;
        const Sheet* sheet;
        int frame;  // on its sheet
        bool lies;
    };
    void Quad(const QRectF& texels, const QRectF& pixels, int page, uint32_t tint = 0xffffffff, bool flat = false);
    void Turned(const QRectF& texels, QPointF middle, QSizeF size, double degrees, int page, uint32_t tint);
    void Stand(const Sheet& sheet, const Frame& frame, QPointF at, uint32_t tint = 0xffffffff, bool flat = false,
        double size = 1);
    // Draws a frame turned about its foot, which stands at `at`.
    void Play(
        const Sheet& sheet, const Frame& frame, QPointF at, double size, double degrees, uint32_t tint = 0xffffffff);
    // Draws a frame of the sheet "marks", stretched to `size`.
    void Mark(const char* name, QPointF at, QSizeF size, double degrees = 0, float visible = 1);
    void Figure(const Seen& seen);
    void Chips(const Seen& seen, Vector2 first, double seconds);
    void Outline(const Seen& seen);
    void Words(const QString& words, QPointF middle, uint32_t colour, double size = 1);
    void Sign(const std::string& look, QPointF at, double side, uint32_t tint, double size = 1);
    void Meter(QPointF middle, double wide, double share, uint32_t colour, float visible);
    void Labels(double seconds);
    int RankOf(const Seen& seen) const;
    static bool IsBoard(const Being& being) { return being.serve || !being.lines.empty(); }  // a person or a signpost
    QRectF PlaceOf(const Seen& seen);
    struct BoardLine {
        QString words;
        uint32_t colour;
        double size;
    };
    std::vector<BoardLine> LinesOf(const Being& being);
    std::optional<QPointF> Room(const QRectF& wanted, const Being& being);
    QRectF Body(const Seen& seen) const;  // in pixels
    void Board(const Seen& seen);
    void HealthAlone(const Seen& seen);
    void Lights();  // of lamps and fires, where it is dark
    void Weather();
    void Breathe(const Breath& breath, QPointF from);
    void Patches();  // ripples, glints and butterflies of the ground
    void Plate(const Seen& seen);
    void Aids();  // the lines of developers' aids
    void Marks(double seconds);
    void Ring(double seconds);
    static bool Fly(Effect& effect, float seconds);
    void Effects(double seconds);
    void Texts(double seconds);
    QPointF BesideButtons(QPointF at, double wide) const;
    void Look(double seconds);
    int FrameOf(const Being& being, const Sheet& sheet, const std::string& frame) const;
    QPointF Pixels(QPointF at) const { return (at - _corner) * _scale; }
    double Top(const Seen& seen) const;  // how high its head is, in units above its feet
    const Thing* Hiding(const Seen& seen) const;
    void Ghost(const Seen& seen, const Thing& before);

    WorldView& _world;
    Pages& _pages;
    Letters& _letters;
    const MapPicture* _map = nullptr;
    // For what is drawn now: 0, the map's light colours it fully; 255, not at all, as it gives light itself.
    uint8_t _shines = 0;
    std::unordered_map<const Thing*, float> _faded;  // how visible the scenery is that hides the player's own figure
    std::vector<const Thing*> _things;
    std::vector<Seen> _seen;  // from back to front
    std::vector<Vertex> _list;
    // Where no more words can be written in this frame, faces, which boards don't cover, and those of both that are
    // near one name.
    std::vector<QRectF> _taken, _faces, _near;
    QRectF _view;
    QPointF _corner;
    double _scale = 1, _time = 0;
};
