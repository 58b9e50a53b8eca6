#pragma once

// Which badges show. A badge is a kind of place and the id of what is shown there.

#include <cstdint>

#include "engine/core/Action.h"

namespace halvard {

enum class ERedDotPoints : int32_t;  // 0 is none

// Why a badge shows. Each has its own rule.
enum class ERedDotEvents : int32_t {
    ATTENDANCE,
    STATPOINT,
    GET_NEW_EQUIP,
    GET_NEW_RUNE,
    GET_NEW_ITEM,
    CHECK_RUNE,
    MAIL_GET,
    MESSAGE_PERSONAL,
    MESSAGE_GUILD,
    NEW_SKILL_LEARN,
    GET_NOT_SKILL_LEARN,
    RECOVER,
    EQUIP_WEAR,
    RUNE_WEAR,
    NEW_ACHIEVEMENT,
    NEW_PVP_RECORD,
    CASHSHOP_SUPPLY,
    AREA_MISSION_COMPLETE,
    TRADEMARKET_CALCULATE,
    BOSS_APPEAR,
    DUNGEON_TIME,
    MANABULLET_ENHANCE,
    GUILD_MEMORY,
    GUILD_JOIN,
    GUILD_JOINREQUEST,
    GUILD_INVITATION,
    GUILD_ATTENDANCE,
    GUILD_DONATION,
    GUILD_QUEST_LEVELUP,
    GUILD_QUEST_REWARD,
    GUILD_MISSION_REWARD,
    GUILD_STORAGE_NEWITEM,
    GUILD_STORAGE_SELLITEM,
    GUILD_STORAGE_RECIEVE,
    GUILD_STORAGE_CALCULATE,
    GUILD_STORAGE_TEX,
    GUILD_RAID,
    ITEMCOLLECTION_COMPLETE,
    SKILLBOOK_MIX,
    POLYMORPHY_MIX,
    POLYMORPHY_CHANGE,
    PET_MIX,
    PET_CHANGE,
    POLYMORPHY_SOUL_WEAR,
    GET_NEW_POLYMORPHY_SOUL,
    PET_SOUL_WEAR,
    GET_NEW_PET_SOUL,
    ENCHANT_EQUIP,
    ENCHANT_RUNE,
    ENCHANT_ATTRIBUTE,
    ENCHANT_ACCES,
    FRIEND_REQUEST,
    DAILYMISSION_COMPLETE,
    SHOP_GACHASTORAGE,
    WARPOSSESSION_RELIC,
    WARPOSSESSION_OCCUPATION,
    ENCHANT_AWAKEN,
    ENCHANT_OPTION_CHANGE
};

namespace RedDotManager {

bool IsShowRedDot(ERedDotPoints, uint64_t id);
// Told of each change of one badge.
void RegisterPointEvent(ERedDotPoints, uint64_t id, Action<>);
void RemovePointEvent(ERedDotPoints, uint64_t id, const Action<>&);

// Looks again whether the badges of a rule are due.
void UpdateEvent(ERedDotEvents, ERedDotPoints, uint64_t id);
void InitEvent(ERedDotEvents);

}  // namespace RedDotManager
}  // namespace halvard
