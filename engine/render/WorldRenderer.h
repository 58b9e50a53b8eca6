#pragma once

// Draws what the world's cameras see.

#include <vector>

#include "engine/render/ShapeStore.h"
#include "engine/render/TextureStore.h"
#include "engine/world/Camera.h"

namespace halvard {

class Material;
class Renderer;

class WorldRenderer {
public:
    explicit WorldRenderer(TextureStore& textures);

    void draw();

private:
    struct Item {
        const Renderer* renderer;
        Ref<Material> material;
        int queue;
        float distance;
    };

    void draw(Camera& camera);
    void draw(const Item& item, const Camera& camera);
    std::vector<Item> seen(const Camera& camera) const;
    void light(const Camera& camera);

    TextureStore& textures_;
    gl::Program program_;
    gl::Texture white_;
    gl::Texture spark_;  // of particles without a picture
    ShapeStore shapes_;
};

}  // namespace halvard
