#pragma once

// Pictures in the UI: sprites out of atlases, and whole textures.

#include "engine/content/Texture.h"
#include "engine/core/TextMap.h"
#include "engine/ui/Widget.h"

namespace halvard {

// Many small pictures by name. An ".atlas" file gives x, y, width and height of each, and perhaps its four
// borders:
//
//     {"texture": "Icons.png", "sprites": {"Coin": [0, 0, 32, 32]}}
class Atlas : public Asset {
public:
    struct Entry {
        Ref<Texture> texture;
        int x = 0, y = 0, width = 0, height = 0;  // pixels, from the texture's top left corner
        int left = 0, top = 0, right = 0,
            bottom = 0;  // borders that keep their size when the sprite stretches
    };

    using Asset::Asset;
    void add(std::string name, Entry entry) { entries_[std::move(name)] = std::move(entry); }
    const Entry* find(std::string_view name) const;  // none if there is none

    Ref<Atlas> replacement;      // asked first
    std::optional<Entry> other;  // stands in for every name that is missing, for previews

private:
    TextMap<Entry> entries_;
};

// The round ones begin at the top.
enum class Filling { Rightwards, Clockwise, Anticlockwise };
NAMES(Filling, Rightwards, Clockwise, Anticlockwise)

// Draws nothing while the atlas does not know the name.
class Sprite : public Widget {
public:
    Ref<Atlas> atlas;
    std::string spriteName;
    bool standIn = true;  // without a picture it is a box with its name, where such are drawn at all
    Filling filling = Filling::Rightwards;

    // The part that is drawn, 0 to 1.
    float fill() const { return fill_ > 0 ? std::min(fill_, 1.0f) : 0; }  // not-a-number is 0
    void setFill(float fill) { fill_ = fill; }

    const Atlas::Entry* entry() const { return atlas ? atlas->find(spriteName) : nullptr; }
    void makePixelPerfect();

    // A sprite with a name but without an atlas asks for one when it wakes.
    inline static Ref<Atlas> (*atlasHolding)(std::string_view name) = nullptr;
    void findAtlas();
    void onWake() override { findAtlas(); }

    FIELDS(Sprite, atlas, spriteName, standIn, filling, fill_)

private:
    float fill_ = 1;
};

// A texture; also what a camera draws.
class Picture : public Widget {
public:
    Ref<Texture> texture;
    Rect uvRect{Vec2(0), Vec2(1)};  // the part that is shown, from the bottom left

    FIELDS(Picture, texture, uvRect)
};

}  // namespace halvard
