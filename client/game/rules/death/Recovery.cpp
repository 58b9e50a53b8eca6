/*
 * Turns the records of deaths into losses that can still be bought back, and prices each by its
 * age. openLosses reads DeathStore and drops what is too old; offerFor finds the cost row of one
 * loss, and offerBy picks the price for the time that has passed. Both compare with the server
 * time at the moment of the call, so a loss that was listed earlier can get an empty offer later.
 */
#include "client/game/rules/death/Recovery.h"

#include <algorithm>
#include <string>

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/PVPLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/items.h"

namespace halvard {

RecoveryTerms RecoveryTerms::of(eLossType type) {
    // Joins the prefix and the name to one key, such as EXPRestoreMaxTime or EquipRestoreMaxTime.
    const auto value = [&](const char* name) {
        const std::string prefix = type == eLossType::Exp ? "EXPRestore" : "EquipRestore";
        return LowDataMgr::GetConfigValue(prefix + name);
    };
    // The values are matched by position, so they must keep the order of the members of
    // RecoveryTerms.
    return {TimeSpan::fromSeconds(double(value("DefaultTime"))),
            TimeSpan::fromSeconds(double(value("MaxTime"))),
            uint32_t(value("SlotDefaultCount")),
            uint32_t(value("SlotMaxCount")),
            {uint32_t(value("SlotBuyCostItemID")), uint64_t(value("SlotBuyCostItemCount"))}};
}

// The piece is kept aside until then.
static bool isKeptAside(uint64_t gsn) {
    const auto piece = gsn ? InventoryStore::instance()->GetEquipment(gsn) : nullptr;
    return piece && !isInInventory(*piece);
}

std::vector<Loss> openLosses(eLossType type) {
    std::vector<Loss> losses;
    const auto store = DeathStore::instance();
    if (type == eLossType::Exp) {
        for (const auto& slot : store->RestoreExpInfos)
            if (slot->ullLossExp != 0)
                losses.push_back({type, slot->SlotId, slot->ullLossExp, 0, UILogic::GetDate(*slot->DeathDT)});
    } else {
        for (const auto& slot : store->RestoreEquipInfos)
            if (isKeptAside(slot->EquipmentGsn))
                losses.push_back(
                    {type, slot->SlotId, 0, slot->EquipmentGsn, UILogic::GetDate(*slot->DeathDT)});
    }
    // A death exactly wholeTime ago is already dropped, in step with offerBy, which makes no offer
    // when nothing is left.
    const DateTime oldest = UILogic::serverTime() - RecoveryTerms::of(type).wholeTime;
    std::erase_if(losses, [&](const Loss& loss) { return loss.death <= oldest; });
    return losses;
}

uint64_t cashPriceOf(uint32_t basePrice, float ratePerMinute, double minutesLeft) {
    constexpr float percent = 0.01f;
    // With a base of 100, a rate of 2 and 30 minutes this is 30 * 200 * 0.01f. As a float 0.01 is
    // slightly too small, so the result lies just under 60, is cut to 59 and gives a price of 159.
    // Computing in other types can change prices by one.
    const double surcharge = minutesLeft * double(float(basePrice) * ratePerMinute) * double(percent);
    // The clamp keeps the conversion defined: a negative surcharge becomes 0, and 1e18 still fits
    // into 64 bits.
    return basePrice + uint64_t(std::clamp(surcharge, 0., 1e18));
}

static RecoveryOffer offerBy(const auto& cost, const Loss& loss) {
    using enum RecoveryOffer::eSelectState;
    const auto terms = RecoveryTerms::of(loss.type);
    const DateTime now = UILogic::serverTime();
    const TimeSpan left = loss.death + terms.wholeTime - now;
    if (left <= TimeSpan()) return {};
    const TimeSpan normalLeft = loss.death + terms.normalTime - now;
    if (normalLeft > TimeSpan()) return {GoldFlorin, {cost.NormalCostItem, cost.NormalCostCount}};
    // Cash is charged for the minutes until the whole time ends. With a normal time of 1 hour, a
    // whole time of 24 and a death 2 hours ago, that is 22 hours or 1320 minutes. At the very end
    // of the normal time only the base price is due.
    const double minutes = normalLeft < TimeSpan() ? left.totalMinutes() : 0;
    return {OnlyCash,
            {cost.CashCostItem, cashPriceOf(cost.CashCostCount, cost.CashCostCountUpPerMin, minutes)}};
}

static uint32_t freeRecoveriesLeft(uint32_t daily) {
    const auto& used = *DeathStore::instance()->m_RestoreExpCountInfo;
    const bool isNewDay = UILogic::IsDateCheckHour(TimeMgr::ResetTimeH(), *used.LastUpdateDT);
    // The smaller number is subtracted so that the unsigned result cannot wrap: 5 used of 3 a day
    // leaves 0.
    return isNewDay ? daily : daily - std::min<uint32_t>(used.FreeCnt, daily);
}

static RecoveryOffer offerForExp(const Loss& loss) {
    using enum RecoveryOffer::eSelectState;
    const auto cost = LowDataMgr::GetDeathExpRestoreCostInfo(UILogic::CharacterLv());
    if (!cost) return {};
    const auto offer = offerBy(*cost, loss);
    const uint32_t free = freeRecoveriesLeft(cost->FreeRestoreCount);
    // A free recovery replaces only the normal price. Once the normal time is over the loss costs
    // cash, even if free ones are left.
    return offer.state == GoldFlorin && free > 0 ? RecoveryOffer{OnlyFree, {}, free} : offer;
}

// The price depends on the grade, kind and present enchantment of the piece. If the piece or a row
// is not found, the offer stays empty.
static RecoveryOffer offerForEquipment(const Loss& loss) {
    const auto piece = InventoryStore::instance()->GetEquipment(loss.equipment);
    const auto row = piece ? LowDataMgr::GetEquipInfo(piece->Tid) : nullptr;
    const auto cost =
        row ? LowDataMgr::GetDeathEquipRestoreCostInfo(row->ItemGrade, row->CategoryKind, piece->Enchant)
            : nullptr;
    return cost ? offerBy(*cost, loss) : RecoveryOffer();
}

RecoveryOffer offerFor(const Loss& loss) {
    return loss.type == eLossType::Exp ? offerForExp(loss) : offerForEquipment(loss);
}

double percentOfLevel(uint64_t exp) {
    // The row is looked up by total experience. If its NeedExp is 200, a loss of 50 gives 25.
    const auto level = LowDataMgr::GetExpInfo(NetData::instance()->MainUserInfo->ullExp);
    return level && level->NeedExp != 0 ? double(exp) / double(level->NeedExp) * 100 : 0;
}

}  // namespace halvard
