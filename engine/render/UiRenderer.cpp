/*
 * Draws what a UI root shows, in the order of its list, as shapes added to a canvas. The public
 * draw sets the viewport and matrices from the root's camera, and the private one sends each entry
 * to the method for its kind. Text goes from lines to runs to glyphs, which share a Letters value
 * for their size and squeeze. Effects go through the painter instead, with the canvas paused
 * around them. The matrices and the scale hold only for the draw under way.
 */
#include "engine/render/UiRenderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Painter.h"
#include "engine/ui/Label.h"
#include "engine/ui/Polygon.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

void place(Canvas::Quad& quad, const Mat4& toWorld, Vec2 min, Vec2 max) {
    const Vec2 corners[4] = {min, {max.x, min.y}, max, {min.x, max.y}};
    for (int i = 0; i < 4; ++i) quad.corners[i] = toWorld * Vec4(corners[i], 0, 1);
}

// Replaces the alpha instead of multiplying it, so a caller that wants the colour's own alpha to
// count multiplies it in first.
Color faded(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

}  // namespace

UiRenderer::UiRenderer(const std::string& font, TextureStore& textures, Painter& painter)
    : font_(font), textures_(textures), painter_(painter) {
    // The callback holds this renderer's address, so the renderer has to stay where it was made.
    font_.onFull = [this] { canvas_.pause(); };
}

void UiRenderer::draw(const UiRoot& root, int screenWidth, int screenHeight) {
    auto list = shown(root, true);
    if (list.empty()) return;
    const UiCamera& camera = *root.camera();
    const Vec2 screen(screenWidth, screenHeight);
    // Both edges are rounded and the size is their difference, so neighbouring viewports meet.
    // Thirds of 1000 pixels become 333, 334 and 333; sizes rounded alone would leave a gap.
    const Vec2 corner = glm::round(camera.viewport.min * screen),
               size = glm::round(camera.viewport.max * screen) - corner;
    glViewport(int(corner.x), int(corner.y), int(size.x), int(size.y));
    pixelsPerUnit_ = size.y / camera.viewSize().y;

    // Half the view size becomes 1, and depth is flattened to 0. toPixels_ then counts from the
    // viewport's corner: in a view 10 units high on 720 pixels, a height of 2.5 becomes 0.5 and
    // then pixel 540.
    toScreen_ = glm::scale(Mat4(1), Vec3(2.0f / camera.viewSize(), 0)) * camera.object()->toLocal();
    toPixels_ = glm::scale(glm::translate(Mat4(1), Vec3(size / 2.0f, 0)), Vec3(size / 2.0f, 1)) * toScreen_;
    painter_.forgetMaterials();
    canvas_.begin(toScreen_);
    const Rect* clip = nullptr;
    for (const Shown& entry : list) {
        // The pointer leads into the list, which the loop leaves unchanged. Neighbours with equal
        // clips share one setting.
        if (!clip || entry.clip.min != clip->min || entry.clip.max != clip->max) {
            clip = &entry.clip;
            Vec2 half = camera.viewSize() * 0.5f;
            // Clips count from the middle of the view. They are limited to the view first, so that
            // a very large one still fits into an int.
            Vec2 from = glm::round((glm::clamp(clip->min, -half, half) + half) * pixelsPerUnit_) + corner;
            Vec2 to = glm::round((glm::clamp(clip->max, -half, half) + half) * pixelsPerUnit_) + corner;
            canvas_.clip(int(from.x), int(from.y), int(to.x - from.x), int(to.y - from.y));
        }
        draw(entry);
    }
    canvas_.end();
}

void UiRenderer::draw(const Shown& shown) {
    if (shown.effect) return drawEffect(*shown.effect, shown.alpha);
    const Color color = faded(shown.widget->color, shown.alpha);
    if (auto* label = dynamic_cast<const Label*>(shown.widget))
        drawText(*label, shown.alpha);
    else if (auto* sprite = dynamic_cast<const Sprite*>(shown.widget))
        sprite->entry() ? drawSprite(*sprite, color) : drawStandIn(*sprite, shown.alpha);
    else if (auto* picture = dynamic_cast<const Picture*>(shown.widget); picture && picture->texture)
        drawPicture(*picture, color);
    else if (auto* polygon = dynamic_cast<const Polygon*>(shown.widget))
        drawPolygon(*polygon, shown.alpha);
}

