/*
 * Decides what the player may do about a past fight, until when, and what stands in the way. The
 * fight's result picks the branch throughout: a win leads to mockery, and the other results are
 * treated by the rules of revenge. followUpOf tells whether there is a follow-up at all, so ask it
 * before the others, which do not single out assists. A refusal is a text number, and 0 means that
 * nothing is in the way.
 */
#include "client/ui/pvp/PvpFollowUps.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/MyAccount.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/pvp.h"
#include "client/ui/teleport/TeleportLogic.h"

namespace halvard::UIPVPHelper {
namespace {

// Without a limit in the configuration there is none.
bool isTimeUp(const PvpListInfo& fight, DateTime (*end)(DateTime), uint32_t limitRow) {
    // Counts from the last change of the record. A date that cannot be parsed never runs out, and
    // the exact end still counts as in time.
    const auto changed = DateTime::parse(*fight.last_upd_dt);
    return changed && LowDataMgr::GetConfigInfo(limitRow) && UILogic::serverTime() > end(*changed);
}

uint32_t revengeRefusal(const PvpListInfo& fight) {
    constexpr uint32_t notFromHere = 10004619, otherServer = 19000570, tooLate = 10004629;
    // The order decides which single reason the player reads: place first, then server, price and
    // time.
    if (UILogic::GetLastServerType() != EServerType::eST_Game) return notFromHere;
    // Area 0 means that no area is recorded and passes; any other must be known to the stage
    // tables.
    if (fight.pvp_area != 0u && !LowDataMgr::GetStageAreaInfo(*fight.pvp_area)) return notFromHere;
    if (fight.enemy_channel_id != UILogic::GetMyAccountUnitChannelID()) return otherServer;
    if (!isPaymentPossible(RevengeType::Revenge)) return texts::tooExpensive;
    return isOver(fight) ? tooLate : 0;
}

uint32_t mockeryRefusal(const PvpListInfo& fight) {
    constexpr uint32_t mockedAlready = 10004618, tooLate = 10004628, notThere = 10004620;
    // Has to come before isOver, which is also true for a mocked loser; the other way round the
    // player would read that it is too late.
    if (fight.pvp_option_cnt != 0u) return mockedAlready;
    if (isOver(fight)) return tooLate;
    const auto area = LowDataMgr::GetStageAreaInfo(*fight.pvp_area);
    // A recorded area must exist and allow mockery; for area 0 the lookup's result does not
    // matter.
    if (fight.pvp_area != 0u && !(area && area->UsePVPMocking)) return notThere;
    return isPaymentPossible(RevengeType::Tease) ? 0 : texts::tooExpensive;
}

}  // namespace

std::optional<RevengeType> followUpOf(const PvpListInfo& fight) {
    if (fight.ePvpResult == EPvpResult::ePR_Win) return RevengeType::Tease;
    // The prison's hunters are recognised by nickname alone.
    if (fight.ePvpResult != EPvpResult::ePR_Lose || isEqualPrisonHunterText(*fight.enemy_nickname))
        return std::nullopt;
    return RevengeType::Revenge;
}

DateTime endOfFollowUp(const PvpListInfo& fight) {
    // Starts from the day the fight was recorded, whereas isOver starts from the last change, so
    // the two can differ.
    const DateTime date = UILogic::GetDate(*fight.pvp_list_reg_dt);
    return fight.ePvpResult == EPvpResult::ePR_Win ? GetRemainTeaseTime(date) : GetRemainRevengeTime(date);
}

bool isOver(const PvpListInfo& fight) {
    // A single mockery ends the matter, whereas used revenges do not count here: only time ends a
    // revenge.
    if (fight.ePvpResult == EPvpResult::ePR_Win)
        return fight.pvp_option_cnt != 0u || isTimeUp(fight, GetRemainTeaseTime, PVPTeaseLimitTimeTID);
    return isTimeUp(fight, GetRemainRevengeTime, PVPRevengeUseLimitTimeTID);
}

uint32_t followUpRefusal(const PvpListInfo& fight) {
    return fight.ePvpResult == EPvpResult::ePR_Win ? mockeryRefusal(fight) : revengeRefusal(fight);
}

}  // namespace halvard::UIPVPHelper
