// How the graphics processor draws the world: one material for its ground, one for everything that stands on it.
#pragma once
#include "client/world/Pages.h"
#include <QSGMaterial>

class Material : public QSGMaterial {
public:
    enum Kind { Ground, Sprites };
    explicit Material(Kind kind) : kind(kind) { setFlag(Blending, kind == Sprites); }
    QSGMaterialType* type() const override;
    QSGMaterialShader* createShader(QSGRendererInterface::RenderMode) const override;
    int compare(const QSGMaterial* other) const override;
    const Kind kind;
    std::array<QSGTexture*, Pages::Count + 1> textures{};  // the last one is the page of letters
    float time = 0;
    std::array<float, 4> mood{1, 1, 1, 0};  // the map's light, as in Mood::light
};
