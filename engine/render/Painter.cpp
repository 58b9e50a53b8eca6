/*
 * Turns renderers into lists of draws, orders them and sends them to the card with few changes of
 * state. For a view, add() collects one draw per material, sort() orders them, setView() uploads
 * the camera's values and paint() draws. Draws point to their renderers, surfaces and shapes
 * instead of copying them, so these have to live until paint() is done, and forgetMaterials() must
 * not come in between. Shapes of sprites, particles and the like are built only while painting,
 * for the facing given to setView().
 */
#include "engine/render/Painter.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

#include "engine/objects/SceneObject.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// White all over, with an alpha that falls from the middle to 0 at the rim. Dividing by 15.5 puts
// texel 0 at -1 and texel 31 at 1; the corners lie farther out than 1 and are held at 0.
gl::Texture makeSpark() {
    constexpr int side = 32;
    std::vector<uint8_t> glow(side * side * 4, 255);
    for (int i = 0; i < side * side; ++i) {
        const float distance = glm::length(Vec2(i % side, i / side) / (side / 2.0f - 0.5f) - 1.0f);
        glow[size_t(i) * 4 + 3] = uint8_t(255 * std::max(1 - distance, 0.0f));
    }
    return gl::makeTexture(GL_RGBA, side, side, GL_RGBA, glow.data());
}

// Into fresh memory, so that draws which still read the old one are not waited for.
void fillBlock(UniformBlock block, GLuint buffer, size_t room, const void* data, size_t size) {
    glBindBufferBase(GL_UNIFORM_BUFFER, block, buffer);
    // The whole room is reserved even if less is filled, because a buffer must not be smaller than
    // the block that a program declares.
    glBufferData(GL_UNIFORM_BUFFER, GLsizeiptr(room), nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, GLsizeiptr(size), data);
}

// Those that a surface needs in the pass.
Features featuresOf(const Surface& surface, Features lighting, bool receivesShadows) {
    using enum Feature;
    // For depths alone, just what cuts holes matters: dissolving, and the alpha test together with
    // the picture it reads. The rest is dropped, so that many surfaces share a program.
    if (lighting & featureBit(DepthOnly)) {
        const bool holes = surface.has(AlphaTest) && surface.has(Layer1);
        return lighting | featureBit(Dissolve, surface.has(Dissolve)) | featureBit(AlphaTest, holes) |
               featureBit(Layer1, holes);
    }
    if (!surface.has(Lit)) return surface.features;
    return surface.features |
           (lighting & ~featureBit(Shadowed, !receivesShadows || !surface.receivesShadows));
}

}  // namespace

Painter::Painter(TextureStore& textures)
    : textures_(textures),
      view_(gl::make<gl::Buffer>(glGenBuffers)),
      bones_(gl::make<gl::Buffer>(glGenBuffers)),
      noVertices_(gl::make<gl::Array>(glGenVertexArrays)),
      spark_(makeSpark()) {}

void Painter::beginFrame() {
    shapes_.dropUnused();
    // Variants asked for are made here, before the frame's draws need them.
    for (Features variant : ShaderVariants::takeWanted()) programs_.get(variant);
}

void Painter::forgetMaterials() {
    ofMaterial_.clear();
    surfaces_.clear();
}

// Meshes share one surface per material, a missing material included. Others get a copy of their
// own at each call, which stays until forgetMaterials(). Since ofMaterial_ points into surfaces_,
// its elements must not move when it grows.
const Surface& Painter::surfaceOf(const Renderer& renderer, const Material* material) {
    const Surface*& known = ofMaterial_[material];
    if (!known) known = &surfaces_.emplace_back(material, textures_);
    if (renderer.isMesh()) return *known;

    Surface& flat = surfaces_.emplace_back(*known);
    // Flat things are unlit and visible from both sides, and blend by alpha if their material does
    // not blend already.
    flat.features &= ~featureBit(Feature::Lit);
    flat.culled = 0;
    if (!material) flat.queue = Surface::firstTransparent;
    if (!flat.blends()) flat.blendByAlpha();
    if (renderer.kind() == Renderer::Kind::Sprite)
        flat.setPicture(textures_.forSurface(static_cast<const SpriteRenderer&>(renderer).picture));
    if (renderer.kind() == Renderer::Kind::Particles && !flat.has(Feature::Layer1)) flat.setPicture(spark_);
    return flat;
}

void Painter::add(std::vector<Draw>& draws, const Renderer& renderer, Features lighting, float distance) {
    const Shape* shape = nullptr;
    bool skinned = false;
    if (renderer.isMesh()) {
        const Ref<Mesh>& mesh = static_cast<const MeshRenderer&>(renderer).mesh;
        if (!mesh) return;
        shape = &shapes_.get(mesh);
        skinned = renderer.kind() == Renderer::Kind::SkinnedMesh && !mesh->data().bindPoses.empty();
    }
    const Renderer::Materials& materials = renderer.sharedMaterials();
    // Material i paints part i, so three materials make three draws. Without any, a single draw
    // paints the whole shape with the surface for a null material.
    for (uint32_t i = 0; i < std::max<size_t>(materials.size(), 1); ++i) {
        const Surface& surface = surfaceOf(renderer, i < materials.size() ? materials[i].get() : nullptr);
        if (lighting & featureBit(Feature::DepthOnly) && !surface.castsShadows) continue;
        const Features features =
            featuresOf(surface, lighting, renderer.receivesShadows) | featureBit(Feature::Skinned, skinned);
        draws.push_back({&renderer, &surface, shape, materials.empty() ? Shape::whole : i, features,
                         surface.queue, renderer.sortingOrder, distance});
    }
}

