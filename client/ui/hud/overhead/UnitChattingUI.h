#pragma once

// What floats over a unit that speaks.

#include <string>

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class OverheadView;
class Sprite;
class Unit;

// Its words, for five seconds.
class UnitChattingUI : public Component {
public:
    Ref<Label> MsgLabel;
    Ref<Sprite> BubbleSprite;
    FIELDS(UnitChattingUI, MsgLabel, BubbleSprite)

    void Show(const Ref<Unit>& unit, std::string_view text);
    bool isContainsOwner(const Ref<Unit>& unit) const;
    void follow(const OverheadView& view, float lift);

private:
    Ref<Unit> OwnerUnit;
    uint32_t OwnerSuid = 0;
    double ViewTime = 0;
};

// In two lines, and with "..." for what goes beyond so many characters.
std::string bubbleText(std::string_view text, int32_t characters);

// Its name, and an NPC's portrait. Nothing in the game uses it yet.
class UnitTalkUI : public Component {
public:
    Ref<Sprite> NpcIconSprite;
    Ref<Label> NameLabel;
    FIELDS(UnitTalkUI, NpcIconSprite, NameLabel)

    void Show(const Ref<Unit>& unit);

    void onLateFrame() override;

private:
    Ref<Unit> OwnerUnit;
};

}  // namespace halvard
