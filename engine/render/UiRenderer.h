#pragma once

// Draws what a UI root shows.

#include "engine/render/Canvas.h"
#include "engine/render/Font.h"
#include "engine/render/TextureStore.h"
#include "engine/ui/Panel.h"

namespace halvard {

class Label;
class Painter;
class Picture;
class Polygon;
class Sprite;
struct TextRun;

class UiRenderer {
public:
    UiRenderer(const std::string& font, TextureStore& textures, Painter& painter);

    void draw(const UiRoot& root, int screenWidth, int screenHeight);

    // Draws boxes for sprites that no atlas knows, so that what is missing can be seen.
    bool standIns = false;

private:
    void draw(const Shown& shown);
    void drawText(const Label& label, float alpha);
    void drawSprite(const Sprite& sprite, Color color);
    void drawStandIn(const Sprite& sprite, float alpha);
    void drawRadial(const Sprite& sprite, Vec2 from, Vec2 to, Color color, GLuint texture);
    void drawPolygon(const Polygon& polygon, float alpha);
    void drawEffect(const Renderer& effect, float alpha);
    void drawPicture(const Picture& picture, Color color);

    struct Letters {
        float size;
        int pixelSize;
        float pixel;  // its width in units of the object
        float spacing = 0;
        float squeeze = 1;  // part of their own width
        int grown = 0;      // pixels all round
    };
    void drawRun(const Label& label, const TextRun& run, Vec2 place, const Letters& letters, float alpha);
    // The place is that of the top left corner, in the units of the object.
    void drawLetters(const Mat4& toWorld, std::string_view text, Vec2 place, const Letters& letters,
                     Color color);
    Letters lettersOn(const SceneObject& object, float size) const;
    float lengthOf(std::string_view text, const Letters& letters);
    template <class Visit>
    void eachGlyph(std::string_view text, const Letters& letters, Visit visit);

    Canvas canvas_;
    Font font_;
    TextureStore& textures_;
    Painter& painter_;
    Mat4 toScreen_{1}, toPixels_{1};
    float pixelsPerUnit_ = 1;
};

}  // namespace halvard
