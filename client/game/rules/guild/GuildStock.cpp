/*
 * Lays out the guild's storage as one list of slots and answers questions about single goods and
 * currencies in it. The goods are gathered from four lists of the storage store, completed from
 * their table rows and sorted; free slots and slots for sale are then appended in that order. The
 * number of slots comes from two settings and from how many the guild has bought. Nothing is kept
 * between calls, so each one shows the stores as they are at that moment.
 */
#include "client/game/rules/guild/GuildStock.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/guild_storage.h"

namespace halvard::UIGuildHelper {
namespace {

using State = StockSlot::State;

// The value is clamped before it is narrowed: a setting of -1 becomes 0 and not over four billion
// slots.
uint32_t slotSetting(std::string_view row, int64_t usual) {
    return uint32_t(std::clamp<int64_t>(LowDataMgr::GetConfigValue(row, usual), 0, UINT16_MAX));
}

uint32_t mostForSale() {
    return slotSetting("GuildStorageSlotExpansionCount", 260);
}

// Capped at the number that is for sale, so that the unsigned subtraction in stockSlotsForSale
// cannot wrap: 300 bought of 260 count as 260.
uint32_t boughtSlots() {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    return guild ? std::min<uint32_t>(guild->guild_storage_slot_cnt, mostForSale()) : 0;
}

// Goods without a table row are left out.
void add(std::vector<StockSlot>& slots, bool isOffered, StockSlot good) {
    const LowMainObject row(ViewLowDataInfo{.Tid = good.ItemTid, .CurrentItemType = good.key.kind});
    if (!row.hasRow()) return;
    // A good that the filter leaves out still takes its slot, so the filter changes the order and
    // the look of the list but not its length.
    good.state = isOffered ? State::Vailed : State::NoTarget;
    good.ItemKind = row.CategoryKind();
    good.Grade = row.ItemGrade();
    good.Weight = row.ItemWeight();
    slots.push_back(good);
}

// Goes through all four lists whatever the filter is; the filter only decides the flag that add
// turns into a state.
void addGoods(std::vector<StockSlot>& slots, StockFilter filter) {
    using enum eItemType;
    const auto stock = GuildStorageStore::instance();
    const auto isShown = [filter](StockFilter own) { return filter == StockFilter::All || filter == own; };
    const bool equipment = isShown(StockFilter::Equip), runes = isShown(StockFilter::Soul),
               others = isShown(StockFilter::Etc);
    for (const auto& piece : stock->listGuildStorageEquipmentInfo)
        if (isInStock(*piece))
            add(slots, equipment,
                {.key = {eItemType_Equipment, piece->equipment_gsn},
                 .ItemTid = piece->equipment_id,
                 .Enchant = piece->enchant_grade,
                 .ElementId = piece->element_type,
                 .ElementEnchant = piece->element_grade,
                 .ItemCnt = 1});
    for (const auto& rune : stock->listGuildStorageRuneInfo)
        if (isInStock(*rune))
            add(slots, runes,
                {.key = {eItemType_Rune, rune->rune_gsn}, .ItemTid = rune->rune_id, .ItemCnt = 1});
    // Stacks are keyed by their item id, while the other three kinds of goods are keyed by a gsn
    // of their own.
    for (const auto& stack : stock->listGuildStorageItemInfo)
        if (isInStock(*stack))
            add(slots, others,
                {.key = ItemKey::ofStack(stack->item_id),
                 .ItemTid = stack->item_id,
                 .ItemCnt = stack->ullItemCount});
    for (const auto& jewel : stock->listGuildStorageGemInfo)
        if (isInStock(*jewel))
            add(slots, others,
                {.key = {eItemType_Jewel, jewel->gem_gsn},
                 .ItemTid = jewel->gem_id,
                 .Enchant = jewel->enchant_grade,
                 .ItemCnt = 1});
}

// Money comes first, then equipment, runes, jewels and the other kinds; among those the best.
auto orderOf(const StockSlot& good) {
    // The state leads, so goods that the filter leaves out follow all those it shows. Kinds below
    // 50100 are raised by that number to come after the first equipment: 20100 counts as 70200.
    // Grade, weight and enchantment are negated to put the highest first, and ~ItemCnt does the
    // same for an unsigned count, as ~5 is less than ~3. Money of the same rank compares equal and
    // keeps the order of the store.
    constexpr uint32_t cashGoods = 10200, normalGoods = 10100, firstEquipment = 50100;
    const int rank = good.ItemKind == cashGoods ? 0 : good.ItemKind == normalGoods ? 1 : 2;
    const uint32_t kind = good.ItemKind >= firstEquipment ? good.ItemKind : good.ItemKind + firstEquipment;
    const bool isMoney = rank < 2;
    return std::tuple(good.state, rank, isMoney ? 0 : kind, isMoney ? 0 : -int64_t(good.Grade),
                      isMoney ? 0 : -good.Weight * float(good.ItemCnt), isMoney ? 0 : -int64_t(good.Enchant),
                      isMoney ? 0 : ~good.ItemCnt, isMoney ? 0 : good.ItemTid);
}

}  // namespace

std::vector<StockSlot> stockSlots(StockFilter filter) {
    std::vector<StockSlot> slots;
    addGoods(slots, filter);
    std::ranges::stable_sort(slots, {}, orderOf);
    // Only ever lengthens the list, so no good is cut off when there are more goods than open
    // slots. With 40 open slots, 12 goods are followed by 28 free ones and 45 goods by none.
    if (slots.size() < openStockSlots()) slots.resize(openStockSlots());
    // Added after the sort to stay at the end. With settings of 40 and 260 and 10 slots bought, 50
    // are open and 250 locked.
    slots.resize(slots.size() + stockSlotsForSale(), {.state = State::Lock});
    return slots;
}

uint32_t openStockSlots() {
    return slotSetting("GuildStorageSlotCount", 40) + boughtSlots();
}

uint32_t stockSlotsForSale() {
    return mostForSale() - boughtSlots();
}

// A currency that the storage has no record of counts as 0.
uint64_t balanceOf(uint32_t currency) {
    const auto held = findBy(GuildStorageStore::instance()->listGuildStorageItemInfo,
                             &GuildStorageItemInfo::item_id, currency);
    return held ? *held->ullItemCount : 0;
}

// The config row lists the item ids that may be divided; without that row nothing is divisible.
bool isDivisible(const StockSlot& good) {
    constexpr uint32_t divisibleRow = 10001246;
    const auto config = LowDataMgr::GetConfigInfo(divisibleRow);
    return config && good.key.isStack() &&
           std::ranges::count(config->ConfigArrangementValue.ids(), good.ItemTid);
}

// Only stacks are looked up in the tables; any other good passes at once.
bool isDiscardable(const StockSlot& good) {
    return !good.key.isStack() ||
           !LowMainObject(ViewLowDataInfo{.Tid = good.ItemTid, .CurrentItemType = good.key.kind})
                .isLimitUseType(eLimitedUse::Delete);
}

}  // namespace halvard::UIGuildHelper
