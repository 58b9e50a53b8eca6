/*
 * Translates a material's named properties and keywords into feature bits, uniform values,
 * textures and blend state. The constructor starts from the defaults of a plain white, lit, opaque
 * surface and lets three readers overwrite them: colours, then layers, then blending. Some results
 * depend on earlier ones: blending looks at the queue, and shadow casting at the final depth
 * writing. The feature bits gathered on the way pick the shader variant, so a value has an effect
 * only if its bit is set too.
 */
#include "engine/render/Surface.h"

#include <glm/gtc/matrix_access.hpp>

#include "engine/world/Material.h"

namespace halvard {
namespace {

// For values whose absence must change nothing, such as white for a factor of the colour; `find`
// gives null when the material lacks the property.
template <class T>
T valueOr(const Material& material, ShaderProperty property, T otherwise) {
    const ShaderValue* value = material.find(property);
    return value ? detail::convert<T>(*value) : otherwise;
}

// The position in the table is the number stored in the material: 5 is source alpha, 10 one minus
// source alpha. A negative number turns huge as a size_t and so also falls back to `GL_ONE`.
GLenum blendFactor(int number) {
    constexpr GLenum factors[] = {GL_ZERO,
                                  GL_ONE,
                                  GL_DST_COLOR,
                                  GL_SRC_COLOR,
                                  GL_ONE_MINUS_DST_COLOR,
                                  GL_SRC_ALPHA,
                                  GL_ONE_MINUS_SRC_COLOR,
                                  GL_DST_ALPHA,
                                  GL_ONE_MINUS_DST_ALPHA,
                                  GL_SRC_ALPHA_SATURATE,
                                  GL_ONE_MINUS_SRC_ALPHA};
    return size_t(number) < std::size(factors) ? factors[number] : GL_ONE;
}

}  // namespace

Surface::Surface(const Material* material, TextureStore& store) {
    const bool shaded = material && material->shader;
    // A material without a shader counts as lit, like no material at all, but its properties are
    // still read below.
    const auto program = shaded ? material->shader->program : Shader::Program::Lit;
    features =
        featureBit(Feature::Lit, program == Shader::Program::Lit || program == Shader::Program::SeeThrough);
    if (!material) return;
    // Must be set before `readBlend`, which compares it with `firstTransparent`.
    queue = material->renderQueue();
    readColors(*material, store);
    readLayers(*material, store);
    readBlend(*material);
    // What has only faded for the camera's sake keeps its shadow, and hides its own insides.
    if (program == Shader::Program::SeeThrough) writesDepth = true;
    // Has to follow the line above: a blended surface that writes no depth casts no shadow, but a
    // see-through one has just had its depth writing restored.
    castsShadows = writesDepth && material->passEnabled("ShadowCaster");
    receivesShadows = !material->keyword("_RECEIVE_SHADOWS_OFF");
}

void Surface::readColors(const Material& material, TextureStore& store) {
    constexpr float mostFaded = 0.75f;
    static const ShaderProperty base("_BaseColor"), tint("_TintColor"), multiplier("_Multiplier"),
        status("_SetStatus"), statusColor("_StatusColor"), fading("_AlphaStrength"),
        emission("_EmissionColor");
    // The multiplier brightens only the colour, while fading lowers only alpha, and never below a
    // quarter for strengths up to 1: strength 0.4 gives 1 - 0.75 * 0.4 = 0.7, strength 1 gives
    // 0.25.
    values.color =
        valueOr(material, base, Vec4(1)) * valueOr(material, tint, Vec4(1)) *
        Vec4(Vec3(valueOr(material, multiplier, 1.f)), 1 - mostFaded * material.get<float>(fading));
    // The 1 in w leaves alpha as it is, so a status colour cannot make the surface more
    // transparent.
    if (material.get<float>(status) > 0) values.color *= Vec4(Vec3(material.get<Vec4>(statusColor)), 1);
    values.emission = material.get<Vec4>(emission);

    if (material.keyword("_RIMLIGHTING_ON")) {
        static const ShaderProperty color("_RimColor"), intensity("_RimIntensity"), power("_RimPower");
        values.rim = material.get<Vec4>(color) * material.get<float>(intensity);
        values.rimPower = material.get<float>(power);
    }
    // A black rim without emission would add nothing, so the cheaper variant without glow is
    // chosen even if the rim keyword is on.
    features |= featureBit(Feature::Glow, values.rim != Vec3(0) || values.emission != Vec3(0));

    if (material.keyword("_DISSOLVE_ON")) {
        static const ShaderProperty color("_DissolveColor"), amount("_DissolveAmount"),
            guide("_DisolveGuide"), ramp("_BurnRamp");
        features |= featureBit(Feature::Dissolve);
        values.burn = material.get<Vec4>(color);
        values.dissolved = material.get<float>(amount);
        textures[DissolveGuide] = store.forSurface(material.get<Ref<Texture>>(guide));
        textures[BurnRamp] = store.forSurface(material.get<Ref<Texture>>(ramp));
    }
    static const ShaderProperty mask("_MaskMap"), skin("_MaskSkinColor"), parts("_MaskPartsColor");
    // The picture alone turns the mask on; no keyword is asked. Missing tints are white and leave
    // the colour unchanged.
    if (const auto picture = material.get<Ref<Texture>>(mask)) {
        features |= featureBit(Feature::Mask);
        textures[MaskPicture] = store.forSurface(picture);
        values.skin = valueOr(material, skin, Vec4(1));
        values.parts = valueOr(material, parts, Vec4(1));
    }
    if (material.keyword("_ALPHATEST_ON")) {
        static const ShaderProperty cutoff("_Cutoff");
        features |= featureBit(Feature::AlphaTest);
        // The cutoff shrinks by the same factor as alpha, so fading does not eat holes into the
        // surface. At full strength a texel of alpha 0.6 on a white base becomes 0.15 and still
        // passes the cutoff of 0.5, now 0.125.
        values.cutoff = valueOr(material, cutoff, 0.5f) * (1 - mostFaded * material.get<float>(fading));
    }
}

// Two names lead to the first layer; if a material has both textures, the later entry, `_MainTex`,
// wins. Layers without a texture are left out of the variant.
void Surface::readLayers(const Material& material, TextureStore& store) {
    static const struct {
        Unit unit;
        ShaderProperty texture, matrix;
        std::string_view keyword;
    } layers[] = {{Layer1, "_BaseMap", "_1stMatrix", "_1ST_MATRIX_ON"},
                  {Layer1, "_MainTex", "_1stMatrix", "_1ST_MATRIX_ON"},
                  {Layer2, "_SecondTex", "_2ndMatrix", "_2ND_MATRIX_ON"},
                  {Layer3, "_ThirdTex", "_3rdMatrix", "_3RD_MATRIX_ON"}};
    static const ShaderProperty ofGuide("_Mat");
    for (const auto& layer : layers) {
        const auto texture = material.get<Ref<Texture>>(layer.texture);
        if (!texture) continue;
        textures[layer.unit] = store.forSurface(texture);
        // The shift needs the features `Layer1` to `Layer3` to be consecutive bits, in the order
        // of `Unit`.
        features |= featureBit(Feature::Layer1) << layer.unit;
        // With the layer's keyword off, the shared `_Mat` takes the place of its own matrix, and
        // identity stands in if the chosen one is absent.
        const Mat4 matrix =
            valueOr(material, material.keyword(layer.keyword) ? layer.matrix : ofGuide, Mat4(1));
        const auto [offset, scale] = material.tiling(layer.texture);
        // Tiling is folded in after the matrix, so that the shader needs one dot product with (u,
        // v, 0, 1) for each coordinate. Identity with scale 2 and offset 0.5 gives the row (2, 0,
        // 0, 0.5), which takes u 0.25 to 1. Layer n, counted from 0, fills rows 2n and 2n + 1.
        for (int i = 0; i < 2; ++i)
            values.rows[size_t(2 * layer.unit + i)] =
                glm::row(matrix, i) * scale[i] + Vec4(0, 0, 0, offset[i]);
    }
}

void Surface::readBlend(const Material& material) {
    static const ShaderProperty from("_SrcBlend"), onto("_DstBlend"), depth("_ZWrite"), cull("_Cull");
    // 0 draws both sides, 1 hides the front, and anything else, or no value, hides the back.
    const int side = valueOr(material, cull, 2);
    culled = side == 0 ? 0 : side == 1 ? GL_FRONT : GL_BACK;
    source = blendFactor(valueOr(material, from, 1));
    destination = blendFactor(material.get<int>(onto));
    // One and zero mean that the material asks for no blend. In the transparent queue it is
    // blended by alpha all the same; before that it stays opaque and keeps writing depth. Either
    // way `_ZWrite` is not read.
    if (!blends()) return queue >= firstTransparent ? blendByAlpha() : void();
    writesDepth = material.get<int>(depth);
    // Where the blend does not ask for alpha, the program weighs the colour itself.
    if (destination == GL_ONE && source == GL_SRC_ALPHA) source = GL_ONE;
    // When the card does not multiply by alpha, the shader mixes from `neutral` to the colour by
    // alpha instead.
    features |= featureBit(Feature::Weighted, source != GL_SRC_ALPHA);
    // White when the source is multiplied by what is already there, as times 1 changes nothing;
    // black otherwise, as adding 0 changes nothing.
    values.neutral = Vec3(source == GL_DST_COLOR);
}

// Touches neither `castsShadows` nor the `Weighted` bit. Within the constructor shadow casting is
// worked out afterwards; a later call leaves it as it was.
void Surface::blendByAlpha() {
    source = GL_SRC_ALPHA;
    destination = GL_ONE_MINUS_SRC_ALPHA;
    writesDepth = false;
}

// The rows must be set along with the texture: they start as zeros, which would read the same spot
// of the picture for every pixel. These two pass u and v through unchanged. Since a feature bit is
// added, call this before the program is chosen.
void Surface::setPicture(GLuint texture) {
    textures[Layer1] = texture;
    features |= featureBit(Feature::Layer1);
    values.rows[0] = {1, 0, 0, 0};
    values.rows[1] = {0, 1, 0, 0};
}

}  // namespace halvard
