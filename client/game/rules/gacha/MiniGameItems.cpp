/*
 * Loads the tables of the small game and draws prizes from them by their rates. A draw goes
 * through three tables: a gacha row names a group of results, a row of that group names an item,
 * and the item's row gives what a card shows. LoadEquipTableData must come first, as everything
 * else reads the sheets it fills.
 */
#include "client/game/rules/gacha/MiniGameItems.h"

#include "client/data/BinarySheet.h"
#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/RandomRow.h"
#include "client/data/SheetContent.h"
#include "client/data/TableFiles.h"
#include "client/data/tables/MiniGameGachaLowData.h"
#include "client/game/rules/gacha/GachaStrip.h"
#include "engine/core/Log.h"

namespace halvard {

using namespace MiniGameGachaLowData;

void MiniGame::LoadEquipTableData() {
    const std::initializer_list<SheetBase*> sheets = {&MiniGameConfigInfoList, &MiniGameGachaInfoInfoList,
                                                      &MiniGameDropResultInfoList, &MiniGameItemInfoList};
    // The try lies inside the loop, so a sheet that is missing or unreadable is logged and left
    // empty while the others still load.
    for (SheetBase* sheet : sheets) try {
            const std::string name = std::string(sheet->layout().name) + "_Binary";
            auto text = tableFiles().resource("UI/MiniGame/" + name);
            if (!text) throw SheetError(name + " is missing");
            sheet->load(readSheetAsset(sheet->layout(), std::move(*text)));
        } catch (const SheetError& error) {
            logError(error.what());
            sheet->clear();
        }
}

// A missing row gives 0, which callers cannot tell from a stored 0.
uint32_t MiniGame::GetConfig(uint32_t id) {
    const auto row = MiniGameConfigInfoList.find(id);
    return row ? row->Value : 0;
}

// The grade and texts come from the game's own item table, not from the one that prizeOf uses. An
// unknown item gives an empty prize.
GachaPrize MiniGame::GetEquipInfo(uint32_t item, uint64_t count) {
    const auto row = MiniGameItemInfoList.find(item);
    if (!row) return {};
    return {.kind = GachaPrize::Equipment,
            .tid = item,
            .count = count,
            .grade = row->ItemGrade,
            .name = GetLocale(row->ItemName),
            .icon = std::string(row->IconResouce)};
}

// The first of the fitting rows at which their rates add up to a number drawn below a million.
static auto drawRow(const auto& rows, auto rate, auto fits) {
    const auto drawn = uint64_t(randomInt(0, 1'000'000));
    uint64_t sum = 0;
    // Only fitting rows add to the sum, as the rate is added after the test. With rates of 300,000
    // and 700,000, a drawn 300,000 takes the first row and 300,001 the second. If the rates end
    // below the number drawn, the result is an empty row, which callers must check.
    for (const auto row : rows)
        if (fits(*row) && (sum += (*row).*rate) >= drawn) return row;
    return std::ranges::range_value_t<decltype(rows)>();
}

// A BonusGroup of 0 admits rows of every group, and the prize then counts 1; the row's ResultCount
// applies only when a group is named.
GachaPrize MiniGame::GetGachaItem(GachaType type, uint8_t BonusGroup) {
    const auto gacha = drawRow(MiniGameGachaInfoInfoList, &MiniGameGachaInfoInfo::Rate, [=](const auto& row) {
        return row.GachaType == type && (!BonusGroup || row.BonusGroup == BonusGroup);
    });
    if (!gacha) return {};
    // The second draw is made afresh among the results of the chosen group, so the rates of each
    // group add up on their own.
    const auto drop = drawRow(MiniGameDropResultInfoList, &MiniGameDropResultInfo::ResultRate,
                              [&](const auto& row) { return row.ResultGroupID == gacha->GachaDropResult; });
    return drop ? GetEquipInfo(drop->ItemID, BonusGroup ? gacha->ResultCount : 1) : GachaPrize();
}

std::vector<GachaPrize> MiniGame::GetStrip(const GachaPrize& prize, size_t faces) {
    constexpr uint32_t lastArm = 70;  // the other items are only hidden awards
    std::vector<Row<MiniGameItemInfo>> arms;
    for (const auto row : MiniGameItemInfoList)
        if (row->TID <= lastArm && row->ItemGrade <= uint8_t(eGrade::Hero)) arms.push_back(row);
    return stripAround(prize, faces, [&arms](uint32_t grade) {
        // There is no second try with any grade here, unlike in stripOf: if a grade has no arm,
        // stripAround repeats the face before.
        const auto row = randomRow(arms, [grade](auto arm) { return !grade || arm->ItemGrade == grade; });
        return row ? GetEquipInfo(row->TID) : GachaPrize();
    });
}

}  // namespace halvard
