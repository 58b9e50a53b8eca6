#pragma once

// The main character's points, level and buffs, as the HUD and the sleep screens show them.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/units.h"
#include "engine/core/Rec.h"
#include "engine/objects/Object.h"

namespace halvard {

class Label;
class SceneObject;
class Sprite;
struct Buff;

// What one icon of the row of buffs shows: a bonus hour, or else a buff.
struct HudBuff {
    Row<HotTimeEventScheduleLowData::HotTimeEventScheduleInfo> hotTime;
    const Buff* buff = nullptr;  // good until the buffs change
};

namespace UILogic {

// "120 / 300", and that as a part of 1; empty and 0 while they are not known.
std::string CharacterHp();
std::string CharacterMp();
float CharacterHpFillAmount();
float CharacterMpFillAmount();
float HpFillAmount(const Rec<CurrentHpInfo>& points);  // of anybody
float MpFillAmount(const Rec<CurrentHpInfo>& points);
void SetCharacterHpMP(Label& labelHp, Label& labelMp, Sprite& spHp, Sprite& spMp, bool isShow = true);

std::string CharacterLevel();                            // "Lv. 12"
std::string_view CharacterAtkIcon(uint32_t attackType);  // empty for none

// For so many icons at most: bonus hours, then harmful buffs, then the others, each the oldest first.
std::vector<HudBuff> HudBuffUpdate(size_t icons);
// Shows or hides it with its parent. One without a picture gets none.
void BuffSpriteActive(const Ref<Sprite>& sprite, bool enable, std::string_view iconName);

bool isContainsArea(uint32_t stageId);  // the character is in a stage of the same group

}  // namespace UILogic
}  // namespace halvard
