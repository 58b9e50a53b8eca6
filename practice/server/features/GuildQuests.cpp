// Growth quests and missions: members hunt and donate, and a leader claims the reward for all.

#include "practice/server/features/GuildQuests.h"

#include "client/data/Codes.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/quests.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Mail.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {
namespace {

using Quest = QuestLowData::QuestInfo;
using Objective = QuestLowData::QuestObjectiveInfo;
using UIGuildHelper::aimsOf;

// Pairs a quest's row in the tables with the guild's own progress record. Copies share that
// record, so a change made through progress reaches the guild. A default one has neither part:
// test row before calling type() or isOpen(), which read the record.
struct GuildQuest {
    Row<Quest> row;
    Rec<GuildQuestInfo> progress;

    GuildQuestType type() const { return GuildQuestType(*progress->quest_type); }
    // Missions and growth quests end differently: a mission goes by isMissionCompleted(), a growth
    // quest by whether its completion date is set.
    bool isOpen() const {
        return type() == GuildQuestType::Mission ? !isMissionCompleted(*progress)
                                                 : !isDateSet(progress->quest_complete_dt);
    }
};

// Works on the guild's record and on a member's share, which name their counters alike. Index 2
// and anything above it land on the third counter, so aim has to stay below 3.
Opt<uint32_t>& counterOf(auto& record, size_t aim) {
    return aim == 0 ? record.quest_progress_1 : aim == 1 ? record.quest_progress_2 : record.quest_progress_3;
}

// Calling it again for a quest the guild already has changes nothing, which lets questsOf() call
// it on each access.
void open(Guild& guild, const Quest& quest, GuildQuestType type) {
    auto& quests = guild.extra<ResGetGuildQestInfo>().listGuildQuestInfo;
    if (findBy(quests, &GuildQuestInfo::quest_id, quest.TID)) return;
    const auto progress = quests.emplace_back(makeRec<GuildQuestInfo>());
    progress->quest_id = quest.TID;
    progress->quest_type = uint32_t(type);
    progress->quest_reg_dt = progress->progress_upd_dt = Server::date();
    progress->quest_complete_dt = UILogic::unsetDate;
}

// Missions end with their week.
void beginWeek(ResGetGuildQestInfo& quests) {
    for (const auto& mission : quests.listGuildQuestInfo) {
        // A mission registered this week is left alone. Setting quest_reg_dt to now below is what
        // makes later calls in the same week skip it.
        if (GuildQuestType(*mission->quest_type) != GuildQuestType::Mission ||
            isOfThisWeek(*mission->quest_reg_dt))
            continue;
        mission->quest_progress_1 = 0;
        mission->quest_reg_dt = mission->progress_upd_dt = Server::date();
        mission->quest_complete_dt = UILogic::unsetDate;
        // The members' shares go with the mission's count, or last week's contributions would be
        // added to the new ones.
        std::erase_if(quests.listGuildQuestMemberInfo,
                      [&](const auto& share) { return share->quest_id == *mission->quest_id; });
    }
}

// One growth quest after the other, and all missions for which the guild's level suffices.
ResGetGuildQestInfo& questsOf(Guild& guild) {
    // The reply to the client is itself the store: it lives in the guild's extra data and is
    // brought up to date whenever someone asks for it.
    auto& quests = guild.extra<ResGetGuildQestInfo>();
    beginWeek(quests);
    for (const auto mission : UIGuildHelper::guildQuests(GuildQuestType::Mission))
        if (guild.info().Level >= mission->OpenGuildLv) open(guild, *mission, GuildQuestType::Mission);
    // With the first growth quest completed and the second not, the loop passes the first, opens
    // the second and stops there, so the third stays closed. A quest above the guild's level also
    // ends the loop, even if a later one would need less.
    for (const auto quest : UIGuildHelper::guildQuests(GuildQuestType::Growth)) {
        if (guild.info().Level < quest->OpenGuildLv) break;
        open(guild, *quest, GuildQuestType::Growth);
        // Cannot come back empty, because open() has just made sure that the record exists.
        const auto progress = findBy(quests.listGuildQuestInfo, &GuildQuestInfo::quest_id, quest->TID);
        if (!isDateSet(progress->quest_complete_dt)) break;
    }
    return quests;
}

// Skips progress whose quest has no row in the tables. The result is a list of its own, so callers
// may count while they walk through it.
std::vector<GuildQuest> openQuests(Guild& guild) {
    std::vector<GuildQuest> quests;
    for (const auto& progress : questsOf(guild).listGuildQuestInfo)
        if (const GuildQuest quest{LowDataMgr::GetQuestInfo(progress->quest_id), progress};
            quest.row && quest.isOpen())
            quests.push_back(quest);
    return quests;
}

// An empty GuildQuest, whose row is null, stands for a quest that is unknown, completed or not yet
// reached.
GuildQuest openQuest(Guild& guild, uint32_t tid) {
    for (const GuildQuest& quest : openQuests(guild))
        if (quest.row->TID == tid) return quest;
    return {};
}

// The count may lie above the goal, since kills are added without a cap: 9 of 10 plus 2 kills
// gives 11, which is still met. The aim must be an index into the quest's aims.
bool isMet(const GuildQuest& quest, size_t aim) {
    return counterOf(*quest.progress, aim) >= aimsOf(*quest.row, quest.type())[aim]->Value;
}

// Both for the guild and for the member.
Rec<GuildQuestMemberInfo> count(Guild& guild, const Character& member, const GuildQuest& quest, size_t aim,
                                uint32_t number) {
    auto& shares = questsOf(guild).listGuildQuestMemberInfo;
    const auto isHis = [&](const auto& share) {
        return share->unit_gsn == member.cuid() && share->quest_id == quest.row->TID;
    };
    const auto found = std::ranges::find_if(shares, isHis);
    // The first contribution of a member to a quest creates his share; later ones add to the same
    // record.
    const auto share = found != shares.end() ? *found : shares.emplace_back(makeRec<GuildQuestMemberInfo>());
    share->unit_gsn = member.cuid();
    share->quest_id = quest.row->TID;
    share->quest_type = quest.progress->quest_type;
    counterOf(*share, aim) += number;
    counterOf(*quest.progress, aim) += number;
    quest.progress->progress_upd_dt = Server::date();
    return share;
}

// One kill can serve several quests at once, and several aims of one quest, if they name the same
// monster. Aims already met take no more.
void countKills(Character& me, uint32_t monster, uint32_t kills) {
    Guild* guild = guildOf(me);
    if (!guild) return;
    for (const GuildQuest& quest : openQuests(*guild)) {
        const auto aims = aimsOf(*quest.row, quest.type());
        for (size_t aim = 0; aim < aims.size(); ++aim)
            if (std::ranges::count(aims[aim]->Monster.ids(), monster) && !isMet(quest, aim))
                count(*guild, me, quest, aim, kills);
    }
}

// Guild experience goes to the guild once, while items are mailed in full to each member whose
// character the server finds. Other reward types are passed over. The guild's data is sent out
// after the loop, when all rewards have been handed out.
void reward(Guild& guild, const Quest& quest) {
    constexpr uint32_t kThanks = 40302;
    for (const auto reward : LowDataMgr::GetQuestRewardListInfo(quest.Reward)) {
        if (eRewardType(reward->RewardType) == eRewardType::GuildExp) guild.gainExp(reward->ItemCount);
        if (eRewardType(reward->RewardType) != eRewardType::Item) continue;
        for (const auto& member : guild.data.listGuildMemberInfo)
            if (Character* one = guild.server.character(*member->unit_gsn))
                sendMail(*one, kThanks, eItemType::eItemType_Item, reward->ItemID, reward->ItemCount);
    }
    guild.sendAll(NotiGuildInfoModify{.Guildinfo = guild.data.Guildinfo});
}

}  // namespace

