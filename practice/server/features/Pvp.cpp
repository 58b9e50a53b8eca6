// Fights between players: their records, points and losses, and what may follow them.

#include "practice/server/features/Pvp.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/pvp/PvpSettings.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/death.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/CityScores.h"
#include "practice/server/features/Crime.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Strangers.h"
#include "practice/server/features/Teleports.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using enum EPvpResult;

// One list for the whole server. Each entry is a PvpDetailInfo turned into text by toSaved, and
// the list records of everybody in that fight refer to it by pvp_detail_gsn.
struct FightDetails {
    std::vector<std::string> records;
    FIELDS(FightDetails, records)
};

// What others have done to somebody, by Cuid, until it has been left alone for a while.
struct Wounds {
    // Summed over all blows of the same attacker, and emptied after a long enough pause or at
    // death.
    std::map<uint64_t, uint32_t> damage;
    // Server time, in seconds, of the latest blow from anyone.
    double last = 0;
};

// Lives only while a defeat is being handled and does not own the character. The points are filled
// in after sorting, since they depend on the rank.
struct Winner {
    Character* self;
    uint32_t damage;
    int32_t points;
};

// The points are added as they are given, so a defeat lowers the total only when its setting is
// negative. A result that is neither a win nor a defeat counts as an assist.
void count(Character& me, EPvpResult result, int32_t points) {
    PvpInfo& totals = pvpTotals(me);
    totals.pvp_point += points;
    (result == ePR_Win ? totals.win_cnt : result == ePR_Lose ? totals.death_cnt : totals.assist_cnt) += 1;
    totals.last_pvp_dt = totals.last_upd_dt = Server::date();
}

// Each side gets a record of its own, with its own serial and seen from its own side, while the
// detail serial is shared by them all.
Rec<PvpListInfo> addRecord(Character& me, const Character& enemy, EPvpResult result, uint64_t detail) {
    constexpr size_t most = 50;
    constexpr uint32_t hunterText = 1000000001;
    const auto record = makeRec<PvpListInfo>();
    record->pvp_list_gsn = me.server.newSerial();
    record->pvp_detail_gsn = detail;
    record->unit_gsn = me.cuid();
    record->ePvpResult = result;
    // Without an area for the last stage, pvp_area is left unset.
    if (const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(me.user().LastStageId))
        record->pvp_area = area->TID;
    record->enemy_channel_id = Server::kChannel;
    record->enemy_unit_gsn = enemy.cuid();
    record->enemy_unit_id = enemy.tid;
    // Both must hold: a prisoner with a tendency below 0 is named as usual, and so is anyone
    // outside. The serial and unit id are stored even for a hidden enemy, as mockery and revenge
    // look the enemy up by serial.
    const bool isHunter = isInPrison(enemy) && enemy.user().iTendency >= 0;  // who has no name there
    record->enemy_nickname = isHunter ? std::string(LowDataMgr::GetLocaleServerText(hunterText)) : enemy.name;
    if (const Guild* guild = isHunter ? nullptr : guildOf(enemy)) {
        record->enemy_guild_gsn = guild->gsn();
        record->enemy_guild_name = guild->info().GuildName;
        record->enemy_guild_mark_icon_id = guild->info().MarkIconId;
        record->enemy_guild_mark_background_id = guild->info().MarkBackId;
    }
    record->pvp_option_cnt = 0;
    record->pvp_list_reg_dt = record->last_upd_dt = Server::date();
    auto& records = me.saved.listPvpListInfo;
    // New records go to the back, so the front one is the oldest. With 50 in the list it makes
    // room, and the list is at 50 again afterwards.
    if (records.size() >= most) records.erase(records.begin());
    return records.emplace_back(record);
}

