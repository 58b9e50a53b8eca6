#include "engine/render/UiRenderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

void place(Canvas::Quad& quad, const Mat4& toWorld, Vec2 min, Vec2 max) {
    const Vec2 corners[4] = {min, {max.x, min.y}, max, {min.x, max.y}};
    for (int i = 0; i < 4; ++i) quad.corners[i] = toWorld * Vec4(corners[i], 0, 1);
}

Color faded(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

}  // namespace

void UiRenderer::draw(const UiRoot& root, int screenWidth, int screenHeight) {
    auto list = shown(root);
    if (list.empty()) return;
    const UiCamera& camera = *root.camera();
    const Vec2 screen(screenWidth, screenHeight);
    const Vec2 corner = camera.viewport.min * screen, size = camera.viewport.size() * screen;
    glViewport(int(corner.x), int(corner.y), int(size.x), int(size.y));
    pixelsPerUnit_ = size.y / camera.viewSize().y;

    canvas_.begin(glm::scale(Mat4(1), Vec3(2.0f / camera.viewSize(), 0)) * camera.object()->toLocal());
    Rect clip;
    for (const Shown& entry : list) {
        if (entry.clip.min != clip.min || entry.clip.max != clip.max) {
            clip = entry.clip;
            Vec2 half = camera.viewSize() * 0.5f;
            Vec2 from = (glm::max(clip.min, -half) + half) * pixelsPerUnit_ + corner;
            Vec2 to = (glm::min(clip.max, half) + half) * pixelsPerUnit_ + corner;
            canvas_.clip(int(from.x), int(from.y), std::max(int(to.x - from.x), 0),
                         std::max(int(to.y - from.y), 0));
        }
        draw(entry);
    }
    canvas_.end();
}

void UiRenderer::draw(const Shown& shown) {
    const Color color = faded(shown.widget->color, shown.alpha);
    if (auto* label = dynamic_cast<const Label*>(shown.widget))
        drawText(*label, shown.alpha);
    else if (auto* sprite = dynamic_cast<const Sprite*>(shown.widget))
        sprite->entry() ? drawSprite(*sprite, color) : drawStandIn(*sprite, shown.alpha);
    else if (auto* picture = dynamic_cast<const Picture*>(shown.widget); picture && picture->texture)
        drawPicture(*picture, color);
}

void UiRenderer::drawSprite(const Sprite& sprite, Color color) {
    const Atlas::Entry& entry = *sprite.entry();
    const Vec2 sheet(entry.texture->width(), entry.texture->height());
    const Rect rect = sprite.rect();
    Canvas::Quad quad;
    quad.color = color;
    quad.from = Vec2(entry.x, entry.y + entry.height) / sheet;
    quad.to = Vec2(entry.x + entry.width, entry.y) / sheet;
    quad.to.x = std::lerp(quad.from.x, quad.to.x, sprite.fill());
    place(quad, sprite.object()->toWorld(), rect.min,
          {std::lerp(rect.min.x, rect.max.x, sprite.fill()), rect.max.y});
    canvas_.add(quad, textures_.get(entry.texture));
}

void UiRenderer::drawPicture(const Picture& picture, Color color) {
    const Rect rect = picture.rect();
    Canvas::Quad quad;
    quad.color = color;
    quad.from = {picture.uvRect.min.x, 1 - picture.uvRect.min.y};
    quad.to = {picture.uvRect.max.x, 1 - picture.uvRect.max.y};
    // What a camera has drawn lies with its rows from the bottom.
    if (picture.texture->image().pixels.empty()) quad.from.y = 1 - quad.from.y, quad.to.y = 1 - quad.to.y;
    place(quad, picture.object()->toWorld(), rect.min, rect.max);
    canvas_.add(quad, textures_.get(picture.texture));
}

void UiRenderer::drawStandIn(const Sprite& sprite, float alpha) {
    if (!standIns) return;
    const Mat4& toWorld = sprite.object()->toWorld();
    const Rect rect = sprite.rect();
    const Vec2 size = rect.size();
    const bool large = size.x * size.y > 200 * 200, whole = size.y >= 720;
    const bool touched = bool(sprite.object()->get<TouchArea>());
    auto box = [&](float inset, Color color) {
        Canvas::Quad quad;
        quad.color = faded(color, color.a * alpha);
        const float right = std::lerp(rect.min.x, rect.max.x, sprite.fill());
        place(quad, toWorld, rect.min + inset, {right - inset, rect.max.y - inset});
        canvas_.add(quad);
    };
    if (!whole) box(0, large ? Color{0.35f, 0.4f, 0.5f, 1} : Color{0.45f, 0.5f, 0.6f, 1});
    box(1, whole     ? Color{0.03f, 0.04f, 0.07f, 0.8f}
           : large   ? Color{0.11f, 0.13f, 0.19f, 1}
           : touched ? Color{0.2f, 0.32f, 0.5f, 1}
                     : Color{0.16f, 0.19f, 0.26f, 1});
    if (large) return;
    for (const auto& label : sprite.object()->allInChildren<Label>())
        if (!label->text().empty()) return;
    const std::string& name = sprite.spriteName.empty() ? sprite.object()->name() : sprite.spriteName;
    drawLetters(toWorld, name, {rect.min.x + 3, rect.center().y + 7}, size.x - 6, 14,
                {0.6f, 0.63f, 0.7f, alpha});
}

void UiRenderer::drawText(const Label& label, float alpha) {
    const Mat4& toWorld = label.object()->toWorld();
    const float size = float(label.drawnFontSize());
    for (const TextRun& run : label.runs()) {
        const Color color = faded(run.color ? *run.color : label.color, alpha);
        if (label.effect != TextEffect::None)
            drawLetters(toWorld, run.text, run.place + Vec2(1, -1), run.width, size,
                        faded(label.effectColor, label.effectColor.a * alpha));
        drawLetters(toWorld, run.text, run.place, run.width, size, color);
        if (!run.underlined) continue;
        Canvas::Quad line;
        line.color = color;
        place(line, toWorld, run.place - Vec2(0, size), run.place + Vec2(run.width, 1 - size));
        canvas_.add(line);
    }
}

void UiRenderer::drawLetters(const Mat4& toWorld, std::string_view text, Vec2 place, float width, float size,
                             Color color) {
    const int pixelSize = std::max(int(std::lround(size * pixelsPerUnit_)), 1);
    const float unit = size / float(pixelSize);
    float length = 0;
    auto eachLetter = [&](auto visit) {
        for (size_t at = 0; at < text.size();) {
            const Character letter = characterAt(text, at);
            at += size_t(letter.bytes);
            visit(font_.glyph(letter.code, pixelSize));
        }
    };
    eachLetter([&](const Font::Glyph& glyph) { length += glyph.advance * unit; });
    // Layouts know no font: the letters take the room that was measured for them.
    const float squeeze = length > width ? width / length : 1;
    Vec2 pen = place - Vec2(0, size * 0.86f);
    eachLetter([&](const Font::Glyph& glyph) {
        const Vec2 scale(unit * squeeze, unit);
        const Vec2 min = pen + glyph.place * scale;
        Canvas::Quad quad;
        quad.color = color;
        quad.from = {glyph.from.x, glyph.to.y};
        quad.to = {glyph.to.x, glyph.from.y};
        halvard::place(quad, toWorld, min, min + glyph.size * scale);
        canvas_.addLetter(quad, font_.texture());
        pen.x += glyph.advance * scale.x;
    });
}

}  // namespace halvard