// Null has several meanings: no guild, a quest that is not open, or all aims met. A caller who
// needs to tell them apart must look up the quest first, as ReqGuildQuestComplete does.
Row<Objective> guildObjective(const Character& me, uint32_t quest) {
    Guild* guild = guildOf(me);
    const GuildQuest open = guild ? openQuest(*guild, quest) : GuildQuest();
    if (!open.row) return nullptr;
    const auto aims = aimsOf(*open.row, open.type());
    for (size_t aim = 0; aim < aims.size(); ++aim)
        if (!isMet(open, aim)) return aims[aim];
    return nullptr;
}

ON_REQUEST(ReqGetGuildQestInfo) {
    Guild* guild = guildOf(me);
    guild ? me.send(questsOf(*guild)) : me.refuse();
}

// Gives items towards the first aim that asks for them. Nothing is counted until the items have
// been paid.
ON_REQUEST(ReqGuildQuestAdditem) {
    Guild* guild = guildOf(me);
    const GuildQuest quest = guild ? openQuest(*guild, uint32_t(request.QuestTid)) : GuildQuest();
    if (!quest.row) return me.refuse();
    const auto aims = aimsOf(*quest.row, quest.type());
    const auto asked = std::ranges::find(aims, *request.ItemTid, [](auto one) { return one->Item; });
    const auto aim = size_t(asked - aims.begin());
    // The end test has to come first, because isMet() would otherwise index past the last aim. An
    // aim already met is refused here, which also keeps the subtraction below from going under
    // zero.
    if (asked == aims.end() || isMet(quest, aim)) return me.refuse();
    // Others may have given some since the player was told what is missing.
    const uint32_t missing = (*asked)->Value - counterOf(*quest.progress, aim);
    // With a goal of 50, 45 already given and 10 offered, just 5 are taken and the player keeps
    // the other 5.
    const uint32_t given = std::min<uint32_t>(request.ItemCnt, missing);
    const auto paid = me.spend(request.ItemTid, given);
    if (!paid) return me.refuse(NetError::NotItemCnt);
    const auto share = count(*guild, me, quest, aim, given);
    me.send(ResGuildQuestAdditem{
        .AddGuildQuestInfo = quest.progress, .AddGuildQuestMemberInfo = share, .UseItemInfo = {paid}});
}

