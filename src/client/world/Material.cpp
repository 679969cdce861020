/*
 * Gives Qt Quick's scene graph the shaders of the world's two materials, and copies a material's
 * time, mood and textures to where those shaders read them.
 */
#include "client/world/Material.h"

#include <QSGMaterialShader>
#include <QSGTexture>
#include <cstring>

namespace {

class Shader : public QSGMaterialShader {
public:
    explicit Shader(const QString& name) {
        setShaderFileName(VertexStage, ":/shaders/" + name + ".vert.qsb");
        setShaderFileName(FragmentStage, ":/shaders/" + name + ".frag.qsb");
    }
    // The offsets must match the shaders' uniform block. The mood starts at 80, as a vector of
    // four floats is aligned to 16 bytes; 72 to 79 stay unused.
    bool updateUniformData(RenderState& state, QSGMaterial* material, QSGMaterial*) override {
        char* block = state.uniformData()->data();  // matrix, opacity, time, mood
        const float opacity = state.opacity();
        std::memcpy(block, state.combinedMatrix().constData(), 64);
        std::memcpy(block + 64, &opacity, 4);
        std::memcpy(block + 68, &static_cast<Material*>(material)->time, 4);
        std::memcpy(block + 80, static_cast<Material*>(material)->mood.data(), 16);
        return true;
    }
    // Binding 1 gets textures[0]. Committing here puts waiting uploads before the draw.
    void updateSampledImage(
        RenderState& state, int binding, QSGTexture** texture, QSGMaterial* material, QSGMaterial*) override {
        *texture = static_cast<Material*>(material)->textures[static_cast<size_t>(binding) - 1];
        (*texture)->commitTextureOperations(state.rhi(), state.resourceUpdateBatch());
    }
};

}  // namespace

QSGMaterialType* Material::type() const {
    static QSGMaterialType types[2];
    return &types[kind];
}

QSGMaterialShader* Material::createShader(QSGRendererInterface::RenderMode) const {
    return new Shader(kind == Ground ? "ground" : "sprites");
}

// Qt may draw nodes together if this gives 0. Time and mood are not compared, so materials with
// equal textures must agree in both.
int Material::compare(const QSGMaterial* other) const {
    const auto& theirs = static_cast<const Material*>(other)->textures;
    return textures < theirs ? -1 : textures > theirs;
}
