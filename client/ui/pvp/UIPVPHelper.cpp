/*
 * Answers questions about fights between players from configuration rows, the ranking table and
 * the player's own data; it keeps no state. Costs take two steps: a RevengeType picks a
 * configuration row, and that row's value is the id of an item or an amount. Results and points
 * are looked up in small arrays whose order must match their enums. The prison functions choose
 * between a real nickname and a general name, by the server's type and the tendencies of both
 * sides.
 */
#include "client/ui/pvp/UIPVPHelper.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/RankingLowData.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/units.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/world/units/Unit.h"

namespace halvard::UIPVPHelper {

namespace {

// Gives the id of a configuration row, not of an item; GetItemInfo and GetItemCount still have to
// resolve it.
uint32_t costItemRow(RevengeType type) {
    return type == RevengeType::Tease ? PVPTeaseCostItemTID : PVPRevengeCostItemTID;
}

// The rows hold whole seconds: 3600 becomes one hour.
TimeSpan configuredTime(uint32_t configTid) {
    return TimeSpan::fromSeconds(double(GetConfigValue(configTid)));
}

}  // namespace

int64_t GetConfigValue(uint32_t configTid) {
    return LowDataMgr::GetConfigValue(configTid);
}

Row<ItemLowData::ItemInfoInfo> GetItemInfo(uint32_t configTid) {
    // The configured value is itself the id of the item, hence the two lookups.
    return LowDataMgr::GetItemInfo(uint32_t(GetConfigValue(configTid)));
}

uint64_t GetItemCount(uint32_t configTid) {
    return InventoryStore::instance()->GetItemCount(uint64_t(GetConfigValue(configTid)));
}

std::string_view GetPVPResultSpriteName(EPvpResult result) {
    // Indexed by the value of EPvpResult: 0 defeat, 1 victory, 2 help. A value outside these gives
    // an empty name, also a negative one, which becomes a huge size_t.
    constexpr std::string_view sprites[] = {"pvp_record_defeat", "pvp_record_victory", "pvp_record_help"};
    return size_t(result) < std::size(sprites) ? sprites[size_t(result)] : "";
}

std::string GetPVPResultText(EPvpResult result) {
    // The order is again that of EPvpResult and not of the text ids, so sorting the ids would swap
    // defeat and victory.
    constexpr uint32_t texts[] = {10000237, 10000236, 10000238};  // defeat, victory, assist
    return size_t(result) < std::size(texts) ? GetLocale(texts[size_t(result)]) : "";
}

int64_t GetPVPPoint(ePVPPointType type) {
    // Must keep the order of ePVPPointType; a new kind needs its row at the same place, or it
    // yields 0 or the points of another.
    constexpr uint32_t rows[] = {LastAttack_PVPPointTID, Support1_PVPPointTID, Support2_PVPPointTID,
                                 Support3_PVPPointTID, Death_PVPPointTID};
    return size_t(type) < std::size(rows) ? GetConfigValue(rows[size_t(type)]) : 0;
}

Row<ItemLowData::ItemInfoInfo> GetItemInfo(RevengeType type) {
    return GetItemInfo(costItemRow(type));
}

uint32_t GetCost(RevengeType type) {
    return uint32_t(
        GetConfigValue(type == RevengeType::Tease ? PVPTeaseCostCountTID : PVPRevengeCostCountTID));
}

bool isPaymentPossible(RevengeType type) {
    // Owning exactly the cost is enough: 3 of 3 pays, 2 of 3 does not. A cost of 0 can be paid
    // with nothing.
    return GetItemCount(costItemRow(type)) >= GetCost(type);
}

DateTime GetRemainRevengeTime(DateTime fight) {
    // The result is the moment at which the right ends, not the time left. With a limit of 86400
    // seconds it is one day after the fight.
    return fight + configuredTime(PVPRevengeUseLimitTimeTID);
}

DateTime GetRemainTeaseTime(DateTime fight) {
    return fight + configuredTime(PVPTeaseLimitTimeTID);
}

std::vector<RankingBuffInfo> GetPVPRankingBuffInfoList() {
    std::vector<RankingBuffInfo> bands;
    for (auto reward : LowDataMgr::GetRankingReward(RankingType)) {
        const auto ranks = reward->Ranking.ids();
        // The band below needs at least a first rank, so a reward without ranks is left out.
        if (ranks.empty()) continue;
        const std::string buffs = UIFormula::GetSkillContinuanceTextValueColor(
            UIFormula::SkillContinuanceIDProcess(reward->SkillContinuanceID),
            eSkillContinuanceTextType::CommaSpace, eGetSkillContinuanceType::PVPRankingReward);
        // Two ids are the ends of a band, so 4 and 10 give ranks 4 to 10. With any other number of
        // ids the first stands for both ends, so a single 1 gives 1 to 1.
        bands.push_back(
            {ranks[0], ranks[ranks.size() == 2 ? 1 : 0], buffs.empty() ? GetLocale(texts::none) : buffs});
    }
    return bands;
}

bool isPrisonStage() {
    return UILogic::GetLastServerType() == EServerType::eST_Inter_Prison;
}

ePrisionUserMsgType GetPrisonStageTargetType(int32_t targetTendency) {
    // A tendency of exactly 0 counts as lawful. This comes before the look at the player's own
    // side, so a lawful target is a hunter to everybody.
    if (targetTendency >= 0) return ePrisionUserMsgType::Hunter;
    return NetData::instance()->MainUserInfo->iTendency < 0 ? ePrisionUserMsgType::Prisoner
                                                            : ePrisionUserMsgType::NickName;
}

std::string GetPrisonTargetNameStr(const std::string& nickname, int32_t tendency) {
    constexpr uint32_t hunter = 10000496, prisoner = 10000497;
    // In prison, a target at -50 is a prisoner to a player at -10, but keeps its nickname for a
    // player at 10. Elsewhere the tendency plays no part.
    const auto type = isPrisonStage() ? GetPrisonStageTargetType(tendency) : ePrisionUserMsgType::NickName;
    if (type == ePrisionUserMsgType::NickName) return nickname;
    return GetLocale(type == ePrisionUserMsgType::Hunter ? hunter : prisoner);
}

std::string GetPrisonTargetNameStr(const Ref<Unit>& unit) {
    return unit ? GetPrisonTargetNameStr(unit->MyUnitInfo->NickName, unit->MyUnitInfo->iTendency) : "";
}

bool isEqualPrisonHunterText(std::string_view nickname) {
    constexpr uint32_t hunter = 1000000001;
    // Without the first test an empty nickname would pass for a hunter whenever the text is empty
    // too.
    return !nickname.empty() && nickname == LowDataMgr::GetLocaleServerText(hunter);
}

}  // namespace halvard::UIPVPHelper
