#pragma once

// A material in the form that the graphics card takes, so that its names are looked up once for all its
// draws.

#include <array>

#include "engine/render/TextureStore.h"
#include "engine/world/ShaderVariants.h"

namespace halvard {

class Material;

struct Surface {
    static constexpr int firstTransparent = 3000;                                         // queue
    enum Unit { Layer1, Layer2, Layer3, DissolveGuide, BurnRamp, MaskPicture, Shadows };  // of textures

    // As the program's `values`.
    struct Values {
        Vec4 color{1};
        Vec3 emission{0};
        float cutoff = 0;
        Vec3 rim{0};
        float rimPower = 1;
        Vec3 burn{0};
        float dissolved = 0;
        Vec3 neutral{0};  // the colour with which a weighted blend changes nothing
        float unused = 0;
        std::array<Vec4, 6> rows{};  // for each layer, u and v out of (u, v, 0, 1)
        Vec4 skin{1}, parts{1};      // what the mask's red and green tint
    } values;

    Features features = 0;
    std::array<GLuint, Shadows> textures{};
    int queue = 2000;
    GLenum source = GL_ONE, destination = GL_ZERO;
    GLenum culled = GL_BACK;  // or 0
    bool writesDepth = true, castsShadows = true, receivesShadows = true;

    Surface(const Material* material, TextureStore& store);  // without a material plain white

    bool has(Feature feature) const { return features & featureBit(feature); }
    bool blends() const { return source != GL_ONE || destination != GL_ZERO; }
    void setPicture(GLuint texture);
    void blendByAlpha();

private:
    void readColors(const Material& material, TextureStore& store);
    void readLayers(const Material& material, TextureStore& store);
    void readBlend(const Material& material);
};

}  // namespace halvard
