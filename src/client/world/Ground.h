// The ground of a map. It is a stack of layers, one for each soil; the corners of the map's cells say where a layer
// covers those below it. Any thread can paint a part of it.
#pragma once
#include "client/world/Sheets.h"
#include <array>
#include <functional>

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
    Count
};

// The pictures of all soils: 512 x 512 pixels each, which repeat without a seam. Only water has alpha 0, for the shader
// that moves it.
class Soils {
public:
    static const Soils& Get();  // reads the pictures at the first call
    QRgb Pixel(Soil soil, int x, int y) const {
        return reinterpret_cast<const QRgb*>(
            images[static_cast<std::size_t>(soil)].constBits())[(y & 511) * 512 + (x & 511)];
    }
    std::array<QImage, static_cast<std::size_t>(Soil::Count)> images;
    QImage strewn;  // the sheet of flowers, grass and pebbles that lie on the soils

private:
    Soils();
};

class Ground {
public:
    Ground(int columns, int rows, Soil base) : _columns(columns), _rows(rows), _base(base) {}
    // Adds a layer above all others. `corner` says for a corner of the cells whether the layer covers it. Where the
    // layer ends towards the viewer one sees its side, `bank` pixels high, in the colour `cut`. `built` is a wall of
    // stones, with straight borders.
    void Lay(Soil soil, const std::function<bool(int x, int y)>& corner, int bank, QRgb cut, bool built = false);
    // Paints a part of the ground. Alpha is 0 where one sees only water and 255 where there is none: the shader moves
    // the water by it.
    QImage Paint(QRect pixels) const;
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
};
