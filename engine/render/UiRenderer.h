#pragma once

// Draws what a UI root shows.

#include "engine/render/Canvas.h"
#include "engine/render/Font.h"
#include "engine/render/TextureStore.h"
#include "engine/ui/Panel.h"

namespace halvard {

class Label;
class Picture;
class Sprite;

class UiRenderer {
public:
    UiRenderer(const std::string& font, TextureStore& textures) : font_(font), textures_(textures) {}

    void draw(const UiRoot& root, int screenWidth, int screenHeight);

    // Draws plain boxes, with their object's name, for sprites that no atlas knows, so that generated
    // templates can be seen.
    bool standIns = false;

private:
    void draw(const Shown& shown);
    void drawText(const Label& label, float alpha);
    void drawSprite(const Sprite& sprite, Color color);
    void drawStandIn(const Sprite& sprite, float alpha);
    void drawPicture(const Picture& picture, Color color);
    // A line of letters that fits a width, its top left corner at a place in the units of the object.
    void drawLetters(const Mat4& toWorld, std::string_view text, Vec2 place, float width, float size,
                     Color color);

    Canvas canvas_;
    Font font_;
    TextureStore& textures_;
    float pixelsPerUnit_ = 1;
};

}  // namespace halvard
