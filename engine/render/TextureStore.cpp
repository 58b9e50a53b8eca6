/*
 * Keeps one record of graphics card objects for each texture id and fills in its parts at their
 * first use: a plain copy, a repeating copy with mipmaps, and for a camera's picture the frame
 * buffers to draw it. Whichever copy is made second can be taken from the first on the card when
 * the pixels in memory are gone. A camera's picture goes through target, then the drawing, then
 * finish. Records stay until dropUnused finds that nobody else holds their texture.
 */
#include "engine/render/TextureStore.h"

#include <algorithm>

#include "engine/world/Environment.h"

namespace halvard {

TextureStore::Entry& TextureStore::entry(const Ref<Texture>& texture) {
    Entry& entry = entries_[texture.id()];
    if (!entry.texture) {
        entry.asset = texture;
        // This also sets the stored reduction to 0, so the next forSurface sees a difference and
        // leaves the levels out again.
        if (entry.reduction) reduce(entry, 0);  // levels that are left out cannot be copied
        entry.texture = upload(*texture, entry.repeating);
    }
    return entry;
}

// Leaves it bound. Forgotten pixels come from the other texture that was made of them.
gl::Texture TextureStore::upload(Texture& texture, GLuint other) {
    const int width = texture.width(), height = texture.height();
    const auto& pixels = texture.image().pixels;
    auto made = gl::makeTexture(GL_RGBA, width, height, GL_RGBA, pixels.empty() ? nullptr : pixels.data());
    if (pixels.empty() && other) {
        const auto source = gl::make<gl::Framebuffer>(glGenFramebuffers);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, other, 0);
        // Copies from the read buffer into the texture that makeTexture left bound.
        glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, width, height);
    }
    if (forgetsPixels) texture.forgetPixels();
    return made;
}

GLuint TextureStore::get(const Ref<Texture>& texture) {
    return texture ? GLuint(entry(texture).texture) : 0;
}

GLuint TextureStore::forSurface(const Ref<Texture>& texture) {
    if (!texture) {
        const uint8_t white[] = {255, 255, 255, 255};
        if (!white_) white_ = gl::makeTexture(GL_RGBA, 1, 1, GL_RGBA, white);
        return white_;
    }
    // The repeating copy is made once and would not follow what the camera draws later.
    if (texture->isDrawnByCamera()) return get(texture);
    Entry& entry = entries_[texture.id()];
    if (!entry.repeating) {
        entry.asset = texture;
        entry.repeating = upload(*texture, entry.texture);
        glGenerateMipmap(GL_TEXTURE_2D);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, axis, GL_REPEAT);
    }
    if (const int wanted = quality().textureReduction; entry.reduction != wanted) reduce(entry, wanted);
    return entry.repeating;
}

// Leaves the finest levels out. Small pictures stay whole: in some each pixel is a colour of its own.
void TextureStore::reduce(Entry& entry, int reduction) {
    constexpr int smallest = 64;
    // Keeps the reduction asked for, not the level reached, or a small texture would look changed
    // at each use. With 256 by 128 pixels and a reduction of 2, 128 >> 2 is 32, below 64, so level
    // 1 is the base.
    int level = entry.reduction = reduction;
    while (level > 0 && std::min(entry.asset->width(), entry.asset->height()) >> level < smallest) --level;
    glBindTexture(GL_TEXTURE_2D, entry.repeating);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, level);
}

// May leave another frame buffer bound, so the caller binds the one it gets.
GLuint TextureStore::target(const Ref<RenderTexture>& texture) {
    Entry& entry = this->entry(texture);
    if (entry.target) return entry.target;
    const auto add = [&](GLenum part, GLenum format) {
        auto buffer = gl::make<gl::Renderbuffer>(glGenRenderbuffers);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, texture->width(),
                                         texture->height());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part, GL_RENDERBUFFER, buffer);
        return buffer;
    };
    entry.target = gl::make<gl::Framebuffer>(glGenFramebuffers);
    // Must be bound before add, which attaches to whatever is bound.
    glBindFramebuffer(GL_FRAMEBUFFER, entry.target);
    entry.depth = add(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
    if (samples > 1) {
        entry.color = add(GL_COLOR_ATTACHMENT0, GL_RGBA8);
        entry.finished = gl::make<gl::Framebuffer>(glGenFramebuffers);
        glBindFramebuffer(GL_FRAMEBUFFER, entry.finished);
    }
    // Goes to the buffer bound last: finished if there are several samples, else target itself.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, entry.texture, 0);
    return entry.target;
}

void TextureStore::finish(const Ref<RenderTexture>& texture) {
    const Entry& entry = this->entry(texture);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, entry.target);
    // With one sample the target already draws into the texture.
    if (!entry.finished) return;
    const int width = texture->width(), height = texture->height();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, entry.finished);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, entry.finished);
}

void TextureStore::dropUnused() {
    std::erase_if(entries_,
                  [](const auto& entry) { return !entry.second.asset || entry.second.asset.isOnlyOne(); });
}

}  // namespace halvard
