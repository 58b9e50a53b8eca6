#pragma once

// The groups of the chat: their names, colours and filters, and who may write in them.

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/protocol/forward/chat.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"

namespace halvard {

struct ChatInfo;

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

uint32_t ChattingGroupName(EChattingType);  // a text
Color GetChattingMsgColor(EChattingType);
eChattingSetting GetSwitchChattingType(EChattingType);

// The player's filter, kept on this device.
int32_t ChattingFilter();
void SetChattingFilter(int32_t bits);
// The lines of the groups in a filter, newest first.
std::vector<Rec<ChatInfo>> FilteredChatInfos(int32_t bits, size_t most = SIZE_MAX);

bool IsLimitChattingGroup(EChattingType);              // the player may not write there now
std::string GetLimitChattingGroupText(EChattingType);  // why; empty for all but the world chat

}  // namespace UILogic
}  // namespace halvard
