#pragma once

// The textures on the graphics card, uploaded at their first use.

#include <unordered_map>

#include "engine/content/Texture.h"
#include "engine/render/Gl.h"

namespace halvard {

class TextureStore {
public:
    bool forgetsPixels = false;  // of what it has uploaded; only if no other store will need them

    // Of each pixel that a camera draws, for smooth edges. They would cost too much without a graphics card.
    int samples = gl::drawsInSoftware() ? 1 : 4;

    GLuint get(const Ref<Texture>& texture);  // 0, drawn as white, for none
    // Repeating and with mipmaps, as the world's surfaces need it. White for none.
    GLuint forSurface(const Ref<Texture>& texture);
    // The frame buffer in which a camera draws a picture, with several samples for each of its pixels.
    GLuint target(const Ref<RenderTexture>& texture);
    // The picture is drawn. Leaves it bound to be read.
    void finish(const Ref<RenderTexture>& texture);
    void dropUnused();  // those that nobody else refers to

private:
    struct Entry {
        Ref<Texture> asset;
        gl::Texture texture, repeating;
        int reduction = 0;  // of the repeating one
        gl::Framebuffer target, finished;
        gl::Renderbuffer color, depth;
    };
    Entry& entry(const Ref<Texture>& texture);
    gl::Texture upload(Texture& texture, GLuint other);
    static void reduce(Entry& entry, int reduction);

    std::unordered_map<int32_t, Entry> entries_;
    gl::Texture white_;
};

}  // namespace halvard