// The killer, and then up to three others who have done most.
std::vector<Winner> winnersOver(Character& dead, Character& killer) {
    constexpr uint32_t pointRows[] = {UIPVPHelper::LastAttack_PVPPointTID, UIPVPHelper::Support1_PVPPointTID,
                                      UIPVPHelper::Support2_PVPPointTID, UIPVPHelper::Support3_PVPPointTID};
    std::vector<Winner> winners;
    // Attackers that the server cannot find any more are left out, and the next in damage moves up
    // into their rank.
    for (const auto& [cuid, damage] : dead.extra<Wounds>().damage)
        if (Character* one = dead.server.character(cuid)) winners.push_back({one, damage, 0});
    // The pair compares the killer flag before the damage, so a killer who did 10 still comes
    // before a helper who did 900. The rest follow with the greatest damage first.
    std::ranges::sort(winners, std::greater(),
                      [&](const Winner& one) { return std::pair(one.self == &killer, one.damage); });
    winners.resize(std::min(winners.size(), std::size(pointRows)));
    // The rank picks the setting: the first row belongs to the last blow, the others to the
    // helpers in order.
    for (size_t i = 0; i < winners.size(); ++i) winners[i].points = int32_t(setting(pointRows[i]));
    // Cleared only after the list is built from it, so that the next fight starts from nothing. A
    // second call for the same death would find no winners.
    dead.extra<Wounds>() = {};
    return winners;
}

// Needs at least one winner, as the first is read without a check; the caller returns early on an
// empty list.
void nameWinners(PvpDetailInfo& detail, const std::vector<Winner>& winners) {
    // The fields come in by reference because the message has separate numbered ones for each
    // helper instead of a list.
    const auto name = [](const Winner& one, auto& gsn, auto& unit, auto& nickname, auto& damage,
                         auto& points) {
        gsn = one.self->cuid(), unit = one.self->tid, nickname = one.self->name;
        damage = one.damage, points = one.points;
    };
    name(winners[0], detail.winner_unit_gsn, detail.winner_unit_id, detail.winner_nickname,
         detail.winner_total_damage, detail.winner_change_point);
    if (winners.size() > 1)
        name(winners[1], detail.assistor_unit_gsn_1, detail.assistor_unit_id_1, detail.assistor_nickname_1,
             detail.assistor_total_damage_1, detail.assistor_change_point_1);
    if (winners.size() > 2)
        name(winners[2], detail.assistor_unit_gsn_2, detail.assistor_unit_id_2, detail.assistor_nickname_2,
             detail.assistor_total_damage_2, detail.assistor_change_point_2);
    if (winners.size() > 3)
        name(winners[3], detail.assistor_unit_gsn_3, detail.assistor_unit_id_3, detail.assistor_nickname_3,
             detail.assistor_total_damage_3, detail.assistor_change_point_3);
}

// What the loser has lost; some of its money goes to the winner.
void nameLosses(PvpDetailInfo& detail, Character& dead, NotiDeathPenalty& notice) {
    constexpr uint64_t share = 50, most = 500;
    // A fiftieth of the money, at most 500: 10000 loses 200, and 40000 would lose 800 but loses
    // 500. Below 50 the division gives 0 and nothing is spent.
    const uint64_t money = std::min(dead.count(kMoney) / share, most);
    if (money) notice.RemoveMoneyItem = dead.spend(kMoney, money);
    notice.CitizenRankingPointDropCnt = loseCityScore(dead);
    // One amount is both what the loser drops and what tellWinner later pays to the killer, so the
    // two cannot differ.
    detail.DeathPenaltyFlorinDropCnt = detail.WinnerGetItemCnt = money;
    detail.CitizenRankingPointDropCnt = notice.CitizenRankingPointDropCnt;
    // The lost experience and equipment are read from the notice, which must have been filled in
    // by then; of the equipment only the first piece is named.
    if (notice.AddRestoreExpInfo) detail.losser_loss_exp = notice.AddRestoreExpInfo->ullLossExp;
    if (!notice.listEquipmentInfo.empty())
        detail.losser_loss_equipment_id_1 = notice.listEquipmentInfo[0]->Tid;
}

void tellWinner(const Winner& winner, const Character& dead, const PvpDetailInfo& detail, bool isKiller) {
    Character& me = *winner.self;
    // Counted before the notice is filled, so that Pvpinfo exists and carries the new totals.
    count(me, isKiller ? ePR_Win : ePR_Assist, winner.points);
    NotiPvpInfoUpdate notice;
    notice.Pvpinfo = me.saved.Pvpinfo;
    notice.PvpListInfo = addRecord(me, dead, isKiller ? ePR_Win : ePR_Assist, detail.pvp_detail_gsn);
    // Helpers get points but no money, and a killer whose victim lost nothing gets no empty gain.
    if (isKiller && detail.WinnerGetItemCnt) notice.PvpGetItemInfo = me.gain(kMoney, detail.WinnerGetItemCnt);
    me.send(notice);
    if (isKiller)
        me.send(NotiPvpMessage{
            .ResultType = uint32_t(ePR_Win), .SenderNickName = me.name, .TargetNickName = dead.name});
}

