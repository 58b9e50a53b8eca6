#pragma once

// The player's progress in the small game, which the device keeps. Summons cost coins and bring things; only
// selling these brings points, and only a new run brings coins again.

#include <optional>

#include "client/game/rules/gacha/DealMarks.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "engine/core/Reflect.h"
#include "engine/objects/Action.h"

namespace halvard {

struct MiniGachaRewardItemData {
    uint32_t ItemId = 0, ItemCnt = 0;
    uint32_t Grade = 0;  // always 0, but stored
    FIELDS(MiniGachaRewardItemData, ItemId, ItemCnt, Grade)
};

struct MiniSummon {
    std::vector<GachaPrize> prizes;
    eGachaRewardType event = eGachaRewardType::None;  // or Bonus or Award
    GachaPrize award;
};

struct MiniGameUserInfo {
    std::string id;       // in the ranking
    int32_t MyMoney = 0;  // the points of this run
    int32_t GameCoin = 0;
    std::vector<MiniGachaRewardItemData> MyItems;     // one entry for each kind; sold ones stay
    uint32_t CurrentMaxMoney = 0;                     // the points at the last sale
    uint32_t TotalMaxMoney = 0;                       // the most that the ranking was told
    bool GetBonusGame = false, GetAwardGame = false;  // no more of these in this run
    FIELDS(MiniGameUserInfo, id, MyMoney, GameCoin, MyItems, CurrentMaxMoney, TotalMaxMoney, GetBonusGame,
           GetAwardGame)

    static MiniGameUserInfo& instance();  // needs the tables

    std::optional<MiniSummon> StartGame();  // nothing without enough coins
    std::vector<GachaPrize> DrawBonus(size_t emblem);
    bool SellAllItem();  // false if there was nothing of value
    // After a sale: tells the ranking a new best, and calls back in any case.
    void UpdateRank(Action<> told = {});
    void ResetGame();  // a new run; what is not sold is lost
    void SaveData() const;

private:
    GachaPrize AddItem(GachaPrize prize);
};

}  // namespace halvard
