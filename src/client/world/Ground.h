// The ground: soils laid over each other by the corners of the map's cells, painted in pieces by any thread.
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

// Every soil, 512 x 512 pixels, repeating without a seam. Only water has alpha 0: see Ground::Paint.
class Soils {
public:
    static const Soils& Get();  // read at the first call
    QRgb Pixel(Soil soil, int x, int y) const {
        return reinterpret_cast<const QRgb*>(
            images[static_cast<std::size_t>(soil)].constBits())[(y & 511) * 512 + (x & 511)];
    }
    std::array<QImage, static_cast<std::size_t>(Soil::Count)> images;
    QImage strewn;  // what lies on them; its sheet is "strewn"

private:
    Soils();
};

class Ground {
public:
    Ground(int columns, int rows, Soil base) : _columns(columns), _rows(rows), _base(base) {}
    // `bank`: how many pixels high the layer's cut side is where it ends towards the viewer; `built`: of stones,
    // with straight borders.
    void Lay(Soil soil, const std::function<bool(int x, int y)>& corner, int bank, QRgb cut, bool built = false);
    // Alpha tells how much was painted over the water, so that a shader can move what is left of it.
    QImage Paint(QRect pixels) const;
    // All of it from far above, in plain colours: so many pixels a unit.
    QImage Sketch(double perUnit) const;

private:
    struct Layer {
        Soil soil;
        std::vector<float> corners;
        int bank;
        QRgb cut;
        bool built;
        float fray;
    };
    struct Weights;
    float Weight(const Layer& layer, int x, int y) const;  // how much it covers a pixel, 0 to 1: it ends at 0.5
    Weights WeightsOf(const Layer& layer, QRect area) const;
    // The least and the most that the corners around some pixels say, and those so many pixels above.
    std::pair<float, float> Range(const Layer& layer, QRect pixels, int up) const;
    static QRgb Beside(const Soils& soils, const Weights& layer, int x, int y, QRgb c, Soil below);
    static QRgb Upon(const Soils& soils, const Weights& layer, int x, int y, float w);
    int _columns, _rows;
    Soil _base;
    std::vector<Layer> _layers;
};
