// The ground of a map. It is a stack of layers, one for each soil; the corners of the map's cells say where a layer
// covers those below it. Any thread can paint a part of it.
#pragma once
#include "client/world/Sheets.h"
#include <array>
#include <functional>
#include <memory>

enum class Soil {
    Grass,
    Dirt,
    Cobble,
    Sand,
    Water,
    Snow,
    Frost,
    Ice,
    Flagstone,
    Obsidian,
    Masonry,
    Dark,
    Void,
    Marble,
    Starstone,
    Grit,
    Crag,
    Firn,
    Mesa,
    Thicket,
    Count
};

// The pictures of the soils that a map needs: 512 x 512 pixels each, which repeat without a seam. Only water has alpha
// 0, for the shader that moves it. Maps share the pictures, and one that no map needs any more is forgotten.
class Soils {
public:
    static Soils OfTown();       // reads those of the first picture at once, in threads of their own
    static std::size_t Bytes();  // of the pictures that are in memory
    void Need(Soil soil);        // waits until its picture is read
    QRgb Pixel(Soil soil, int x, int y) const {
        return _pixels[static_cast<std::size_t>(soil)][(y & 511) * 512 + (x & 511)];
    }
    const QImage& Picture(Soil soil) const { return *_pictures[static_cast<std::size_t>(soil)]; }

private:
    static constexpr std::size_t Count = static_cast<std::size_t>(Soil::Count);
    std::array<std::shared_ptr<const QImage>, Count> _pictures;
    std::array<const QRgb*, Count> _pixels{};
};

class Ground {
public:
    Ground(int columns, int rows, Soil base);
    // Adds a layer above all others. `corner` says for a corner of the cells whether the layer covers it. Where the
    // layer ends towards the viewer one sees its side, `bank` pixels high, in the colour `cut`. `built` is a wall of
    // stones, with straight borders.
    void Lay(Soil soil, const std::function<bool(int x, int y)>& corner, int bank, QRgb cut, bool built = false);
    // Paints a part of the ground. Alpha is 0 where one sees only water and 255 where there is none: the shader moves
    // the water by it.
    QImage Paint(QRect pixels) const;
    const QImage& Water() const { return _soils.Picture(Soil::Water); }
    // The whole ground from far above, each soil in one colour; `perUnit` is pixels for one unit of the world.
    QImage Sketch(double perUnit) const;

private:
    struct Layer {
        Soil soil;
        std::vector<float> corners;
        int bank;
        QRgb cut;
        bool built;
        float fray;  // how frayed the border is
    };
    struct Weights;
    float Weight(const Layer& layer, int x, int y) const;  // above 0.5 the layer covers the pixel
    Weights WeightsOf(const Layer& layer, QRect area) const;
    // The lowest and the highest weight of the corners around `pixels` and up to `up` pixels above them.
    std::pair<float, float> Range(const Layer& layer, QRect pixels, int up) const;
    static QRgb Beside(const Soils& soils, const Weights& layer, int x, int y, QRgb c, Soil below);
    static QRgb Upon(const Soils& soils, const Weights& layer, int x, int y, float w);
    int _columns, _rows;
    Soil _base;
    std::vector<Layer> _layers;
    Soils _soils;
};