// The rivals do not keep their triumph to themselves.
void gloat(const Character& winner, Character& loser) {
    constexpr double breath = 3;  // seconds
    if (!isStranger(winner)) return;
    // The winner's name is copied into the delayed task, so nothing of the winner is needed when
    // it runs.
    loser.server.after(breath, [&loser, name = winner.name] {
        NotiPvpMockeryToTarget mockery{.baseNotiPvpMockery = makeRec<BaseNotiPvpMockery>()};
        mockery.baseNotiPvpMockery->strSenderNickName = name;
        mockery.baseNotiPvpMockery->strTargetNickName = loser.name;
        mockery.strMessage = "The meadow is ours.";
        loser.send(mockery);
    });
}

// A record with another result is treated like a missing one. In this way only a won fight can be
// mocked and only a lost one avenged.
Rec<PvpListInfo> recordOf(const Character& me, uint64_t gsn, EPvpResult result) {
    const auto record = findBy(me.saved.listPvpListInfo, &PvpListInfo::pvp_list_gsn, gsn);
    return record && record->ePvpResult == result ? record : nullptr;
}

// addRecord starts the count at 0; mockery demands that it is still 0, while revenge compares it
// with a setting.
void useUp(PvpListInfo& record) {
    record.pvp_option_cnt += 1;
    record.pvp_option_dt = record.last_upd_dt = Server::date();
}

}  // namespace

PvpInfo& pvpTotals(Character& me) {
    auto& totals = me.saved.Pvpinfo;
    if (!totals) {
        totals = makeRec<PvpInfo>();
        // The counters are set to 0 here because count adds to them without looking whether they
        // hold a value.
        totals->pvp_point = totals->win_cnt = totals->assist_cnt = totals->death_cnt = 0;
    }
    return *totals;
}

ON(struckByPlayer, rememberWound, Character& victim, Character& attacker, int32_t damage) {
    constexpr double untilHealed = 30;  // seconds
    Wounds& wounds = victim.extra<Wounds>();
    const double now = victim.server.time();
    // The pause is measured from the previous blow, not the first: blows 20 seconds apart keep
    // adding up, but after 31 quiet seconds the old damage is dropped. The time is shared, so one
    // attacker's blow also keeps the damage of the others.
    if (now > wounds.last + untilHealed) wounds.damage.clear();
    wounds.last = now;
    wounds.damage[attacker.cuid()] += uint32_t(damage);
}

// After the losses of any death
ON(dying, recordDefeat, Character& dead, NotiDeathPenalty& notice) {
    Unit* killer = dead.stage->find(uint32_t(*notice.MeKillTargetinfo->AttackerSuid));
    // A killer who has left the stage, the dead character itself, a monster or a safe stage makes
    // no defeat, and the notice keeps just its ordinary losses. The check of the type is also what
    // makes the cast below valid.
    if (!killer || killer == &dead || killer->type != eUnitType::Player || isSafe(*dead.stage)) return;
    auto& winner = static_cast<Character&>(*killer);
    const auto winners = winnersOver(dead, winner);
    if (winners.empty()) return;

    PvpDetailInfo detail;
    // This serial joins the detail with the records of the loser and of each winner.
    detail.pvp_detail_gsn = dead.server.newSerial();
    detail.pvp_detail_reg_dt = Server::date();
    detail.losser_unit_gsn = dead.cuid(), detail.losser_unit_id = dead.tid,
    detail.losser_nickname = dead.name;
    detail.losser_change_point = int32_t(setting(UIPVPHelper::Death_PVPPointTID));
    nameWinners(detail, winners);
    nameLosses(detail, dead, notice);
    // The detail is turned into text here, so both steps that fill it have to come before; later
    // changes would not be saved.
    dead.server.extra<FightDetails>().records.push_back(toSaved(detail));

    // Must come before Pvpinfo is put into the notice, since a first fight creates the totals
    // here.
    count(dead, ePR_Lose, detail.losser_change_point);
    notice.Pvpinfo = dead.saved.Pvpinfo;
    notice.PvpListInfo = addRecord(dead, winner, ePR_Lose, detail.pvp_detail_gsn);
    dead.send(NotiPvpMessage{
        .ResultType = uint32_t(ePR_Lose), .SenderNickName = dead.name, .TargetNickName = winner.name});
    for (const Winner& one : winners) tellWinner(one, dead, detail, one.self == &winner);
    gloat(winner, dead);
}

