#pragma once

// Whether the character may use an item here and now.

#include <cstdint>

#include "client/data/Locale.h"
#include "client/data/tables/Forward.h"
#include "client/game/rules/hud/HudButton.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

// Each is the id of its text.
enum class ItemRefusal : uint32_t {
    Unknown = 19000480,
    NoneLeft = 19000495,
    NotUsable = 19000496,
    BuffActive = 19000456,
    NotHere = 19000383,
    NotForChaotics = 19000384,
    NotForChaoticsInPrison = 19000382,
    NotInTower = 10005197,
    NoRoom = texts::bagFullOrTooHeavy,
    OtherClass = 19000380,
    NoStatsSpent = 19000381,
    SkillKnown = 19000497,
    LevelTooLow = 19000492,
    Locked = texts::unlockFirst,
    NotGuildMaster = 10004879,
    SlotFull = 19000498,
    CardInUse = 10003769
};
// Always false. The level is for LevelTooLow.
bool refuseItem(ItemRefusal why, bool isShown, uint32_t level = 0);
// Whether the character may open the screen of this button yet.
bool hasLevelFor(eHudButton feature, bool isShown = true);

// The only judge of every use. Automatic use asks it silently.
bool isItemUsePossible(uint32_t ItemId, bool isShowMgs);

}  // namespace halvard::UILogic