ON_REQUEST(ReqGuildQuestComplete) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    const GuildQuest quest = openQuest(*guild, request.QuestTid);
    // An objective returned here is one still unmet. As the quest is known to be open by then,
    // null can mean nothing but that all aims are met.
    if (!quest.row || guildObjective(me, request.QuestTid)) return me.refuse();
    // For a growth quest this date closes it, so a second request no longer finds it open, and the
    // next call of questsOf() moves on to the following quest.
    quest.progress->quest_complete_dt = Server::date();
    me.send(ResGuildQuestComplete{.GuildQuestinfo = quest.progress, .GuildInfo = guild->data.Guildinfo});
    guild->sendAll(NotiGuildQuestComplete{.QuestTid = request.QuestTid});
    reward(*guild, *quest.row);
}

// Overwrites the guild's three counters but not the members' shares, so the shares need not add up
// to them afterwards. Reaching the goals this way does not complete the quest; the leader still
// has to claim it.
ON_REQUEST(ReqGM_SetGuildQuestProgress) {
    Guild* guild = findGuild(me.server, *request.ullGuildGsn);
    const GuildQuest quest = guild ? openQuest(*guild, request.uiGuildQuestTID) : GuildQuest();
    if (!isOperator(me.account) || !quest.row) return me.refuse();
    quest.progress->quest_progress_1 = request.uiProgress_1;
    quest.progress->quest_progress_2 = request.uiProgress_2;
    quest.progress->quest_progress_3 = request.uiProgress_3;
    quest.progress->progress_upd_dt = Server::date();
    me.send(ResGM_SetGuildQuestProgress{.ullGuildGsn = guild->gsn(), .guildQuestinfo = quest.progress});
}

// Its quests begin anew.
ON_REQUEST(ReqTest_ResetGuildDatas) {
    // A guild number of 0 means the operator's own guild.
    Guild* guild = request.GuildGsn == 0u ? guildOf(me) : findGuild(me.server, uint64_t(*request.GuildGsn));
    if (!isOperator(me.account) || !guild) return me.refuse();
    // Drops progress and shares alike. The next call of questsOf() fills the list again, starting
    // with the first growth quest.
    guild->extra<ResGetGuildQestInfo>() = {};
    me.send(ResTest_ResetGuildDatas{.Success = true});
}

ON(killed, countForGuild, Character& me, const Unit& monster) {
    countKills(me, monster.tid, 1);
}

// Those who are not with the player hunt for the guild now and then.
ON(ticked, huntForGuild, Server& server, float) {
    // No monster dies for these hunts: the kills go straight to countKills(), without the killed
    // event. The first hunt comes after 12 seconds, and one held at 12.3 sets the next to 24.3.
    constexpr double kPause = 12;  // seconds
    struct Hunt {
        double next = kPause;
    };
    Hunt& hunt = server.extra<Hunt>();
    if (server.time() < hunt.next) return;
    hunt.next = server.time() + kPause;
    constexpr uint32_t kPrey[] = {14001, 14002, 14003};
    // Each companion rolls its own prey and number. Prey that no open quest asks for counts for
    // nothing.
    for (Character* companion : companionsOf(server))
        countKills(*companion, kPrey[size_t(server.roll(0, std::size(kPrey) - 1))],
                   uint32_t(server.roll(1, 2)));
}

}  // namespace halvard::practice
