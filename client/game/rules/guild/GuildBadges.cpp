// The badges of the guild: invitations and applicants, what a member does every day, and what a leader can
// claim or open.

#include <set>

#include "client/data/ConfigLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/rules/guild/GuildRaids.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {
namespace {

// The values are the ids of the tabs' badges, so the order counts: Manager is 1, Quest 2 and Raid
// 5. A name put in between would move the badges of those behind it.
enum Tab : uint64_t { Main, Manager, Quest, Storage, Rank, Raid };

bool isGuildOpen() {
    return UILogic::IsContentsOpenLevelCheck(eHudButton::GuildButton);
}

bool isOldEnough() {
    return int64_t(UILogic::CharacterLv()) >= LowDataMgr::GetConfigValue("GuildJoinCharacterLevel");
}

bool isInGuild() {
    return bool(GuildStore::instance()->m_GuildInfo);
}

// State 0 is the one that still waits for an answer. An entry without a record counts as not
// waiting.
bool isWaiting(const auto& entry) {
    return entry && entry->state_type == 0u;
}

// Without a guild, until the list of guilds has been looked at.
struct RedDotEvent_GuildJoin : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_GUILD}, {HUD_MENU_GUILD_JOIN_TAB, 0}}; }
    void InitAction() override {
        // Once the list was looked at, a player without a guild gets no update here, so the badge
        // stays dark. In a guild the update still runs, to put it out.
        if (!isSeen_ || isInGuild()) UpdateAction(NONE, 0);
    }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // A member passes even below the level, as the badge must go out then. For someone too
        // young and without a guild nothing changes.
        if (isGuildOpen() && (isInGuild() || isOldEnough())) UpdateBindingList(!isInGuild());
    }
    void DisableRedDotPoint() override {
        isSeen_ = true;
        UpdateBindingList(false);
    }

private:
    bool isSeen_ = false;
};

struct RedDotEvent_GuildInvitation : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_GUILD}, {HUD_MENU_GUILD_JOIN_TAB, 1}}; }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        const auto& invitations = GuildStore::instance()->MyGuildInvitationInfoList;
        // Below the level the badge keeps the state it had. From that level on, being in a guild
        // puts it out even if invitations still wait.
        if (isGuildOpen() && isOldEnough())
            UpdateBindingList(!isInGuild() && std::ranges::any_of(invitations, [](const auto& invitation) {
                return isWaiting(invitation);
            }));
    }
};

// Who wants to join the guild that the player leads, and whom it has invited.
struct RedDotEvent_GuildJoinRequest : RedDotEventBase {
    // There is no BindingList here, as the badges don't share one state; UpdateAction sets each by
    // itself.
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        const auto guild = GuildStore::instance();
        if (!isGuildOpen()) return;
        // Both questions start with the lead, so a player who loses it gets false for both, and
        // each badge goes out.
        const bool leads = UIGuildHelper::IsGuildLeader();
        const bool applies =
            leads && std::ranges::any_of(guild->GuildRequireInfoForGuildList, [](const auto& entry) {
                return isWaiting(entry->guildRequireInfo);
            });
        const bool isInvited =
            leads && std::ranges::any_of(guild->GuildInvitationInfoForGuildList, [](const auto& entry) {
                return isWaiting(entry->guildInvitationInfo);
            });
        const auto show = [&](ERedDotPoints point, uint64_t id, bool shown) {
            RedDotManager::UpdateRedDotPoint(EventType, point, id, shown);
        };
        // Either cause lights the way to the lists, but each list only has its own. With
        // applicants and no invitations, list 0 is lit and list 1 dark, while the menu, the guild
        // and the Manager tab are lit.
        for (const auto point : {HUD_MENU, HUD_MENU_GUILD, HUD_MENU_GUILD_JOINREQUEST_TAB_BUTTON})
            show(point, 0, applies || isInvited);
        show(HUD_MENU_GUILD_TAB, Manager, applies || isInvited);
        show(HUD_MENU_GUILD_JOINREQUEST_TAB, 0, applies);
        show(HUD_MENU_GUILD_JOINREQUEST_TAB, 1, isInvited);
    }
};

// Something that each member can do every day, but not on the day when it joins.
class EveryDay : public RedDotEventBase {
public:
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // On the day of joining nothing is changed, neither lit nor put out. Outside a guild the
        // update goes on, so that leaving one clears the badges.
        if (!isGuildOpen() || (isInGuild() && UIGuildHelper::IsJoinDayCheck())) return;
        UpdateBindingList(isInGuild() && isDue());
    }

