#pragma once

// What the guild does together: one growth quest after the other, and missions that begin anew each week.

#include <cstdint>

namespace halvard {

struct GuildQuestInfo;

enum class GuildQuestType : uint32_t { Growth = 1, Mission };  // quest_type

namespace UIGuildHelper {

bool isRewardWaiting(const GuildQuestInfo& quest);  // a leader can claim it

}  // namespace UIGuildHelper
}  // namespace halvard
