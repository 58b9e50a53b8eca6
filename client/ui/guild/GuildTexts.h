#pragma once

// How guilds, ranks and legions are named and pictured. Numbers are those of eGuildLegion and eGuildPosition.

#include <string>

#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/objects/Object.h"

namespace halvard {

class Label;
class Sprite;

namespace UILogic {

// The flag of a legion; for 99 the icon of all soldiers. Empty for an unknown number.
std::string GetGuildLeaderIconName(uint32_t legion);

}  // namespace UILogic

namespace UIGuildHelper {

// Empty for an unknown number.
std::string GetLegionStr(uint32_t inLegion);
inline std::string GetLegionStr(eGuildLegion inType) {
    return GetLegionStr(uint32_t(inType));
}
std::string GetPositionStr(uint32_t inPosition);
std::string_view GetLegionIcon(eGuildLegion inType);

// Both in one: the legion's number, then the rank.
std::string GetLegionPosition(uint32_t inLegion, uint32_t inPosition);

// Rank, name and share of a member; and of the member who has done most for a quest.
std::string GetQuestContributionStr(const GuildMemberInfo& inMemberInfo, uint64_t inValue,
                                    uint64_t inTotalValue);
std::string GetQuestContributionStr(uint32_t inQuestId, uint32_t inQuestType, uint64_t inTotalValue);

void SetGuildMark(uint32_t inTId,
                  const Ref<Sprite>& inSprite);  // an emblem or a background; 0 changes nothing
void SetGuilRankBg(uint32_t inRank, const Ref<Sprite>& inSprite);  // hidden below the third rank
// A soldier has one icon with the legion's number on it; the others have their legion's flag.
void SetLegionIcon(uint32_t inPosition, uint32_t inLegion, const Ref<Sprite>& inSprite,
                   const Ref<Label>& inLabel);

}  // namespace UIGuildHelper

}  // namespace halvard
