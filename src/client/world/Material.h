// The two materials of the world: its ground, and everything that stands on it.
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
    std::array<QSGTexture*, Pages::kCount + 1> textures{};      // the last one holds letters
    float time = 0;
};