void UiRenderer::drawSprite(const Sprite& sprite, Color color) {
    const Atlas::Entry& entry = *sprite.entry();
    if (!entry.texture) return;
    const Vec2 sheet(entry.texture->width(), entry.texture->height());
    // The round fillings take the picture as a whole, without regard to its borders.
    if (sprite.filling != Filling::Rightwards)
        return drawRadial(sprite, Vec2(entry.x, entry.y + entry.height) / sheet,
                          Vec2(entry.x + entry.width, entry.y) / sheet, color, textures_.get(entry.texture));
    const Rect rect = sprite.rect();
    const Vec2 low(entry.left, entry.bottom), high(entry.right, entry.top);
    // Borders that do not fit together are shrunk: 20 and 20 on a width of 30 become 15 each, and
    // the middle vanishes. The lower limit of 1 keeps a sprite without borders from dividing by
    // zero.
    const Vec2 shrink = glm::min(rect.size() / glm::max(low + high, 1.0f), 1.0f);
    const Vec2 lines[] = {rect.min, rect.min + low * shrink, rect.max - high * shrink, rect.max};
    // Rows of the sheet run downwards and those of the sprite upwards, so the lower left corner
    // has the larger y, and going up subtracts.
    const Vec2 first(entry.x, entry.y + entry.height), last(entry.x + entry.width, entry.y), up(1, -1);
    const Vec2 inSheet[] = {first, first + low * up, last - high * up, last};
    const float filled = std::lerp(rect.min.x, rect.max.x, sprite.fill());
    // Corners, sides and middle; a sprite without borders has only the middle.
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Vec2 from(lines[x].x, lines[y].y), to(std::min(lines[x + 1].x, filled), lines[y + 1].y);
            // Skips borders without width and columns beyond the filling, so the division below
            // has a divisor above zero.
            if (to.x <= from.x || to.y <= from.y) continue;
            // The picture is cut with the column, not squeezed into it. On a width of 100 with
            // borders of 10, half filled, the middle runs from 10 to 50 instead of 90, so its part
            // is 0.5.
            const float part = (to.x - from.x) / (lines[x + 1].x - from.x);
            Canvas::Quad quad;
            quad.color = color;
            quad.from = Vec2(inSheet[x].x, inSheet[y].y) / sheet;
            quad.to = Vec2(std::lerp(inSheet[x].x, inSheet[x + 1].x, part), inSheet[y + 1].y) / sheet;
            place(quad, sprite.object()->toWorld(), from, to);
            canvas_.add(quad, textures_.get(entry.texture));
        }
}

// Builds a fan round the middle of the sprite. Each point is given as a part of the rectangle from
// 0 to 1, which finds both its place and its spot in the picture.
void UiRenderer::drawRadial(const Sprite& sprite, Vec2 from, Vec2 to, Color color, GLuint texture) {
    const Rect rect = sprite.rect();
    std::vector<Canvas::Corner> fan;
    auto add = [&](Vec2 part) {
        fan.push_back({sprite.object()->pointToWorld({glm::mix(rect.min, rect.max, part), 0}),
                       glm::mix(from, to, part)});
    };
    auto addOnEdge = [&](float turns) {
        const float angle =
            turns * glm::two_pi<float>() * (sprite.filling == Filling::Clockwise ? 1.f : -1.f);
        // Zero turns point straight up, as the sine goes to x and the cosine to y.
        const Vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the longer side moves the point from the circle to the edge of the square:
        // an eighth of a turn gives (1, 1), the corner itself.
        add(0.5f + 0.5f * way / std::max(std::abs(way.x), std::abs(way.y)));
    };
    add(Vec2(0.5f));
    // A filling of 0.3 adds points at 0, 0.125 and 0.25, and the line below adds the last at 0.3.
    for (float turns = 0; turns < sprite.fill(); turns += 0.125f) addOnEdge(turns);  // meets each corner
    addOnEdge(sprite.fill());
    canvas_.addFan(fan, color, texture);
}

void UiRenderer::drawPolygon(const Polygon& polygon, float alpha) {
    const std::vector<Vec2>& corners = polygon.corners;
    auto at = [&](Vec2 point) { return Canvas::Corner{polygon.object()->pointToWorld({point, 0})}; };
    // Each triangle starts at the object's origin, so the whole outline has to be visible from
    // there in straight lines. The remainder joins the last corner to the first.
    for (size_t i = 0; i < corners.size(); ++i)
        canvas_.addFan(std::array{at(Vec2(0)), at(corners[i]), at(corners[(i + 1) % corners.size()])},
                       faded(polygon.color, alpha));
    // The edge has an alpha of its own, beside that of the filling.
    const Color edge = faded(polygon.edgeColor, polygon.edgeColor.a * alpha / polygon.alpha());
    for (size_t i = 0; i < corners.size() && polygon.edgeWidth > 0; ++i) {
        const Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        // A side without length has no direction to normalise.
        if (a == b) continue;
        // Half the width at right angles to the side, so the edge lies evenly on both sides of it.
        // From (0, 0) to (4, 0) with a width of 2 this is (0, 1).
        const Vec2 side = glm::normalize(Vec2(a.y - b.y, b.x - a.x)) * polygon.edgeWidth * 0.5f;
        canvas_.addFan(std::array{at(a - side), at(a + side), at(b + side), at(b - side)}, edge);
    }
}

