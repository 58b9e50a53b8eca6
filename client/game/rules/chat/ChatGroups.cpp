/*
 * Answers questions about a chat group from one table, whose rows hold the id of its name, its
 * colour, its filter bit and a test of whether the player is kept from writing there. The public
 * functions look up the row of a type and return or run one field of it. The player's filter is a
 * sum of those bits kept in the preferences, and FilteredChatInfos picks the stored lines whose
 * bit is in it.
 */
#include "client/game/rules/chat/ChatGroups.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/chat.h"
#include "engine/services/Preferences.h"

namespace halvard::UILogic {

namespace {

using enum EChattingType;

constexpr std::string_view filterKey = "ChattingSettingType";

struct ChatGroup {
    EChattingType type;
    uint32_t name;  // a text
    Color color;
    eChattingSetting filter;
    // A row that names no test is open at all times.
    bool (*isClosed)() = [] { return false; };
};

auto worldChatLevel() {
    return LowDataMgr::GetConfigInfo("ChatOpenLvALL");
}

bool isWorldClosed() {
    // Without the configuration row the world chat stays closed. With a value of 10, level 9 is
    // kept out and level 10 may write.
    const auto level = worldChatLevel();
    return !level || CharacterLv() < level->ConfigValue;
}
// A guild raid is enough without a party, since SendChattingMsg turns party lines into raid party
// lines while one runs.
bool isPartyClosed() {
    return !PartyStore::instance()->m_PartyInfo && !GuildStore::instance()->m_sGuildRaidInfo;
}
bool isGuildClosed() {
    return !GuildStore::instance()->m_GuildInfo;
}
bool isLegionClosed() {
    return UIGuildHelper::GetGuildMyLegion() < eGuildLegion::Legion1;
}
bool isRaidClosed() {
    return !UIGuildHelper::IsGuildRaidChat();
}

const ChatGroup& chatGroup(EChattingType type) {
    using namespace UIConstants;
    using enum eChattingSetting;
    static constexpr uint32_t party = 10000030;
    static constexpr ChatGroup groups[] = {
        {EChattingType_Normal, 10000079, colorChattingNormal, Normal},
        {EChattingType_World, 10000141, colorChattingWorld, World, isWorldClosed},
        {EChattingType_Party, party, colorChattingParty, Party, isPartyClosed},
        {EChattingType_Guild, 10000017, colorChattingGuild, Guild, isGuildClosed},
        {EChattingType_GuildLegionMember, 10000138, colorChattingGuildLegion, GuildLegionMember,
         isLegionClosed},
        {EChattingType_Whisper, 10000137, colorChattingTarget, Target},
        {EChattingType_Mercenary, 91251001, colorChattingMercenary, Mercenary},
        {EChattingType_System, 10000144, colorChattingSystem, System},
        {EChattingType_GuildRaid, 10000139, colorChattingGuildRaid, GuildRaid, isRaidClosed},
        {EChattingType_GuildRaidParty, party, colorChattingGuildRaidParty, Party},
        {EChattingType_GuildLegion, 0, colorChattingNormal, None},
    };
    // A type without a row gets the last one, which has no name and the filter None, so its lines
    // match no filter. That row must therefore stay last.
    const auto group = std::ranges::find(groups, type, &ChatGroup::type);
    return group != std::end(groups) ? *group : std::end(groups)[-1];
}

}  // namespace

uint32_t ChattingGroupName(EChattingType type) {
    return chatGroup(type).name;
}

Color GetChattingMsgColor(EChattingType type) {
    return chatGroup(type).color;
}

eChattingSetting GetSwitchChattingType(EChattingType type) {
    return chatGroup(type).filter;
}

// Until the player has saved a filter, all bits are set and every group that has a bit is shown.
int32_t ChattingFilter() {
    return preferences().getInt(filterKey, int32_t(eChattingSetting::All));
}

void SetChattingFilter(int32_t bits) {
    preferences().setInt(filterKey, bits);
}

// A filter of 5 takes the lines of Normal (1) and Party (4); raid party lines share the bit 4. The
// result keeps the order of ChatInfos, so a limit keeps the lines that stand first there.
std::vector<Rec<ChatInfo>> FilteredChatInfos(int32_t bits, size_t most) {
    std::vector<Rec<ChatInfo>> lines;
    for (const auto& line : ChatStore::instance()->ChatInfos)
        if (lines.size() < most && (bits & int32_t(GetSwitchChattingType(line->eChattingType))))
            lines.push_back(line);
    return lines;
}

bool IsLimitChattingGroup(EChattingType type) {
    return chatGroup(type).isClosed();
}

// The text comes also to a player who has the level already, so ask IsLimitChattingGroup first.
std::string GetLimitChattingGroupText(EChattingType type) {
    constexpr uint32_t opensAtLevel = 10003105;
    const auto level = type == EChattingType_World ? worldChatLevel() : nullptr;
    return level ? GetLocale(opensAtLevel, level->ConfigValue) : "";
}

}  // namespace halvard::UILogic
