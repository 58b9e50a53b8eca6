/*
 * Runs the small game on one shared record, which is written back as a whole after each step. A
 * summon pays coins and adds to the items, a sale turns the items into points, and UpdateRank then
 * compares the points with the best so far. The tables must be loaded first, as a new player's
 * coins come from them.
 */
#include "client/game/rules/gacha/MiniGameUserInfo.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/tables/MiniGameGachaLowData.h"
#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "engine/objects/Engine.h"
#include "engine/services/Random.h"
#include "engine/text/DateTime.h"

namespace halvard {

using MiniGame::GetConfig;

static const std::string miniGameKey = "MiniGameUserInfo";

static std::string GetUniqueId() {
    const DateTime now = DateTime::now();
    std::string id = "U";
    for (int part : {now.month(), now.day(), now.minute(), now.second(), now.timeOfDay().milliseconds(),
                     randomInt(1, 999)})
        id += std::to_string(part);
    return id;
}

// Takes the id of a configuration row, not the rate itself. A row with 250000 comes true about
// once in four times.
static bool isDrawn(uint32_t chance) {
    return uint32_t(randomInt(0, 1'000'000)) <= GetConfig(chance);
}

MiniGameUserInfo& MiniGameUserInfo::instance() {
    return onlyInstance<MiniGameUserInfo>([](MiniGameUserInfo& user) {
        user = loadRecord<MiniGameUserInfo>(miniGameKey);
        // An empty id means that there is no stored progress to go on with.
        if (!user.id.empty()) return;
        user = {.id = GetUniqueId(), .GameCoin = int32_t(GetConfig(MiniGame::MostCoins))};
    });
}

void MiniGameUserInfo::SaveData() const {
    preferences().setText(miniGameKey, toJson(*this));
    preferences().save();
}

// However many it shows, one is added.
GachaPrize MiniGameUserInfo::AddItem(GachaPrize prize) {
    if (!prize) return prize;
    auto entry = std::ranges::find(MyItems, prize.tid, &MiniGachaRewardItemData::ItemId);
    if (entry == MyItems.end()) entry = MyItems.insert(entry, {.ItemId = prize.tid});
    entry->ItemCnt = saturatingAdd(entry->ItemCnt, 1);
    return prize;
}

std::optional<MiniSummon> MiniGameUserInfo::StartGame() {
    constexpr int prizes = 5;
    const uint32_t cost = GetConfig(MiniGame::SummonCost);
    if (GameCoin < int64_t(cost)) return std::nullopt;
    MiniSummon summon;
    for (int i = 0; i < prizes; ++i)
        if (auto prize = AddItem(MiniGame::GetGachaItem(MiniGame::Summon))) summon.prizes.push_back(prize);
    // A summon has at most one extra: the hidden award is only tried when no bonus came. If its
    // draw gives nothing, the event stays None.
    if (!GetBonusGame && isDrawn(MiniGame::BonusChance))
        summon.event = eGachaRewardType::Bonus;
    else if (!GetAwardGame && isDrawn(MiniGame::AwardChance))
        summon.award = AddItem(MiniGame::GetGachaItem(MiniGame::HiddenAward));
    if (summon.award) summon.event = eGachaRewardType::Award;
    GameCoin -= int32_t(cost);
    SaveData();
    return summon;
}

std::vector<GachaPrize> MiniGameUserInfo::DrawBonus(size_t emblem) {
    constexpr uint8_t groups[] = {3, 4, 6};
    std::vector<GachaPrize> drawn;
    // The emblem must be 0, 1 or 2. It picks both the number of draws and the group: emblem 1
    // reads row 6 and draws from group 4.
    for (uint32_t left = GetConfig(MiniGame::BonusCount + uint32_t(emblem)); left > 0; --left)
        if (auto prize = AddItem(MiniGame::GetGachaItem(MiniGame::Bonus, groups[emblem])))
            drawn.push_back(prize);
    SaveData();
    return drawn;
}

bool MiniGameUserInfo::SellAllItem() {
    uint64_t earned = 0;
    for (auto& item : MyItems) {
        // The count is cleared even if the item has no row. Three of an item at 200 points add
        // 600.
        const uint64_t count = std::exchange(item.ItemCnt, 0);
        if (const auto row = MiniGameGachaLowData::MiniGameItemInfoList.find(item.ItemId))
            earned = saturatingAdd(earned, count * row->ItemPoint);
    }
    MyMoney = saturatingAdd(MyMoney, earned);
    SaveData();
    return earned > 0;
}

void MiniGameUserInfo::UpdateRank(Action<> told) {
    CurrentMaxMoney = uint32_t(std::max(MyMoney, 0));
    const bool isBest = CurrentMaxMoney > TotalMaxMoney;
    if (isBest) TotalMaxMoney = CurrentMaxMoney;
    SaveData();
    // An equal score is no new best, so the callback runs at once. Otherwise it waits for the
    // ranking's answer, whatever that says.
    if (!isBest) return told();
    MiniGameRankHelper::InsertScore(id, TotalMaxMoney, [told](bool) { told(); });
}

// Id and best score are read before the old record is replaced. Whatever isn't named here falls
// back to its default, so items, points and both flags go.
void MiniGameUserInfo::ResetGame() {
    *this = {.id = id, .GameCoin = int32_t(GetConfig(MiniGame::MostCoins)), .TotalMaxMoney = TotalMaxMoney};
    SaveData();
}

}  // namespace halvard
