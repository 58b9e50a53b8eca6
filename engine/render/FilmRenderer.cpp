/*
 * Draws the films that play, each as one rectangle over its camera's viewport, and turns
 * brightness and two colour planes into red, green and blue in the fragment shader. A player that
 * has a picture gets it uploaded, unless it is the one already on the card, and drawn from three
 * textures which the films share. Program and textures come with the first picture and go once
 * nothing plays. Blending, depth test and culling stay off afterwards, so whatever draws next has
 * to set its own state.
 */
#include "engine/render/FilmRenderer.h"

#include <glm/common.hpp>

#include "engine/objects/Engine.h"
#include "engine/video/Film.h"
#include "engine/world/Camera.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {
namespace {

// No vertex buffer is needed: the numbers 0 to 3 give the corners (-1,-1), (1,-1), (-1,1) and
// (1,1) of a strip. The sign of y is turned for the texture, so that the first row uploaded
// appears at the top.
constexpr const char* filmVertexSource = R"(
uniform vec2 shown;  // how much of the picture fits the view, from its middle
out vec2 at;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    gl_Position = vec4(corner, 0.0, 1.0);
    at = vec2(corner.x, -corner.y) * 0.5 * shown + 0.5;
})";

// `range` is black and the width of the brightness and of the colours, `mixing` what red and blue add.
constexpr const char* filmFragmentSource = R"(
in vec2 at;
uniform sampler2D brightness, blue, red;
uniform vec3 range;
uniform vec4 mixing;
out vec4 result;
void main() {
    result = vec4(0.0, 0.0, 0.0, 1.0);
    if (any(greaterThan(abs(at - 0.5), vec2(0.5)))) return;
    float light = (texture(brightness, at).r - range.x) * range.y;
    float b = (texture(blue, at).r - 0.502) * range.z, r = (texture(red, at).r - 0.502) * range.z;
    result.rgb = vec3(light + mixing.x * r, light - mixing.y * b - mixing.z * r, light + mixing.w * b);
})";

// A view of 1600 x 900 and a picture of 800 x 600 give (2, 1.5). Inside divides by 1.5: (1.33, 1)
// reaches past the picture at the sides, where the shader paints black. Otherwise it divides by 2:
// (1, 0.75) cuts off top and bottom.
Vec2 shownPart(const VideoPlayer& player, Vec2 view) {
    const FilmPicture* picture = player.picture().get();
    if (!picture || player.fit == VideoPlayer::Fit::Stretch) return Vec2(1);
    const Vec2 shown = view / Vec2(picture->width, picture->height);
    const bool isInside = player.fit == VideoPlayer::Fit::Inside;
    return shown / (isInside ? std::min(shown.x, shown.y) : std::max(shown.x, shown.y));
}

}  // namespace

void FilmRenderer::draw() {
    bool isPlaying = false;
    for (const VideoPlayer* player : VideoPlayer::allRunning())
        if (player->isPlaying()) draw(*player), isPlaying = true;
    // Assignment swaps the names of the GL objects with those of the empty temporary, whose end
    // then deletes them.
    if (!isPlaying && uploaded_) *this = {};
}

void FilmRenderer::draw(const VideoPlayer& player) {
    const Rect viewport = player.camera ? player.camera->viewport : Rect(Vec2(0), Vec2(1));
    const Vec2 screen(engine().screenWidth, engine().screenHeight);
    const Vec2 corner = viewport.min * screen, size = viewport.size() * screen;
    glViewport(int(corner.x), int(corner.y), int(size.x), int(size.y));
    // glClear heeds the scissor box but not the viewport; without the box it would wipe the views
    // of other cameras, too.
    if (!player.picture()) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(int(corner.x), int(corner.y), int(size.x), int(size.y));
        glClear(GL_COLOR_BUFFER_BIT);
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    if (!program_) makeProgram();
    upload(player.picture());
    glUseProgram(program_);
    const Vec2 shown = shownPart(player, size);
    glUniform2f(shown_, shown.x, shown.y);
    // In the narrow range brightness runs from 16 to 235: (235 - 16) / 219 is full light, and 16
    // gives 0.
    if (uploaded_->usesFullRange)
        glUniform3f(range_, 0, 1, 1);
    else
        glUniform3f(range_, 16 / 255.f, 255 / 219.f, 255 / 224.f);
    if (uploaded_->isHighDefinition)
        glUniform4f(mixing_, 1.5748f, 0.1873f, 0.4681f, 1.8556f);
    else
        glUniform4f(mixing_, 1.402f, 0.3441f, 0.7141f, 1.772f);
    // The units follow the order in which makeProgram() numbered the samplers: brightness, blue,
    // red.
    for (size_t unit = 0; unit < planes_.size(); ++unit) {
        glActiveTexture(GL_TEXTURE0 + GLenum(unit));
        glBindTexture(GL_TEXTURE_2D, planes_[unit]);
    }
    glActiveTexture(GL_TEXTURE0);
    for (GLenum ability : {GL_BLEND, GL_DEPTH_TEST, GL_CULL_FACE}) glDisable(ability);
    glBindVertexArray(array_);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

void FilmRenderer::makeProgram() {
    program_ = gl::Program(filmVertexSource, filmFragmentSource);
    array_ = gl::make<gl::Array>(glGenVertexArrays);
    shown_ = program_.uniform("shown");
    range_ = program_.uniform("range");
    mixing_ = program_.uniform("mixing");
    // glUniform1i writes to the program in use. The sampler units then stay with it, so once is
    // enough.
    glUseProgram(program_);
    GLint unit = 0;
    for (const char* plane : {"brightness", "blue", "red"}) glUniform1i(program_.uniform(plane), unit++);
}

// Pictures are compared by address. Holding on to the uploaded one keeps its address from being
// given to a new picture.
void FilmRenderer::upload(std::shared_ptr<const FilmPicture> picture) {
    if (picture == uploaded_) return;
    const bool isSameSize =
        uploaded_ && uploaded_->width == picture->width && uploaded_->height == picture->height;
    const std::vector<uint8_t>* planes[] = {&picture->brightness, &picture->blue, &picture->red};
    glActiveTexture(GL_TEXTURE0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (size_t i = 0; i < planes_.size(); ++i) {
        // The colour planes have half the size, rounded up: a width of 1279 makes 640.
        const int width = i ? (picture->width + 1) / 2 : picture->width;
        const int height = i ? (picture->height + 1) / 2 : picture->height;
        if (isSameSize) {
            glBindTexture(GL_TEXTURE_2D, planes_[i]);
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RED, GL_UNSIGNED_BYTE,
                            planes[i]->data());
        } else {
            planes_[i] = gl::makeTexture(GL_R8, width, height, GL_RED, planes[i]->data());
        }
    }
    uploaded_ = std::move(picture);
}

}  // namespace halvard
