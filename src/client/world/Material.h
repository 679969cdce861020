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
    std::array<QSGTexture*, Pages::Count + 1> textures{};  // the last one holds letters
    float time = 0;
    std::array<float, 4> mood{1, 1, 1, 0};  // the light's colour, and how strong nets of light are
};
