/*
 * Gathers tinted, textured triangles in memory and draws them in batches. Whatever is added passes
 * through use(), which draws the pending batch when the texture or the letter mode changes, so
 * shapes appear in the order they were added. begin() sets the blending and the view before
 * anything is added, and end() draws what is left.
 */
#include "engine/render/Canvas.h"

#include <cstddef>

namespace halvard {
namespace {

const char* vertexSource = R"(
uniform mat4 view;
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 color;
out vec2 textureAt;
out vec4 tint;
void main() {
    gl_Position = view * vec4(place, 1.0);
    textureAt = at;
    tint = color;
})";

const char* fragmentSource = R"(
uniform sampler2D picture;
uniform int letters;
in vec2 textureAt;
in vec4 tint;
out vec4 result;
void main() {
    vec4 texel = texture(picture, textureAt);
    result = tint * (letters == 1 ? vec4(1.0, 1.0, 1.0, texel.r) : texel);
})";

}  // namespace

Canvas::Canvas() : program_(vertexSource, fragmentSource) {
    const uint8_t white[] = {255, 255, 255, 255};
    // Multiplying by white leaves the tint as it is, so shapes without a texture use the same
    // shader.
    white_ = gl::makeTexture(GL_RGBA, 1, 1, GL_RGBA, white);
    array_ = gl::make<gl::Array>(glGenVertexArrays);
    vertices_ = gl::make<gl::Buffer>(glGenBuffers);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    gl::setInputs({{3, offsetof(Vertex, place)}, {2, offsetof(Vertex, at)}, {4, offsetof(Vertex, color)}},
                  sizeof(Vertex));
}

void Canvas::begin(const Mat4& view) {
    resume();
    glUniformMatrix4fv(viewAt_, 1, GL_FALSE, &view[0].x);
}

// Sets the state again after other drawing has changed it. The view needs no repeat, since
// uniforms stay with their program.
void Canvas::resume() {
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(program_);
}

void Canvas::end() {
    // Before the scissor test goes off, or the last batch would escape its clip.
    flush();
    glDisable(GL_SCISSOR_TEST);
}

void Canvas::add(const Quad& quad, GLuint texture) {
    use(texture ? texture : GLuint(white_), false);
    push(quad);
}

void Canvas::addLetter(const Quad& quad, GLuint texture) {
    use(texture, true);
    push(quad);
}

void Canvas::addFan(std::span<const Corner> corners, Color color, GLuint texture) {
    use(texture ? texture : GLuint(white_), false);
    // Five corners give the triangles 0-1-2, 0-2-3 and 0-3-4; fewer than three give none.
    for (size_t i = 2; i < corners.size(); ++i)
        for (const Corner& corner : {corners[0], corners[i - 1], corners[i]})
            pending_.push_back({corner.place, corner.at, color});
}

void Canvas::use(GLuint texture, bool letters) {
    if (texture == texture_ && letters == letters_) return;
    // The pending vertices belong to the old texture and mode, so they are drawn before either
    // changes.
    flush();
    texture_ = texture;
    if (letters != letters_) glUniform1i(lettersAt_, letters);
    letters_ = letters;
}

void Canvas::push(const Quad& quad) {
    const Vec2 at[4] = {quad.from, {quad.to.x, quad.from.y}, quad.to, {quad.from.x, quad.to.y}};
    // Two triangles share the diagonal from corner 0 to corner 2, so the corners must go around
    // the quad in order.
    for (int corner : {0, 1, 2, 0, 2, 3}) pending_.push_back({quad.corners[corner], at[corner], quad.color});
}

void Canvas::flush() {
    if (pending_.empty()) return;
    glBindTexture(GL_TEXTURE_2D, texture_);
    glBindVertexArray(array_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(pending_.size() * sizeof(Vertex)), pending_.data(),
                 GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, GLsizei(pending_.size()));
    pending_.clear();
}

void Canvas::clip(int x, int y, int width, int height) {
    // What was added earlier still belongs to the previous clip.
    flush();
    glEnable(GL_SCISSOR_TEST);
    // OpenGL rejects negative sizes and would keep the old rectangle; 0 hides everything instead.
    glScissor(x, y, std::max(width, 0), std::max(height, 0));
}

}  // namespace halvard
