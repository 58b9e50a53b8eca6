#pragma once

// Sprites by name, whichever atlas holds them, and textures of the UI.

#include <string>
#include <string_view>

#include "engine/objects/Object.h"

namespace halvard {

class Sprite;
class Texture;

namespace UIMgr {

// False, without any change, if no atlas has the name. The size scales the widget.
bool SetSprite(const Ref<Sprite>& sprite, std::string_view SpriteName, float Size = 1,
               bool IsMakePixelPerfect = false);
inline bool SimpleSetSprite(const Ref<Sprite>& sprite, std::string_view SpriteName) {
    return SetSprite(sprite, SpriteName);
}

Ref<Texture> LoadUITexture(std::string_view texFilename);  // none if there is none

}  // namespace UIMgr

// The picture that presents an item alone: the large one, or its icon if the content has no other.
std::string largePicture(std::string_view icon);

}  // namespace halvard
