/*
 * Answers what the rest of the chat asks about a channel: its colour, its filter bit, and whether
 * the player may write there now. Colour and filter come from one table, so a line is painted and
 * filtered by the same row. The limits keep no state here; a call reads the player's level or the
 * party and guild data afresh, so callers have to ask again after a change.
 */
#include "client/ui/chat/ChatGroups.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/net/protocol/chat.h"
#include "client/net/store/ChatStore.h"
#include "client/net/store/GuildStore.h"
#include "client/net/store/PartyStore.h"
#include "client/ui/guild/UIGuildHelper.h"
#include "client/ui/layout/UIConstants.h"
#include "client/ui/logic/MyCharacter.h"
#include "engine/text/Format.h"

namespace halvard::UILogic {

namespace {

using enum EChattingType;

struct ChatGroup {
    EChattingType type;
    Color color;
    eChattingSetting filter;
};

ChatGroup chatGroup(EChattingType type) {
    using namespace UIConstants;
    using enum eChattingSetting;
    // GuildRaidParty has no filter bit of its own: it goes with Party.
    static constexpr ChatGroup groups[] = {
        {EChattingType_Normal, colorChattingNormal, Normal},
        {EChattingType_World, colorChattingWorld, World},
        {EChattingType_Party, colorChattingParty, Party},
        {EChattingType_Guild, colorChattingGuild, Guild},
        {EChattingType_GuildLegionMember, colorChattingGuildLegion, GuildLegionMember},
        {EChattingType_Whisper, colorChattingTarget, Target},
        {EChattingType_Mercenary, colorChattingMercenary, Mercenary},
        {EChattingType_System, colorChattingSystem, System},
        {EChattingType_GuildRaid, colorChattingGuildRaid, GuildRaid},
        {EChattingType_GuildRaidParty, colorChattingGuildRaidParty, Party},
    };
    const auto group = std::ranges::find(groups, type, &ChatGroup::type);
    // A type without a row gets the normal colour and None, whose bits are 0, so no filter counts
    // it, not even All.
    return group != std::end(groups) ? *group : ChatGroup{type, colorChattingNormal, None};
}

auto worldChatLevel() {
    return LowDataMgr::GetConfigInfo("ChatOpenLvALL");
}

}  // namespace

Color GetChattingMsgColor(EChattingType type) {
    return chatGroup(type).color;
}

eChattingSetting GetSwitchChattingType(EChattingType type) {
    return chatGroup(type).filter;
}

uint32_t GetChattingMessageCountByFiltered(int32_t bits) {
    return uint32_t(std::ranges::count_if(ChatStore::instance()->ChatInfos, [bits](const auto& line) {
        // With bits 5, which is Normal and Party, the lines of Normal, Party and GuildRaidParty
        // count.
        return bits & int32_t(GetSwitchChattingType(line->eChattingType));
    }));
}

bool IsLimitChattingGroup(EChattingType type) {
    switch (type) {
        case EChattingType_World: {
            const auto level = worldChatLevel();
            // Closed as long as the config row is missing. With a ConfigValue of 30, level 29 is
            // refused and level 30 may write.
            return !level || CharacterLv() < level->ConfigValue;
        }
        case EChattingType_Party:
            // A guild raid opens this channel too, even without a party.
            return !PartyStore::instance()->m_PartyInfo && !GuildStore::instance()->m_sGuildRaidInfo;
        case EChattingType_Guild:
            return !GuildStore::instance()->m_GuildInfo;
        case EChattingType_GuildLegionMember:
            return UIGuildHelper::GetGuildMyLegion() < eGuildLegion::Legion1;
        case EChattingType_GuildRaid:
            return !UIGuildHelper::IsGuildRaidChat();
        default:
            return false;
    }
}

std::string GetLimitChattingGroupText(EChattingType type) {
    constexpr uint32_t opensAtLevel = 10003105;
    // Callers check the limit first: the text comes back whether or not the level is reached.
    const auto level = type == EChattingType_World ? worldChatLevel() : nullptr;
    return level ? formatText(LowDataMgr::GetLocale(opensAtLevel), level->ConfigValue) : "";
}

}  // namespace halvard::UILogic