ON_REQUEST(ReqPvpListInfo) {
    me.send(ResPvpListInfo{.pvpListInfoList = me.saved.listPvpListInfo});
}

ON_REQUEST(ReqPvpDetailInfo) {
    const auto record = findBy(me.saved.listPvpListInfo, &PvpListInfo::pvp_list_gsn, *request.ullPvpListGsn);
    // The details are read back one by one until the serial fits. The record is looked for in the
    // player's own list, so the fights of others cannot be asked for.
    for (const auto& saved : me.server.extra<FightDetails>().records) {
        const auto detail = makeRec<PvpDetailInfo>();
        fromSaved(saved, *detail);
        if (record && detail->pvp_detail_gsn == record->pvp_detail_gsn)
            return me.send(ResPvpDetailInfo{.ullPvpListGsn = request.ullPvpListGsn, .pvpDetailInfo = detail});
    }
    me.refuse();
}

// The texts are kept with the totals; the tease text is what ReqPvpMockery later sends to a loser.
ON_REQUEST(ReqSetPvpText) {
    PvpInfo& totals = pvpTotals(me);
    totals.win_text = request.WinText;
    totals.lose_text = request.LoseText;
    totals.tease_text = request.TeaseText;
    me.send(ResSetPvpText{.Pvpinfo = me.saved.Pvpinfo});
}

ON_REQUEST(ReqPvpMockery) {
    const auto record = recordOf(me, request.pvp_list_gsn, ePR_Win);
    if (!record || record->pvp_option_cnt != 0u) return me.refuse();
    ResPvpMockery reply{.ullPvpListGsn = request.pvp_list_gsn};
    reply.UseItemInfo = me.spend(uint32_t(setting(UIPVPHelper::PVPTeaseCostItemTID)),
                                 uint64_t(setting(UIPVPHelper::PVPTeaseCostCountTID)));
    // The payment comes before useUp, so a player who lacks the items can still mock the same
    // loser later.
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    useUp(*record);
    me.send(reply);
    Character* loser = me.server.character(*record->enemy_unit_gsn);
    // The win is used up even if the loser cannot be found; there is just nobody to tell.
    if (!loser) return;
    NotiPvpMockeryToTarget notice{.baseNotiPvpMockery = makeRec<BaseNotiPvpMockery>()};
    notice.baseNotiPvpMockery->strSenderNickName = me.name;
    notice.baseNotiPvpMockery->strTargetNickName = loser->name;
    notice.strMessage = pvpTotals(me).tease_text;
    loser->send(notice);
}

ON_STAGE_REQUEST(ReqPvpRevenge) {
    const auto record = recordOf(me, request.pvp_list_gsn, ePR_Lose);
    const Character* enemy = record ? me.server.character(*record->enemy_unit_gsn) : nullptr;
    // With a setting of 2, revenge is open at counts 0 and 1 and closed at 2.
    const bool isLeft = record && *record->pvp_option_cnt < setting(UIPVPHelper::PVPRevengeUseCountTID);
    // The order matters: mayFollow takes the enemy by reference and must not be reached without
    // one.
    if (!isLeft || !enemy || !mayFollow(me, *enemy)) return me.refuse();
    // The price is taken last, after every other reason to refuse, so a refused revenge costs
    // nothing.
    if (!me.take(uint32_t(setting(UIPVPHelper::PVPRevengeCostItemTID)),
                 uint64_t(setting(UIPVPHelper::PVPRevengeCostCountTID))))
        return me.refuse(NetError::NotItemCnt);
    useUp(*record);
    me.send(ResPvpRevenge{.PvpListInfo = record});
    // This leads to where the enemy is now, not to where the fight was, with 3 added to the third
    // coordinate.
    me.teleport(enemy->stage->tid, enemy->position + Vec3(0, 0, 3));
}

}  // namespace halvard::practice
