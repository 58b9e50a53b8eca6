/*
 * Answers questions about the player's guild: rank and legion, level and experience, alerts,
 * attendance and donations, and whether data must be requested again. Most answers are worked out
 * on the spot from the guild store, the player's own member record and the level table, and fall
 * back to none, 0 or false without a guild. Two things are remembered between calls, in one shared
 * gate: when a request was last let through, and whether the first request for a leader has been
 * dealt with.
 */
#include "client/game/rules/guild/UIGuildHelper.h"

#include "client/data/Codes.h"
#include "client/data/GuildLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "engine/objects/Time.h"

namespace halvard {

namespace {

// May be null, so each caller here tests it before use.
Rec<GuildInfo> ownGuild() {
    return GuildStore::instance()->m_GuildInfo;
}

// Only alerts with state_type 0 count as active.
bool hasActiveAlert(auto matches) {
    return std::ranges::any_of(GuildStore::instance()->GuildAlertInfos,
                               [&](const auto& alert) { return alert->state_type == 0 && matches(*alert); });
}

// State shared by all callers: one time for every kind of cooldown, and the mark of the first
// request.
struct GuildRequestGate : Singleton<GuildRequestGate> {
    double CoolTimeCheck = 0;
    bool isCheckServerCallFirstRequest = false;
};

}  // namespace

// A number above Master counts as no position, so an unknown value from the server cannot pass as
// a leader in IsGuildLeader.
eGuildPosition UIGuildHelper::GetGuildMyPosition() {
    const auto me = ownMember();
    const auto position = eGuildPosition(me && ownGuild() ? *me->guild_position : 0);
    return position <= eGuildPosition::Master ? position : eGuildPosition::None;
}

eGuildLegion UIGuildHelper::GetGuildMyLegion() {
    const auto me = ownMember();
    const auto legion = eGuildLegion(me ? *me->guild_legion : 0);
    return legion <= eGuildLegion::Legion5 ? legion : eGuildLegion::None;
}

// Relies on the order of the positions: Commander and whatever ranks above it.
bool UIGuildHelper::IsGuildLeader() {
    return GetGuildMyPosition() >= eGuildPosition::Commander;
}

// Needs a raid with at least one party. Then a guild leader, the master of the raid or the master
// of one of its parties may take part.
bool UIGuildHelper::IsGuildRaidChat() {
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo;
    if (!ownGuild() || !raid || raid->sGuildRaidPartyInfoList.empty()) return false;
    const uint64_t me = NetData::instance()->MainUserInfo->Cuid;
    return IsGuildLeader() || raid->ullGuildRaidMasterCuid == me ||
           findBy(raid->sGuildRaidPartyInfoList, &SGuildRaidPartyInfo::ullPartyMasterCuid, me);
}

bool UIGuildHelper::IsGuildDungeonStage() {
    const uint32_t tid = NetData::instance()->MainUserInfo->LastStageId;
    const auto stage = LowDataMgr::GetStageInfoInfo(tid);
    return tid != 0 && stage && eMapType(stage->MapType) == eMapType::GuildDungeon;
}

// 0 stands for no guild and must not match, or players without a guild would belong together.
bool UIGuildHelper::IsMyGuildGSN(uint64_t GuildGsn) {
    const auto guild = ownGuild();
    return GuildGsn != 0 && guild && guild->GuildGsn == GuildGsn;
}

bool UIGuildHelper::IsMyGuild(std::string_view guildName) {
    const auto guild = ownGuild();
    return !guildName.empty() && guild && guild->GuildName == guildName;
}

bool UIGuildHelper::IsAlertGuild(uint64_t guildGsn) {
    return hasActiveAlert([&](const auto& alert) { return alert.alert_guild_gsn == guildGsn; });
}

bool UIGuildHelper::IsAlertGuild(std::string_view guildName) {
    return !guildName.empty() &&
           hasActiveAlert([&](const auto& alert) { return alert.GuildName == guildName; });
}

uint32_t UIGuildHelper::GetGuildLevel() {
    return uint32_t(std::max(GuildLevel(), 0));
}

// -1 tells a missing level from a real one; GetGuildLevel turns it into 0 for callers that need an
// unsigned number.
int32_t UIGuildHelper::GuildLevel() {
    const auto level = ownLevel();
    return level ? int32_t(level->GuildLevel) : -1;
}

// Walks up the levels until the next total lies above the given one. With totals of 100 and 300,
// 150 lies between them and gives (150 - 100) / 200 = 0.25. The list has to be in ascending order,
// and an empty one gives 0.
float UIGuildHelper::GetGuildExpRate(uint64_t inTotalExp) {
    uint64_t lower = 0, upper = 0;
    for (auto level : GuildLowData::GuildLevelInfoList) {
        lower = std::exchange(upper, level->GuildTotalExp);
        if (inTotalExp < upper) break;
    }
    return upper > lower ? float(inTotalExp - lower) / float(upper - lower) : 0;
}

// The share of what the current level needs. It is not capped at 1, and a level that needs nothing
// gives 0 instead of a division by zero.
double UIGuildHelper::GetGuildExp(uint64_t inTargetExp) {
    const auto level = ownLevel();
    return level && level->NeedGuildExp != 0 ? double(inTargetExp) / double(level->NeedGuildExp) : 0;
}

// Finds the first level with exactly that number of legions, or 0 if no level has it.
uint32_t UIGuildHelper::GetLegionOpenLv(int32_t inLegionNum) {
    for (auto level : GuildLowData::GuildLevelInfoList)
        if (level->GuildLegionCount == inLegionNum) return level->GuildLevel;
    return 0;
}

// An attendance names the day that it counts for; its hour says nothing.
bool UIGuildHelper::IsAttendanceDate(std::string_view inStrDT) {
    // Text that is not a date gives false, as if attendance were already done.
    const auto last = DateTime::parse(inStrDT);
    if (!last) return false;
    const TimeSpan resetHour{TimeMgr::ResetTimeH() * TimeSpan::perHour};
    // A day starts at the reset hour. With a reset at 5, 03:00 on the 2nd still belongs to the
    // 1st, so an attendance for the 1st gives false until 05:00 and true from then on.
    return (NetData::instance()->ServerTime() - resetHour).date() != last->date();
}

// Also true if there is no guild or no readable join date. Otherwise it is the opposite of the
// check that clears the donation counts below.
bool UIGuildHelper::IsJoinDayCheck() {
    const auto me = ownMember();
    const auto joined = me && ownGuild() ? DateTime::parse(me->guild_join_dt) : std::nullopt;
    return !joined || !UILogic::IsDateCheckHour(TimeMgr::ResetTimeH(), *joined);
}

// Writes the zeros into the member's record. Each kind is judged by its own last time, so one may
// be cleared while another stands.
void UIGuildHelper::UpdateGuildDonationCurrentCnt() {
    const auto me = ownMember();
    if (!me) return;
    const auto reset = [](Opt<uint32_t>& count, std::string_view lastTime) {
        if (UILogic::IsDateCheckHour(TimeMgr::ResetTimeH(), lastTime)) count = 0;
    };
    reset(me->normal_donation_cnt, me->last_normal_donation_dt);
    reset(me->happy_donation_cnt, me->last_happy_donation_dt);
    reset(me->senior_donation_cnt, me->last_senior_donation_dt);
    reset(me->special_donation_cnt, me->last_special_donation_dt);
}

uint32_t UIGuildHelper::GetGuildDonationCurrentCnt() {
    // Must come before the sum, or donations from before the reset would still be counted.
    UpdateGuildDonationCurrentCnt();
    const auto me = ownMember();
    return me ? me->normal_donation_cnt + me->happy_donation_cnt + me->senior_donation_cnt +
                    me->special_donation_cnt
              : 0;
}

// More than a question: a false answer starts the cooldown anew. With a cooldown of 5 and a last
// pass at 100, a call at 104 gives true, and one at 105 gives false and sets the time to 105. The
// time is shared, so a pass for one kind also holds up the others.
bool UIGuildHelper::IsCoolTime(ECooltimeDefine inCoolTimeType) {
    double& lastPass = GuildRequestGate::instance().CoolTimeCheck;
    if (lastPass + double(inCoolTimeType) > Time::now()) return true;
    lastPass = Time::now();
    return false;
}

// True means that the data at hand will do. If none is held the cooldown is ignored, and with
// false the caller is expected to make the request, for which the time is set here.
bool UIGuildHelper::isFreshEnough(bool isHeld, ECooltimeDefine inCoolTimeType) {
    if (isHeld && IsCoolTime(inCoolTimeType)) return true;
    GuildRequestGate::instance().CoolTimeCheck = Time::now();
    return false;
}

void UIGuildHelper::ServerCallFirstRequestInfo() {
    // The mark is set before the rank is looked at, so a call by a member who is no leader uses it
    // up too. Later calls do nothing until the mark is cleared.
    if (std::exchange(GuildRequestGate::instance().isCheckServerCallFirstRequest, true) || !IsGuildLeader())
        return;
    const uint64_t guild = NetData::instance()->MainUserInfo->GuildGsn;
    UILogic::ServerGuildRequireInfo(guild, {});
    UILogic::ServerGuildInvitationInfo(guild, {});
}

// Lets the next ServerCallFirstRequestInfo go through again.
void UIGuildHelper::OnClearServerCallCheckValue() {
    GuildRequestGate::instance().isCheckServerCallFirstRequest = false;
}

}  // namespace halvard
