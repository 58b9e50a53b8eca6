#pragma once

// Gathers the draws of one pass and hands them to the graphics card in a good order, with few changes of
// state.

#include <deque>
#include <span>
#include <vector>

#include "engine/render/Programs.h"
#include "engine/render/ShapeStore.h"
#include "engine/render/Surface.h"

namespace halvard {

class Painter {
public:
    struct Draw {
        const Renderer* renderer;
        const Surface* surface;
        const Shape* shape;  // none for what is built anew for each view
        uint32_t part;
        Features features;
        int queue, order;
        float distance;
    };

    explicit Painter(TextureStore& textures);

    void beginFrame();
    // Materials are read once between these calls.
    void forgetMaterials();

    // One draw for each of the renderer's materials. `lighting` tells what may shine on it; with DepthOnly
    // only what casts a shadow is added.
    void add(std::vector<Draw>& draws, const Renderer& renderer, Features lighting = 0, float distance = 0);
    static void sort(std::vector<Draw>& draws);

    void setView(const ViewValues& view, const Facing& facing);
    // Leaves the tests of depth and scissors to the caller.
    void paint(std::span<const Draw> draws);
    void paintSky(const Mat4& fromScreen);

private:
    const Surface& surfaceOf(const Renderer& renderer, const Material* material);
    void use(const Surface& surface, const SurfaceProgram& program);
    Mat4 place(const Draw& draw);

    TextureStore& textures_;
    Programs programs_;
    ShapeStore shapes_;
    std::deque<Surface> surfaces_;
    std::unordered_map<const Material*, const Surface*> ofMaterial_;
    gl::Buffer view_, bones_;
    gl::Array noVertices_;
    gl::Texture spark_;  // of particles without a picture
    std::vector<Mat4> matrices_;
    Facing facing_;
};

}  // namespace halvard
