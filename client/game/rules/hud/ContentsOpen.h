#pragma once

// From which level on the features of the game are open.

#include <cstdint>

#include "client/game/rules/hud/HudButton.h"

namespace halvard {

enum class eContentsType : uint32_t {
    Polymorph = 1,
    Puppet,
    ItemCollection,
    MagicBullet,
    MakingItem,
    TradeMarket,
    Guild,
    Friend,
    PVP,
    FieldBoss,
    Dungeon,
    Memory,
    Attendance,
    Ranking,
    Castle,
    AreaQuest,
    EquipEnchant,
    RuneEnchant,
    MonsterBattle,
    Mail = 21,
    CoinShop,
    Setting = 24,
    Helper = 28,
    Exit,
    DailyMission = 1001,
    ProduceEvent,
    NormalEvent
};

namespace UILogic {

uint32_t ContentsOpenLevelCheck(eHudButton);  // 0 for one that always is
bool IsContentsOpenLevelCheck(eHudButton);
bool IsContentsOpenLevel(eContentsType);  // never without its row

}  // namespace UILogic
}  // namespace halvard