private:
    // Asked only in a guild, so the answer may rely on the player's own member record. A subclass
    // gives this and its BindingList.
    virtual bool isDue() const = 0;
};

class RedDotEvent_GuildAttendance : public EveryDay {
public:
    void Init() override {
        BindingList = {
            {HUD_MENU}, {HUD_MENU_GUILD}, {HUD_MENU_GUILD_TAB, Main}, {HUD_MENU_GUILD_TAB_ATTENDANCE}};
    }

private:
    bool isDue() const override {
        return UIGuildHelper::IsAttendanceDate(*UIGuildHelper::ownMember()->AttendanceDT);
    }
};

class RedDotEvent_GuildDonation : public EveryDay {
public:
    void Init() override {
        BindingList = {{HUD_MENU},
                       {HUD_MENU_GUILD},
                       {HUD_MENU_GUILD_TAB, Main},
                       {HUD_MENU_GUILD_TAB_DONATION},
                       {HUD_MENU_GUILD_TAB_DONATION_BUTTON, 0},
                       {HUD_MENU_GUILD_TAB_DONATION_BUTTON, 1},
                       {HUD_MENU_GUILD_TAB_DONATION_BUTTON, 2},
                       {HUD_MENU_GUILD_TAB_DONATION_BUTTON, 3}};
    }

private:
    // With a limit of 3, the badges stay after the second donation and go out after the third. All
    // four buttons share this one answer.
    bool isDue() const override {
        return UIGuildHelper::GetGuildDonationCurrentCnt() <
               LowDataMgr::GetConfigValue("GuildDailyDonationCount", 999);
    }
};

// While a leader can claim the reward of some quest. Growth quests have badges of their own.
class QuestRewards : public RedDotEventBase {
public:
    explicit QuestRewards(GuildQuestType type) : type_(type) {}

    void Init() override {
        // The comparison gives the number of the sub-tab: 1 for missions, 0 for growth.
        const uint64_t subTab = type_ == GuildQuestType::Mission;
        BindingList = {
            {HUD_MENU}, {HUD_MENU_GUILD}, {HUD_MENU_GUILD_TAB, Quest}, {HUD_MENU_GUILD_TAB_SUBTAB, subTab}};
    }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isGuildOpen()) return;
        // The old badges are put out before the set is built anew, as a claimed quest wouldn't be
        // found again to clear it. If 7 and 9 were lit and 7 is claimed, both go dark and 9 is lit
        // again.
        for (uint64_t quest : std::exchange(marked_, {})) mark(quest, false);
        if (isInGuild() && UIGuildHelper::IsGuildLeader())
            for (const auto& quest : GuildStore::instance()->GuildQuestInfos)
                if (GuildQuestType(*quest->quest_type) == type_ && UIGuildHelper::isRewardWaiting(*quest))
                    marked_.insert(quest->quest_id);
        for (uint64_t quest : marked_) mark(quest, true);
        UpdateBindingList(!marked_.empty());
    }

private:
    // For missions this does nothing. Their ids are still gathered, since the sub-tab is lit while
    // the set holds any.
    void mark(uint64_t quest, bool shown) const {
        if (type_ == GuildQuestType::Growth)
            RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_GUILD_TAB_SUBTAB_QUEST_ITEM, quest, shown);
    }

    const GuildQuestType type_;
    std::set<uint64_t> marked_;
};

struct RedDotEvent_GuildQuestReward : QuestRewards {
    RedDotEvent_GuildQuestReward() : QuestRewards(GuildQuestType::Growth) {}
};
struct RedDotEvent_GuildMissionReward : QuestRewards {
    RedDotEvent_GuildMissionReward() : QuestRewards(GuildQuestType::Mission) {}
};