void UiRenderer::drawEffect(const Renderer& effect, float alpha) {
    std::vector<Painter::Draw> draws;
    painter_.add(draws, effect);
    // Keeps the order of the list: the effect must come over what was added before it and under
    // what follows.
    canvas_.pause();
    painter_.setView({.toScreen = toScreen_}, {.eye = {0, 0, -1000}});
    for (Painter::Draw& draw : draws) {
        // The surface is copied, so that fading does not change the one the effect refers to. The
        // copy lives for one turn of the loop, which is why each draw is painted at once and
        // alone.
        Surface faint = *draw.surface;
        faint.values.color.a *= alpha;
        draw.surface = &faint;
        painter_.paint({&draw, 1});
    }
    canvas_.resume();
}

void UiRenderer::drawPicture(const Picture& picture, Color color) {
    const Rect rect = picture.rect();
    Canvas::Quad quad;
    quad.color = color;
    // The rectangle counts from the bottom and the rows of an image from the top, so 0 to 0.25
    // becomes 1 to 0.75.
    quad.from = {picture.uvRect.min.x, 1 - picture.uvRect.min.y};
    quad.to = {picture.uvRect.max.x, 1 - picture.uvRect.max.y};
    // What a camera has drawn lies with its rows from the bottom.
    if (picture.texture->isDrawnByCamera()) quad.from.y = 1 - quad.from.y, quad.to.y = 1 - quad.to.y;
    place(quad, picture.object()->toWorld(), rect.min, rect.max);
    canvas_.add(quad, textures_.get(picture.texture));
}

// A box in the sprite's colour, or a dark one with its name.
void UiRenderer::drawStandIn(const Sprite& sprite, float alpha) {
    if (!standIns || !sprite.standIn) return;
    const SceneObject& object = *sprite.object();
    // Alpha does not count here; a white sprite gets the dark box however faint it is.
    const bool isTinted = sprite.color.r < 1 || sprite.color.g < 1 || sprite.color.b < 1;
    Canvas::Quad box;
    box.color = faded(isTinted ? sprite.color : rgb(41, 48, 66), alpha);
    if (sprite.filling != Filling::Rightwards) return drawRadial(sprite, {}, {}, box.color, 0);
    const Rect rect = sprite.rect();
    place(box, object.toWorld(), rect.min, {std::lerp(rect.min.x, rect.max.x, sprite.fill()), rect.max.y});
    canvas_.add(box);
    if (isTinted) return;
    const std::string& name = sprite.spriteName.empty() ? object.name() : sprite.spriteName;
    Letters letters = lettersOn(object, 14);
    // Leaves 3 units free on either side. The line is 14 high, so starting 7 above the middle
    // centres it.
    letters.squeeze = std::min((float(sprite.width()) - 6) / lengthOf(name, letters), 1.0f);
    drawLetters(object.toWorld(), name, {rect.min.x + 3, rect.center().y + 7}, letters,
                {0.6f, 0.63f, 0.7f, alpha});
}

// Layouts know no font, so a line may be longer than it was measured. It starts at the label's own side, and
// is squeezed only if it would leave the label. One that fits its text may take a little of the gap beside
// it.
void UiRenderer::drawText(const Label& label, float alpha) {
    const float spare = label.overflow() == Overflow::Fit ? 0.25f * float(label.drawnFontSize()) : 0;
    const auto& runs = label.runs();
    for (auto run = runs.begin(); run != runs.end();) {
        // A line is a stretch of neighbouring runs with the same height.
        const auto end =
            std::find_if(run, runs.end(), [&](auto& other) { return other.place.y != run->place.y; });
        Letters letters = lettersOn(*label.object(), float(label.drawnFontSize()));
        letters.spacing = float(label.spacingX());
        float length = 0;
        // Measured while squeeze is still 1; the widths taken further down include the squeeze.
        for (auto part = run; part != end; ++part) length += lengthOf(part->text, letters);
        const float measured = std::prev(end)->place.x + std::prev(end)->width - run->place.x;
        // With 100 measured, a label 120 wide and 5 to spare, a line of 110 stays as it is, while
        // one of 150 is squeezed to 125 / 150.
        letters.squeeze = std::min(std::max(measured, float(label.width()) + spare) / length, 1.0f);
        Vec2 place = run->place;
        // Shares out the difference by the pivot: at 0.5, a line of 110 measured as 100 starts 5
        // further left. Later runs follow the real widths, not their measured places.
        place.x += (measured - length * letters.squeeze) * pivotPoint(label.pivot()).x;
        for (; run != end; ++run) {
            const float width = lengthOf(run->text, letters);
            drawRun(label, *run, place, letters, alpha);
            place.x += width;
        }
    }
}

