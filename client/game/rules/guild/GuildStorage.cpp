/*
 * Selects what the guild's storage has on offer, has sold and has yet to hand out, and calculates
 * the fees on sales and on divisions of money. The selections read the storage store anew on each
 * call and compare dates with limits from the config table. The amounts are worked out from
 * percentages of the same table, and the two division functions share one rounded rate so that
 * their results fit together.
 */
#include "client/game/rules/guild/GuildStorage.h"

#include <cmath>
#include <unordered_map>

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_storage.h"

namespace halvard::UIGuildHelper {
namespace {

// Keeps the order of the records; the predicate gets the record itself, not its handle.
template <class T>
Records<T> chosenFrom(const Records<T>& records, auto isWanted) {
    Records<T> chosen;
    std::ranges::copy_if(records, std::back_inserter(chosen),
                         [&](const auto& record) { return isWanted(*record); });
    return chosen;
}

// A missing config row means 0 percent, so no fee is taken.
float percentOf(std::string_view row) {
    const auto config = LowDataMgr::GetConfigInfo(row);
    return config ? config->ConfigValuePer : 0;
}

int64_t timeToBuy() {
    return LowDataMgr::GetConfigValue("DeleteTime_GuildStorageSellList");
}

// Turns the percentage into a fraction with two decimals, which also removes the float error: 5
// percent gives 0.05, and 5.4 percent gives 0.05 as well.
double divisionRate() {
    return std::round(double(divisionFee() * 0.01f) * 100) / 100;
}

}  // namespace

bool isOnOffer(const GuildStorageSellInfo& sale) {
    return halvard::isOnOffer(sale, timeToBuy(), UILogic::serverTime());
}

// Time and limit are read once, so all offers are judged by the same moment.
Records<GuildStorageSellInfo> offersOfStorage() {
    const DateTime now = UILogic::serverTime();
    return chosenFrom(
        GuildStorageStore::instance()->listGuildStorageSellInfo,
        [&, time = timeToBuy()](const auto& sale) { return halvard::isOnOffer(sale, time, now); });
}

// There may be thousands of purchases, and those that wait are mostly the last.
std::vector<GuildSale> salesToSettle() {
    const auto storage = GuildStorageStore::instance();
    std::vector<GuildSale> sales;
    // Maps a sale's gsn to its index in the result for as long as its purchase has not been found.
    // An index stays valid while the vector grows, and a gsn that turns up twice is listed once.
    std::unordered_map<uint64_t, size_t> places;
    for (const auto& sale : storage->listGuildStorageSellInfo)
        if (isUnsettled(*sale) && places.emplace(sale->guild_storage_sell_gsn, sales.size()).second)
            sales.push_back({sale});
    const auto& purchases = storage->listGuildStorageSellHistoryInfo;
    // Runs from the back and stops as soon as each sale has its purchase. Erasing the place makes
    // the last purchase of a gsn win; a sale without any keeps an empty one.
    for (auto purchase = purchases.rbegin(); purchase != purchases.rend() && !places.empty(); ++purchase)
        if (const auto place = places.find((*purchase)->guild_storage_sell_gsn); place != places.end()) {
            sales[place->second].purchase = *purchase;
            places.erase(place);
        }
    return sales;
}

// Needs no purchases and so spares the search through them.
size_t countSalesToSettle() {
    const auto storage = GuildStorageStore::instance();
    return size_t(std::ranges::count_if(storage->listGuildStorageSellInfo,
                                        [](const auto& sale) { return isUnsettled(*sale); }));
}

Records<GuildStorageAcquireInfo> lootToReceive() {
    const DateTime now = UILogic::serverTime();
    auto loot =
        chosenFrom(GuildStorageStore::instance()->listGuildStorageAcquireInfo,
                   [&, time = timeToReceive()](const auto& one) { return isWaiting(one, time, now); });
    // Sorts by the parsed date, and loot of the same date keeps the order of the store.
    std::ranges::stable_sort(loot, {}, [](const auto& one) { return UILogic::GetDate(one->item_reg_dt); });
    return loot;
}

std::vector<GuildKill> killsWithLoot() {
    // Grouped by kill beforehand, so that each kill below needs one lookup instead of a pass over
    // all loot.
    std::unordered_map<uint64_t, Records<GuildStorageAcquireInfo>> loot;
    for (const auto& one : GuildStorageStore::instance()->listGuildStorageAcquireInfo)
        loot[one->monster_contribution_gsn].push_back(one);
    const int64_t time = LowDataMgr::GetConfigValue("DeleteTime_GuildStorageGetList");
    std::vector<GuildKill> kills;
    // A kill is left out if no loot refers to it or if its list date fails the check against the
    // setting.
    for (const auto& kill : GuildStore::instance()->GuildMonsterContributionInfoList)
        if (const auto left = loot.find(kill->monster_contribution_gsn);
            left != loot.end() && UILogic::IsVaildDate(*kill->list_reg_dt, time))
            kills.push_back({kill, left->second});
    return kills;
}

int64_t timeToReceive() {
    return LowDataMgr::GetConfigValue("GuildGetItemPickUpTime");
}

int64_t timeToSettle() {
    return LowDataMgr::GetConfigValue("DeleteTime_GuildStorageAddfiareList");
}

// The fee is rounded to a whole number: at 10 percent, 250 leaves 225. The minimum keeps the
// unsigned subtraction from wrapping if the rate is above 100.
uint64_t proceedsOf(uint64_t salePrice) {
    const float fee = percentOf("GuildStorageItemBuyCostRate") * float(salePrice) * 0.01f;
    return salePrice - std::min(salePrice, uint64_t(std::nearbyint(fee)));
}

float divisionFee() {
    return percentOf("GuildDistributionFeeRate");
}

// The fee comes on top of what the members get and is cut to a whole number: at 5 percent, 100
// each for 10 members share 1000 and cost 1050.
GuildDivision divisionOf(uint64_t each, size_t members) {
    const uint64_t shared = each * members;
    return {shared, uint64_t(divisionRate() * double(shared))};
}

// Takes the fee out of the balance first and then divides, rounding down both times. At 5 percent,
// a balance of 1000 leaves 952, so 10 members get 95 each, which costs 950 + 47 = 997. The test
// for zero keeps both divisions from dividing by zero.
uint64_t mostForEach(uint64_t balance, size_t members) {
    const double all = double(balance);
    return balance && members ? uint64_t(all / (divisionRate() * all + all) * all) / members : 0;
}

}  // namespace halvard::UIGuildHelper