// What lies behind a transparent thing has to be there before it; what lies behind an opaque one is spared.
void Painter::sort(std::vector<Draw>& draws) {
    std::sort(draws.begin(), draws.end(), [](const Draw& a, const Draw& b) {
        if (a.queue != b.queue) return a.queue < b.queue;
        // Transparent draws go from far to near, parts of the same distance in their own order.
        // Opaque ones are grouped by program, then by surface, and only then go from near to far,
        // which lets the depth test reject what is hidden.
        if (a.order != b.order) return a.order < b.order;
        if (a.queue >= Surface::firstTransparent)
            return std::tie(b.distance, a.part) < std::tie(a.distance, b.part);
        if (a.features != b.features) return a.features > b.features;
        if (a.surface != b.surface) return a.surface < b.surface;
        return a.distance < b.distance;
    });
}

void Painter::setView(const ViewValues& view, const Facing& facing) {
    fillBlock(ViewBlock, view_, sizeof view, &view, sizeof view);
    facing_ = facing;
}

void Painter::use(const Surface& surface, const SurfaceProgram& program) {
    // The values are sent as one array of Vec4, so the struct has to consist of whole Vec4s,
    // beginning with the colour.
    glUniform4fv(program.values, sizeof surface.values / sizeof(Vec4), &surface.values.color.x);
    for (size_t unit = surface.textures.size(); unit-- > 0;) {  // which leaves unit 0 active
        // An empty slot leaves its unit as it is; unit 0 is bound even to nothing, so that no
        // earlier picture shows.
        if (!surface.textures[unit] && unit > 0) continue;
        glActiveTexture(GLenum(GL_TEXTURE0 + unit));
        glBindTexture(GL_TEXTURE_2D, surface.textures[unit]);
    }
    gl::enable(GL_CULL_FACE, surface.culled);
    if (surface.culled) glCullFace(surface.culled);
    gl::enable(GL_BLEND, surface.blends());
    // Alpha gathers coverage, whatever the colours do: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
    glBlendFuncSeparate(surface.source, surface.destination, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(surface.writesDepth);
}

// For a skinned mesh this also replaces the contents of the bones' block, so its draw has to
// follow before the next call. There may be no more than mostBones matrices, or they would not
// fit.
Mat4 Painter::place(const Draw& draw) {
    if (!draw.shape) return Mat4(1);
    if (draw.renderer->kind() == Renderer::Kind::Mesh) return draw.renderer->object()->toWorld();
    const auto& skin = static_cast<const SkinnedMeshRenderer&>(*draw.renderer);
    skin.boneMatrices(matrices_);
    fillBlock(BonesBlock, bones_, BoneWeights::mostBones * sizeof(Mat4), matrices_.data(),
              matrices_.size() * sizeof(Mat4));
    return skin.toWorld();
}

void Painter::paint(std::span<const Draw> draws) {
    const Draw* last = nullptr;
    const SurfaceProgram* program = nullptr;
    GLenum front = 0;
    for (const Draw& draw : draws) {
        const bool otherProgram = !last || last->features != draw.features;
        if (otherProgram) glUseProgram((program = &programs_.get(draw.features))->program);
        // Uniforms belong to a program, so a new program needs the surface's values again even if
        // the surface is the same.
        if (otherProgram || last->surface != draw.surface) use(*draw.surface, *program);

        const Mat4 toWorld = place(draw);
        glUniformMatrix4fv(program->toWorld, 1, GL_FALSE, &toWorld[0].x);
        // A mirroring matrix, such as a scale of (-1, 1, 1) with determinant -1, reverses the
        // winding; without this the wrong sides would be culled.
        const GLenum winding = glm::determinant(glm::mat3(toWorld)) < 0 ? GL_CCW : GL_CW;
        if (winding != front) glFrontFace(front = winding);

        const Shape& shape = draw.shape ? *draw.shape : shapes_.build(*draw.renderer, facing_);
        // A built shape leaves a null in its draw, so the array is bound again for it and for the
        // draw after it.
        if (!last || last->shape != &shape) glBindVertexArray(shape.array);
        shape.draw(draw.part);
        last = &draw;
    }
    // Clearing the depth buffer obeys this mask: left off by a transparent surface, it would make
    // the next clear do nothing.
    glDepthMask(GL_TRUE);
}

// The matrix slot carries the way back from the screen. The array holds no inputs, so the program
// has only the vertex numbers 0 to 2 to place its triangle.
void Painter::paintSky(const Mat4& fromScreen) {
    const SurfaceProgram& sky = programs_.sky();
    glUseProgram(sky.program);
    glUniformMatrix4fv(sky.toWorld, 1, GL_FALSE, &fromScreen[0].x);
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glBindVertexArray(noVertices_);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace halvard