void UiRenderer::drawRun(const Label& label, const TextRun& run, Vec2 place, const Letters& letters,
                         float alpha) {
    const Mat4& toWorld = label.object()->toWorld();
    const Color color = faded(run.color ? *run.color : label.color, alpha);
    const Color behind = faded(label.effectColor, label.effectColor.a * alpha);
    if (label.effect == TextEffect::Shadow)
        drawLetters(toWorld, run.text, place + Vec2(1, -1), letters, behind);
    if (label.effect == TextEffect::Outline) {
        Letters outline = letters;
        // One pixel for each 14 of the letter's size, at least one: 28 gives 2. The grown letters
        // are drawn first, so that the plain ones cover their inside.
        outline.grown = std::max(roundToInt(float(letters.pixelSize) / 14), 1);
        drawLetters(toWorld, run.text, place, outline, behind);
    }
    drawLetters(toWorld, run.text, place, letters, color);
    if (!run.underlined) return;
    Canvas::Quad line;
    line.color = color;
    // The parameter hides the function of the same name, hence the namespace. The line is one unit
    // thick, at the bottom of the text's height.
    halvard::place(line, toWorld, place - Vec2(0, letters.size),
                   place + Vec2(lengthOf(run.text, letters), 1 - letters.size));
    canvas_.add(line);
}

// Measuring and drawing both go through here, so that their advances agree.
template <class Visit>
void UiRenderer::eachGlyph(std::string_view text, const Letters& letters, Visit visit) {
    for (size_t at = 0; at < text.size();) {
        const Character letter = characterAt(text, at);
        at += size_t(letter.bytes);
        const Font::Glyph& glyph = font_.glyph(letter.code, letters.pixelSize, letters.grown);
        // The glyph's advance is in pixels and the spacing already in units of the object; the
        // squeeze applies to both. An advance of 10 with a pixel of 0.5, a spacing of 1 and a
        // squeeze of 0.8 gives 4.8.
        visit(glyph, (glyph.advance * letters.pixel + letters.spacing) * letters.squeeze);
    }
}

// Each pixel of a letter is one of the screen, unless it would be too small or large to be drawn.
UiRenderer::Letters UiRenderer::lettersOn(const SceneObject& object, float size) const {
    constexpr float smallest = 1, largest = 900;
    const Mat4 toPixels = toPixels_ * object.toWorld();
    const float perUnit = std::max(glm::length(toPixels[0]), glm::length(toPixels[1])),
                shown = size * perUnit, drawn = std::min(largest, std::max(smallest, std::round(shown)));
    // Within half a pixel the size gives way, so that pixels match: 26.4 is drawn as 26, each
    // pixel 1 / perUnit wide. Beyond the limits the letters are scaled instead: a size of 20 shown
    // as 1200 pixels is drawn at 900, with pixels of 20 / 900.
    return {size, int(drawn), std::abs(shown - drawn) <= 0.5f ? 1 / perUnit : size / drawn};
}

float UiRenderer::lengthOf(std::string_view text, const Letters& letters) {
    float length = 0;
    eachGlyph(text, letters, [&](const Font::Glyph&, float advance) { length += advance; });
    return length;
}

void UiRenderer::drawLetters(const Mat4& toWorld, std::string_view text, Vec2 place, const Letters& letters,
                             Color color) {
    Vec2 pen = place - Vec2(0, letters.size * 0.86f);
    // Between two pixels letters would be blurred.
    const Vec2 start(toPixels_ * toWorld * Vec4(pen, 0, 1));
    // Moves the pen to the nearest whole pixel, turned back into the object's units. Only the
    // start is aligned; the following letters keep their advances.
    pen += (glm::round(start) - start) * letters.pixel;
    eachGlyph(text, letters, [&](const Font::Glyph& glyph, float advance) {
        const Vec2 scale(letters.pixel * letters.squeeze, letters.pixel);
        const Vec2 min = pen + glyph.place * scale;
        Canvas::Quad quad;
        quad.color = color;
        // The rows of the font's texture run downwards, so the two y values change places.
        quad.from = {glyph.from.x, glyph.to.y};
        quad.to = {glyph.to.x, glyph.from.y};
        halvard::place(quad, toWorld, min, min + glyph.size * scale);
        canvas_.addLetter(quad, font_.texture());
        pen.x += advance;
    });
}

}  // namespace halvard
