#pragma once

// What the plate of a unit says, by its kind, the settings, and whether it is the target.

#include <string>

#include "engine/core/Math.h"

namespace halvard {

class Unit;

struct Nameplate {
    std::string name = {}, title = {};  // the title of a player or a holy thing is its guild
    int font = 17;
    Color nameColor = {}, titleColor = {}, bracketColor = {};
    uint32_t emblem = 0, emblemBack = 0;
    bool isAlertGuild = false, isBoss = false, hasBars = false, hasQuest = false;
    std::string_view portrait = {};
};

Nameplate nameplateOf(const Unit& unit, bool isTarget);
Color playerNameColor(const Unit& player);
bool isQuestTalker(const Unit& npc);

}  // namespace halvard
