#pragma once

// Runes outside their own screens.

#include <string_view>

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// The stone of a rune's slot with its symbol. It is as large as its box.
class UIRuneIcon : public Component {
public:
    Ref<Sprite> PieceSprite, SpellSprite;
    FIELDS(UIRuneIcon, PieceSprite, SpellSprite)

    // Shows itself; without a grade or a piece it hides.
    void Init(uint32_t grade, uint32_t piece, std::string_view spell);
};

// A set of runes that an area of the world map drops, with its bonuses.
class UIWorldMapIconRune : public Component {
public:
    Ref<SceneObject> SetRuneObject, AllRuneObject, Selectobject;
    Ref<Sprite> RuneSetSprite;
    Ref<Label> NameLabel;
    FIELDS(UIWorldMapIconRune, SetRuneObject, AllRuneObject, Selectobject, RuneSetSprite, NameLabel)

    // With isAllRunes the first row stands for them all.
    void SetData(uint32_t runeTid, int32_t index, bool isAllRunes, bool isSelected);
};

}  // namespace halvard
