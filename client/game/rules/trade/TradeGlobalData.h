#pragma once

// What the character has marked on the players' market. The server keeps the marks.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Reflect.h"

namespace halvard {

struct TradeSaveData {
    std::vector<uint32_t> MarkList;
    FIELDS(TradeSaveData, MarkList)
};

class TradeGlobalData {
public:
    void LoadData(const std::string& json);  // at the character login; before, nothing can be marked

    std::vector<uint32_t> GetData() const { return JsonData ? JsonData->MarkList : std::vector<uint32_t>(); }
    bool IsData(uint32_t inTid) const;
    static size_t ExchangeMarketBookMarkMaxCnt();
    // Tell whether it has changed; TradeUpdateEvent follows when the server has it.
    bool AddMark(uint32_t inMarkData);
    bool RemoveTid(uint32_t inTid);
    // These in place of all others, without that event
    void SaveData(const std::vector<uint32_t>& inMarkList);

    // The player's own offers may be asked for again then, by the engine's clock; after a login at once.
    double TradeMarketCoolTime = 0;

private:
    void SaveData() const;

    std::optional<TradeSaveData> JsonData;
};

}  // namespace halvard
