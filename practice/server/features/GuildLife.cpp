// What a guild does: its texts and mark, donations, attendance, hostile guilds and saved places.

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/SavedPlaces.h"

namespace halvard::practice {
namespace {

// As attendances name the day that they count for
std::string today() {
    // The day turns at the reset hour and not at midnight, so the clock is put back by that many
    // hours. With a reset at 5, 04:00 on the 2nd gives 23:00 on the 1st, and still counts for the
    // 1st.
    return Server::date(-3600.0 * TimeMgr::ResetTimeH());
}

// Only the first ten characters, the date, are compared; the time of day after them does not
// matter.
bool isToday(std::string_view attendance) {
    return attendance.substr(0, 10) == today().substr(0, 10);
}

// The items among up to three rewards of a row.
Records<ItemInfo> receive(Character& me, const auto& row) {
    // Each item is given to the character here, not just listed, so this may be called only once
    // for each reward. Rewards of another type are passed over.
    Records<ItemInfo> gained;
    const auto take = [&](uint32_t type, uint32_t item, uint64_t count) {
        if (eRewardType(type) == eRewardType::Item) gained.push_back(me.gain(item, count));
    };
    take(row.RewardType1, row.RewardID1, row.RewardCount1);
    take(row.RewardType2, row.RewardID2, row.RewardCount2);
    take(row.RewardType3, row.RewardID3, row.RewardCount3);
    return gained;
}

// Names the two fields of a member's record that belong to one kind of donation, so that the same
// code can count all four.
struct DonationCount {
    Opt<uint32_t> GuildMemberInfo::*count;
    Opt<std::string> GuildMemberInfo::*date;
};
// DonationType of a row is the index into this, so the order must stay as in the table's types.
// ReqGuildDonation refuses a type beyond the end before anything is looked up here.
constexpr DonationCount kDonationCounts[] = {
    {&GuildMemberInfo::normal_donation_cnt, &GuildMemberInfo::last_normal_donation_dt},
    {&GuildMemberInfo::happy_donation_cnt, &GuildMemberInfo::last_happy_donation_dt},
    {&GuildMemberInfo::senior_donation_cnt, &GuildMemberInfo::last_senior_donation_dt},
    {&GuildMemberInfo::special_donation_cnt, &GuildMemberInfo::last_special_donation_dt}};

// Adds up all kinds, as the daily limit holds for them together. Counts are not cleared at the
// turn of the day, so one with an older date is left out: 2 normal ones today and 3 happy ones
// yesterday give 2.
uint32_t donationsToday(const GuildMemberInfo& member) {
    uint32_t count = 0;
    for (const auto& kind : kDonationCounts)
        if (isOfToday(*(member.*kind.date))) count += member.*kind.count;
    return count;
}

// Call beginWeek first: this sets last_contribution_dt to now, after which last week's
// contributions could no longer be told from this week's.
void noteDonation(GuildMemberInfo& member, const GuildLowData::GuildDonationInfo& row) {
    const auto& [count, date] = kDonationCounts[row.DonationType];
    // Has to come before the date is overwritten. A count of 3 from yesterday becomes 0 here and 1
    // on the next line.
    if (!isOfToday(*(member.*date))) member.*count = 0;
    member.*count += 1;
    member.*date = member.last_contribution_dt = Server::date();
    member.weekly_donation_contribution += row.GetGuildExp;
    member.total_donation_contribution += row.GetGuildExp;
}

// Those who attend today, and how many did the day before.
GuildAttendanceCntInfo& attendanceOf(const Guild& guild) {
    GuildAttendanceCntInfo& counts = *guild.data.GuildAttendanceCntinfo;
    // The first call of a new day moves the count over and starts again: with 5 in today_cnt,
    // yesterday_cnt becomes 5 and today_cnt 0. Later calls on that day find today's date and leave
    // both alone.
    if (!isToday(*counts.reg_dt)) counts.yesterday_cnt = std::exchange(counts.today_cnt, uint64_t(0));
    counts.reg_dt = today();
    return counts;
}

// The reward depends on how many attended before, not on today's count, so all who attend on one
// day get the same.
Records<ItemInfo> rewardForAttendance(Character& me, uint64_t membersYesterday) {
    Row<GuildLowData::GuildAttendanceInfo> best;
    for (auto step : GuildLowData::GuildAttendanceInfoList)
        if (!best || step->NeedMemberCount <= membersYesterday) best = step;
    return best ? receive(me, *best) : Records<ItemInfo>();
}

// Shared by declaring a guild hostile and taking that back, which differ only in the flag and the
// type of the reply.
template <class Reply>
void setAlert(Character& me, uint64_t target, bool isHostile) {
    Guild* guild = guildLedBy(me);
    const Guild* other = findGuild(me.server, target);
    // guildLedBy has already refused the request, so a second refusal must not follow. An unknown
    // guild or one's own is refused here.
    if (!guild) return;
    if (!other || other == guild) return me.refuse();
    const auto alert = setHostile(*guild, *other, isHostile);
    me.send(Reply{.GuildAlertinfo = alert});
    guild->sendAll(NotiGuildAlertInfo{.GuildAlertinfo = alert}, &me);
}

// A change by a leader, of which the others hear.
template <class Reply>
void tellPlace(Character& me, const Guild& guild, const Rec<GuildMemoryPositionInfo>& place) {
    // The places' functions give none when they could not do what was asked, and that becomes the
    // refusal here, for all three handlers that use this.
    if (!place) return me.refuse();
    me.send(Reply{.GuildMemoryPositioninfo = place});
    guild.sendAll(NotiGuildMemoryPositionData{.listGuildMemoryPositionInfo = {place}}, &me);
}

}  // namespace

// The guild is const, yet its records change, as it holds them by reference. Members who never
// contributed have an empty date and are skipped. The date itself stays, so calling this again in
// the same week just zeroes the same members again.
void beginWeek(const Guild& guild) {
    for (const auto& member : guild.data.listGuildMemberInfo)
        if (!member->last_contribution_dt->empty() && !isOfThisWeek(*member->last_contribution_dt))
            member->weekly_contribution = member->weekly_donation_contribution = 0;
}

Rec<GuildAlertInfo> setHostile(Guild& guild, const Guild& other, bool isHostile) {
    auto& alerts = guild.data.listGuildAlertInfo;
    auto alert = findBy(alerts, &GuildAlertInfo::alert_guild_gsn, other.gsn());
    // There is one entry for each other guild, which is used again when the hostility ends or
    // returns, and is never removed here.
    if (!alert) alert = alerts.emplace_back(makeRec<GuildAlertInfo>());
    // Refreshes name, mark, ranking and the rest on each change; the gsn is not among what
    // describe fills in, so it follows separately.
    describe(other, *alert);
    alert->alert_guild_gsn = other.gsn();
    // 0 while hostile and 1 once it is over. Only the date that belongs to the change is set, and
    // the other keeps its old value.
    alert->state_type = uint32_t(!isHostile);
    (isHostile ? alert->alert_reg_dt : alert->alert_del_dt) = Server::date();
    return alert;
}

ON_REQUEST(ReqGetGuildInfo) {
    const Guild* guild = guildOf(me);
    // A character may only ask for its own guild in this way.
    if (!guild || guild->gsn() != request.GuildGsn) return me.refuse();
    // Before the reply, so that the list does not show last week's contributions as this week's.
    beginWeek(*guild);
    me.send(ResGetGuildInfo{.Guildinfo = guild->data.Guildinfo,
                            .listGuildMemberInfo = guild->data.listGuildMemberInfo,
                            .listGuildAlertInfo = guild->data.listGuildAlertInfo});
}

ON_REQUEST(ReqGuildInfoModify) {
    const Guild* guild = guildLedBy(me);
    if (!guild) return;
    GuildInfo& info = guild->info();
    // Compared before the fields are overwritten below, or no change would ever be seen.
    const bool isNewMark = info.MarkIconId != request.MarkIconId || info.MarkBackId != request.MarkBackId;
    info.JoinType = request.JoinType;
    info.MarkIconId = request.MarkIconId;
    info.MarkBackId = request.MarkBackId;
    info.GuildNoticeMsg = request.Notice;
    info.Introduce = request.Introduce;
    me.send(ResGuildInfoModify{.Guildinfo = guild->data.Guildinfo});
    guild->sendAll(NotiGuildInfoModify{.Guildinfo = guild->data.Guildinfo}, &me);
    // Plates are seen outside the guild too, so they are shown anew for every member who is
    // playing, but only if the mark differs.
    if (isNewMark)
        for (Character* member : guild->playing()) showMark(*member);
}

ON_REQUEST(ReqSetGuildLinkPath) {
    const Guild* guild = guildLedBy(me);
    if (!guild) return;
    guild->info().line_url = request.LinkPath;
    me.send(ResSetGuildLinkPath{.ChangeGuildInfo = guild->data.Guildinfo});
    guild->sendAll(NotiChangeGuildLink{.GuildLinkPath = request.LinkPath}, &me);
}

ON_REQUEST(ReqGuildCommentModify) {
    // NoAssign is enough, so any member may do this; guildLedBy serves to refuse those without a
    // guild.
    const Guild* guild = guildLedBy(me, eGuildPosition::NoAssign);
    if (!guild) return;
    const auto member = guild->member(me.cuid());
    // This is the guild's own record and not a copy, so the change lasts and later lists show it.
    member->guild_member_comment = request.Comment;
    me.send(ResGuildCommentModify{.GuildMemberinfo = member});
    guild->sendAll(NotiGuildInfoAndMemberInfo{.listGuildMemberInfo = {member}}, &me);
}

// Every day

ON_REQUEST(ReqGuildDonation) {
    // All checks come before the payment, so that a refused donation costs nothing. Then the
    // donation is noted and the guild gains its exp before the reply is built, which therefore
    // shows the new state.
    Guild* guild = guildOf(me);
    const auto row = GuildLowData::GuildDonationInfoList.find(request.SelectTid);
    if (!guild || !row || row->DonationType >= std::size(kDonationCounts)) return me.refuse();
    // Must precede noteDonation, which renews the date that beginWeek goes by.
    beginWeek(*guild);
    const auto member = guild->member(me.cuid());
    // With a limit of 3, the fourth donation of the day is refused, whatever its kind.
    if (donationsToday(*member) >= LowDataMgr::GetConfigValue("GuildDailyDonationCount")) return me.refuse();
    const auto cost = me.spend(row->DonationCostItem, row->DonationCostCount);
    if (!cost) return me.refuse(NetError::NotItemCnt);
    noteDonation(*member, *row);
    guild->gainExp(row->GetGuildExp);
    me.send(ResGuildDonation{.listUseItem = {cost},
                             .listGetItem = receive(me, *row),
                             .Guildinfo = guild->data.Guildinfo,
                             .GuildMemberinfo = member});
    guild->sendAll(
        NotiGuildInfoAndMemberInfo{.Guildinfo = guild->data.Guildinfo, .listGuildMemberInfo = {member}}, &me);
    countForQuests(me, eQuestCompleteType_GuildDonation);
}

ON_REQUEST(ReqGuildAttendance) {
    const Guild* guild = guildOf(me);
    if (!guild) return me.refuse();
    const auto member = guild->member(me.cuid());
    // A newcomer's unset date never matches, so it can attend at once.
    if (isToday(*member->AttendanceDT)) return me.refuse();
    // Set before guildDataFor is called, since that copies this date into the reply.
    member->AttendanceDT = today();
    // Brings the counters to today before the increment; otherwise the first attendance of a day
    // would be added to the count of the day before.
    GuildAttendanceCntInfo& counts = attendanceOf(*guild);
    counts.today_cnt += 1;
    me.send(ResGuildAttendance{.GuildAttendanceinfo = guildDataFor(*guild, me)->GuildAttendanceinfo,
                               .listItemInfo = rewardForAttendance(me, counts.yesterday_cnt),
                               .GuildAttendanceCntinfo = guild->data.GuildAttendanceCntinfo});
    guild->sendAll(NotiGuildAttendanceCntInfo{.GuildAttendanceCntinfo = guild->data.GuildAttendanceCntinfo,
                                              .ullCuid = me.cuid()},
                   &me);
}

// Hostile guilds

ON_REQUEST(ReqGuildAlertAdd) {
    setAlert<ResGuildAlertAdd>(me, request.GuildGsn, true);
}

ON_REQUEST(ReqGuildAlertDel) {
    setAlert<ResGuildAlertDel>(me, request.GuildGsn, false);
}

// Saved places

ON_REQUEST(ReqAddGuildMemoryPosition) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    const auto place = savePlace(me, guild->data.listGuildMemoryPositionInfo, request.Slot, request.TItle);
    // Before tellPlace, so that the reply and the notice already name who saved it.
    if (place) place->reg_unit_gsn = me.cuid();
    tellPlace<ResAddGuildMemoryPosition>(me, *guild, place);
}