// Raids that a leader can open, until he has looked at them; then not before the next login.
class RedDotEvent_GuildRaid : public RedDotEventBase {
public:
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_GUILD}, {HUD_MENU_GUILD_TAB, Raid}}; }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!isGuildOpen() || !IsShowRedDot) return;
        // Everything is put out first, so that raids no longer due lose their badges, and all
        // raids do once the player no longer leads.
        darken();
        if (!isInGuild() || !UIGuildHelper::IsGuildLeader()) return;
        for (const auto raid : UIGuildHelper::guildRaids()) {
            if (!UIGuildHelper::isRaidDue(*raid)) continue;
            SubList.insert(raid->TID);
            RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_GUILD_TAB_RAID_SLOT, raid->TID, true);
        }
        UpdateBindingList(!SubList.empty());
    }
    // Notes that the raids were looked at. Without this note, DisableRedDotPoint() has no effect.
    void CheckRedDotPoint() override { IsCheck = true; }
    void DisableRedDotPoint() override {
        // The exchange comes first, so the note is used up even when no raid is lit. With lit
        // raids the rule then goes quiet for as long as this object lives, as nothing here sets
        // IsShowRedDot again.
        if (!std::exchange(IsCheck, false) || SubList.empty()) return;
        IsShowRedDot = false;
        darken();
    }

private:
    void darken() {
        // Emptying the set in the same step keeps it equal to the badges that are lit.
        for (uint64_t raid : std::exchange(SubList, {}))
            RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_GUILD_TAB_RAID_SLOT, raid, false);
        UpdateBindingList(false);
    }

    std::set<uint64_t> SubList;
    bool IsShowRedDot = true, IsCheck = false;
};

// Places that the guild has saved or changed since the login, until the player looks at them.
class RedDotEvent_GuildMemory : public RedDotEventBase {
public:
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_MEMORY}, {HUD_MENU_MEMORY_TAB, 1}}; }
    void AddAction(ERedDotPoints point, uint64_t slot) override {
        // A slot that is lit already stops here, so the pages are only worked out when the set has
        // changed.
        if (point != HUD_MENU_MEMORY_TAB_SLOT || !subList.insert(slot).second) return;
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_MEMORY_TAB_SLOT, slot, true);
        showPages();
    }
    void UpdateAction(ERedDotPoints, uint64_t slot) override {
        // Reads the place from the store, so the store must be up to date before this is called. A
        // slot that isn't found there is ignored.
        const auto place = findBy(GuildStore::instance()->GuildMemoryPositionInfo_,
                                  &GuildMemoryPositionInfo::memory_slot, uint32_t(slot));
        if (!place || !UILogic::IsContentsOpenLevelCheck(eHudButton::MemoryButton)) return;
        // An erased place is still in the store, with stage 0 and an empty name. Both must hold: a
        // place with only one of them counts as saved.
        const bool isErased = place->stage_id == 0u && place->place_name->empty();
        isErased ? RemoveAction(HUD_MENU_MEMORY_TAB_SLOT, slot) : AddAction(HUD_MENU_MEMORY_TAB_SLOT, slot);
    }
    void RemoveAction(ERedDotPoints point, uint64_t slot) override {
        if (point != HUD_MENU_MEMORY_TAB_SLOT || !subList.erase(slot)) return;
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_MEMORY_TAB_SLOT, slot, false);
        showPages();
    }

private:
    void showPages() const {
        // Slots count from 0, ten to a page: slot 23 lies on page 2, and slot 49 on page 4, the
        // last. Each page is set again after a change, so it goes dark with its last slot.
        constexpr uint64_t pages = 5, slotsOnPage = 10;
        for (uint64_t page = 0; page < pages; ++page)
            RedDotManager::UpdateRedDotPoint(
                EventType, HUD_MENU_MEMORY_SUBTAB, page,
                std::ranges::any_of(subList, [=](uint64_t slot) { return slot / slotsOnPage == page; }));
        UpdateBindingList(!subList.empty());
    }

    std::set<uint64_t> subList;
};

RED_DOT_RULE(RedDotEvent_GuildJoin, GUILD_JOIN)
RED_DOT_RULE(RedDotEvent_GuildInvitation, GUILD_INVITATION)
RED_DOT_RULE(RedDotEvent_GuildJoinRequest, GUILD_JOINREQUEST)
RED_DOT_RULE(RedDotEvent_GuildAttendance, GUILD_ATTENDANCE)
RED_DOT_RULE(RedDotEvent_GuildDonation, GUILD_DONATION)
RED_DOT_RULE(RedDotEvent_GuildQuestReward, GUILD_QUEST_REWARD)
RED_DOT_RULE(RedDotEvent_GuildMissionReward, GUILD_MISSION_REWARD)
RED_DOT_RULE(RedDotEvent_GuildRaid, GUILD_RAID)
RED_DOT_RULE(RedDotEvent_GuildMemory, GUILD_MEMORY)

}  // namespace
}  // namespace halvard
