#pragma once

// The groups of the chat: their colours, their filters, and who may write in them.

#include <cstdint>
#include <string>

#include "engine/core/Math.h"

namespace halvard {

enum class EChattingType : int32_t;

// The bits of the chat's filter.
enum class eChattingSetting : int32_t {
    None = 0,
    Normal = 1,
    World = 2,
    Party = 4,
    Guild = 8,
    GuildLegionMember = 16,
    Target = 32,
    Mercenary = 64,
    System = 128,
    GuildRaid = 256,
    All = INT32_MAX
};

namespace UILogic {

Color GetChattingMsgColor(EChattingType);
eChattingSetting GetSwitchChattingType(EChattingType);
uint32_t GetChattingMessageCountByFiltered(int32_t bits);

bool IsLimitChattingGroup(EChattingType);              // the player may not write there now
std::string GetLimitChattingGroupText(EChattingType);  // why; empty for all but the world chat

}  // namespace UILogic
}  // namespace halvard