// Any Commander or Master may clear or rename a place, not just the one who saved it.
ON_REQUEST(ReqGuildMemoryPositionRemove) {
    if (const Guild* guild = guildLedBy(me, eGuildPosition::Commander))
        tellPlace<ResGuildMemoryPositionRemove>(
            me, *guild, clearPlace(guild->data.listGuildMemoryPositionInfo, request.Slot));
}

ON_REQUEST(ReqGuildMemoryPositionNameChange) {
    if (const Guild* guild = guildLedBy(me, eGuildPosition::Commander))
        tellPlace<ResGuildMemoryPositionNameChange>(
            me, *guild, renamePlace(guild->data.listGuildMemoryPositionInfo, request.Slot, request.Title));
}

ON_REQUEST(ReqGuildMemoryPositionSlotChange) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    // Two slots change at once, so this answers with a list and does not go through tellPlace. An
    // empty list means that nothing was swapped.
    const auto places = swapPlaces(guild->data.listGuildMemoryPositionInfo, request.Slot_1, request.Slot_2);
    if (places.empty()) return me.refuse();
    me.send(ResGuildMemoryPositionSlotChange{.listGuildMemoryPositioninfo = places});
    guild->sendAll(NotiGuildMemoryPositionData{.listGuildMemoryPositionInfo = places}, &me);
}

ON_REQUEST(ReqGuildMemoryPositionTeleport) {
    // Every member may travel to a saved place, whatever its rank; only changing them takes a
    // Commander.
    const Guild* guild = guildOf(me);
    if (!guild) return me.refuse();
    travelToPlace<ResGuildMemoryPositionTeleport>(
        me, placeAt(guild->data.listGuildMemoryPositionInfo, request.Slot), request.UseItemId);
}

}  // namespace halvard::practice
