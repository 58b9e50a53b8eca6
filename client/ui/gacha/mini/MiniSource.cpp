#include "client/ui/gacha/mini/MiniSource.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/MiniGameGachaLowData.h"

namespace halvard {

using MiniGameGachaLowData::MiniGameItemInfoList;

GachaPrize miniPrize(uint32_t item, uint64_t count) {
    const auto row = MiniGameItemInfoList.find(item);
    if (!row) return {};
    return {.kind = GachaPrize::Equipment,
            .tid = item,
            .count = count,
            .grade = row->ItemGrade,
            .name = GetLocale(row->ItemName),
            .icon = std::string(row->IconResouce)};
}

std::vector<GachaPrize> miniStrip(const GachaPrize& prize, size_t faces) {
    constexpr uint32_t lastArm = 70;  // the other items are only hidden awards
    std::vector<Row<MiniGameGachaLowData::MiniGameItemInfo>> arms;
    for (const auto row : MiniGameItemInfoList)
        if (row->TID <= lastArm && row->ItemGrade <= uint8_t(eGrade::Hero)) arms.push_back(row);
    return stripAround(prize, faces, [&arms](uint32_t grade) {
        const auto row = randomRow(arms, [grade](auto arm) { return !grade || arm->ItemGrade == grade; });
        return row ? miniPrize(row->TID) : GachaPrize();
    });
}

std::vector<GachaPrize> MiniBonus::rewards() const {
    const auto first = rewards_.begin() + ptrdiff_t(shown_ * kRewards);
    return {first, first + ptrdiff_t(kRewards)};
}

void MiniBonus::endTurn(Action<bool> isTold) const {
    ++shown_;
    isTold(true);
}

std::string_view MiniBonus::stopSound(const GachaPrize& prize) const {
    if (prize.grade >= uint32_t(eGrade::Hero)) return "Direct_Gacha_40";
    return prize.grade == uint32_t(eGrade::Rare) ? "Direct_Gacha_09" : "Direct_Gacha_08";
}

Reel::Run MiniBonus::itemRun(int place) const {
    return {.speed = 2000,
            .slowdown = 0,
            .faces = 6 + 4 * place,
            .lastFaces = 4,
            .brake = 0.8f,
            .brakeFrom = 2,
            .brakeTo = 5};
}

}  // namespace halvard
