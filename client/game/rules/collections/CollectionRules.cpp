/*
 * Matches the registration records of collections against the data tables and the inventory: which
 * slots are filled, and what could fill the others. CollectionProgress is a snapshot, read once by
 * its constructor, so a new one is needed after the records change. One path leads from a slot to
 * its condition, on to the substitutes, and to the things in the inventory that meet them. The
 * reminders take the opposite path, from a piece or stack by id and level to the slots that accept
 * it.
 */
#include "client/game/rules/collections/CollectionRules.h"

#include <algorithm>
#include <set>
#include <unordered_set>

#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/collections.h"

namespace halvard {

// Progress

CollectionProgress::CollectionProgress() {
    // Each record marks its slot as recorded, but only a filled one marks it as filled too. The
    // difference lets isEarned notice a slot that has a record and holds nothing.
    for (const auto& record : CollectionStore::instance()->ItemCollectionInfos) {
        // bitset::set throws for a position past its end, so a slot from 256 on is left out.
        if (record->slot_id >= Slots().size()) continue;
        auto& [recorded, filled] = collections_[record->collection_id];
        recorded.set(record->slot_id);
        // The qualified name is needed, as the member isFilled would hide the function that takes
        // a record.
        if (halvard::isFilled(*record)) filled.set(record->slot_id);
    }
}

// Collections without a record share one empty Held, so callers get a valid reference and a lookup
// does not add to the map.
const CollectionProgress::Held& CollectionProgress::of(uint32_t collection) const {
    static const Held nothing;
    const auto found = collections_.find(collection);
    return found == collections_.end() ? nothing : found->second;
}

bool CollectionProgress::isFilled(const ItemCollectionSlot& slot) const {
    // The range test must come first, since operator[] of a bitset does not check its index.
    return slot.Slot < Slots().size() && of(slot.CollectionTid).filled[slot.Slot];
}

uint32_t CollectionProgress::filledSlots(uint32_t collection) const {
    return uint32_t(of(collection).filled.count());
}

// Without the test for 0, a collection with no slots would be complete at once, as 0 filled slots
// equal a count of 0.
bool CollectionProgress::isComplete(CollectionRow collection) const {
    return collection->CollectionCount != 0 && filledSlots(collection->TID) == collection->CollectionCount;
}

bool CollectionProgress::isEarned(CollectionRow collection) const {
    const auto& [recorded, filled] = of(collection->TID);
    // With a CollectionCount of 3, slots 0 to 2 filled and an empty record for slot 3, the
    // collection is complete but not earned: four bits are recorded and three are filled.
    return isComplete(collection) && recorded == filled;
}

bool ItemCollections::isRunning(CollectionRow collection) {
    return collection->CollectionCount != 0 && UILogic::ExpireCheck(collection->ExpireTime);
}

// What fills a slot

std::vector<ItemObject> ItemCollections::thingsFor(ConditionRow condition) {
    std::vector<ItemObject> things;
    if (!condition) return things;
    const auto owned = InventoryStore::instance();
    // The member pointer lets one loop compare Enchant for equipment and EnchantGrade for runes
    // and jewels. The level must match exactly: a condition for 4 is not met by a piece at 5.
    const auto add = [&](const auto& pieces, auto level, auto isSpare) {
        for (const auto& piece : pieces)
            if (piece->Tid == condition->ConditionItemID &&
                (*piece).*level == condition->ConditionEquipEnchant && isInInventory(*piece) &&
                isSpare(*piece))
                things.push_back(piece);
    };
    switch (eItemType(condition->TableType)) {
        case eItemType::eItemType_Item:
            // A stack is taken whatever ConditionEquipEnchant says, but one with a count of 0 is
            // not.
            if (const auto stack = owned->GetItem(condition->ConditionItemID); stack && stack->Cnt != 0)
                things.push_back(stack);
            break;
        case eItemType::eItemType_Equipment:
            add(owned->EquipmentInfos, &EquipmentInfo::Enchant,
                [](auto& piece) { return !UILogic::IsEquipAllPreset(piece.Gsn); });
            break;
        case eItemType::eItemType_Rune:
            add(owned->RuneInfos, &RuneInfo::EnchantGrade, [](auto&) { return true; });
            break;
        case eItemType::eItemType_Jewel:
            add(owned->JewelInfos, &JewelInfo::EnchantGrade,
                [](auto& jewel) { return jewel.EquipmentGsn == 0; });
            break;
        default:
            break;
    }
    return things;
}

// Substitutes are followed one step only, not those of a substitute. Ids without a row are
// skipped, so the result can be shorter than the list in the table.
std::vector<ConditionRow> ItemCollections::alternativesTo(uint32_t conditionId) {
    const auto condition = LowDataMgr::GetItemCollectionConditionInfo(conditionId);
    std::vector<ConditionRow> all;
    if (!condition) return all;
    all.push_back(condition);
    for (uint32_t substitute : condition->SubstitutionConditionID.ids())
        if (auto row = LowDataMgr::GetItemCollectionConditionInfo(substitute)) all.push_back(row);
    return all;
}

uint32_t ItemCollections::conditionOf(const ItemCollectionSlot& slot) {
    const auto collection = LowDataMgr::GetItemCollectionInfo(slot.CollectionTid);
    // A slot number is an index into this list. A missing collection gives an empty list, so the
    // bounds test below fails for every slot and the answer is 0.
    const auto conditions = collection ? collection->CollectionConditionID.ids() : std::vector<uint32_t>();
    return slot.Slot < conditions.size() ? conditions[slot.Slot] : 0;
}

std::vector<ViewLowDataInfo> ItemCollections::registeredThings(const std::vector<uint32_t>& collections) {
    const std::unordered_set<uint32_t> isMeant(collections.begin(), collections.end());
    std::vector<ViewLowDataInfo> things;
    // Indexes are kept instead of pointers, because push_back may move the things to new memory.
    std::map<std::tuple<uint32_t, eItemType, uint32_t>, size_t> places;  // of each kind among the things
    for (const auto& record : CollectionStore::instance()->ItemCollectionInfos) {
        if (!halvard::isFilled(*record) || !isMeant.contains(record->collection_id)) continue;
        ViewLowDataInfo thing{.Tid = record->item_id,
                              .CurrentItemType = eItemType(*record->item_type),
                              .ItemCount = 1,
                              .EnchantGrade = record->enchant_grade};
        // The condition of the slot then supplies the id, type and level; without its row the
        // record is not counted.
        if (record->item_id == 0) {  // it names only a serial number
            const auto condition = LowDataMgr::GetItemCollectionConditionInfo(
                conditionOf({record->collection_id, record->slot_id}));
            if (!condition) continue;
            thing.Tid = condition->ConditionItemID;
            thing.CurrentItemType = eItemType(condition->TableType);
            thing.EnchantGrade = condition->ConditionEquipEnchant;
        }
        // The size is the index that a new kind is about to get. If the kind is known, nothing is
        // inserted and place leads to the earlier entry: three equal records end as one thing with
        // an ItemCount of 3.
        const auto [place, isNew] =
            places.try_emplace({thing.Tid, thing.CurrentItemType, thing.EnchantGrade}, things.size());
        if (isNew)
            things.push_back(thing);
        else
            ++things[place->second].ItemCount;
    }
    return things;
}

// What the player is reminded of

static bool isSpare(const EquipmentInfo& piece) {
    // Stricter than thingsFor, which also offers locked pieces.
    return piece.LockType == 0 && isInInventory(piece) && !UILogic::IsEquipAllPreset(piece.Gsn);
}

static bool isSpare(const ItemInfo& stack) {
    return stack.LockType == 0 && stack.Cnt != 0;
}

static std::pair<uint32_t, uint32_t> idAndLevel(const EquipmentInfo& piece) {
    return {piece.Tid, piece.Enchant};
}

static std::pair<uint32_t, uint32_t> idAndLevel(const ItemInfo& stack) {
    return {stack.Tid, 0};
}

static bool hasOpenSlot(const auto& thing) {
    const auto [tid, level] = idAndLevel(thing);
    const auto slots = LowDataMgr::ItemCollectionDic(tid, level);
    // Both tests come before the snapshot below, which reads all the records and would be wasted
    // on a thing that no slot takes.
    if (slots.empty() || !isSpare(thing)) return false;
    return std::ranges::any_of(slots, [progress = CollectionProgress()](const ItemCollectionSlot& slot) {
        return !progress.isFilled(slot) &&
               ItemCollections::isRunning(LowDataMgr::GetItemCollectionInfo(slot.CollectionTid));
    });
}

bool ItemCollections::isWanted(const EquipmentInfo& piece) {
    return hasOpenSlot(piece);
}

bool ItemCollections::isWanted(const ItemInfo& stack) {
    return hasOpenSlot(stack);
}

std::vector<uint32_t> UILogic::GetCollectionCanRegisteList(const CollectionProgress& progress) {
    std::vector<uint32_t> collections;
    std::unordered_set<uint32_t> listed;
    std::set<std::pair<uint32_t, uint32_t>> offered;
    const auto offer = [&](const auto& thing) {
        const auto kind = idAndLevel(*thing);
        // A kind is noted only once a spare one turns up, so a locked piece does not hide an
        // unlocked twin further on.
        if (offered.contains(kind) || !isSpare(*thing)) return;
        offered.insert(kind);
        // The slot must be tested before the insert. In the other order a filled slot would mark
        // its collection as listed, and a later free slot could no longer add it.
        for (const ItemCollectionSlot& slot : LowDataMgr::ItemCollectionDic(kind.first, kind.second))
            if (!progress.isFilled(slot) && listed.insert(slot.CollectionTid).second)
                collections.push_back(slot.CollectionTid);
    };
    std::ranges::for_each(InventoryStore::instance()->EquipmentInfos, offer);
    std::ranges::for_each(InventoryStore::instance()->ItemInfos, offer);
    return collections;
}

bool UILogic::IsGetCollectionItem(uint32_t conditionId) {
    return std::ranges::any_of(ItemCollections::alternativesTo(conditionId),
                               [](auto condition) { return IsGetCollectionItem(condition); });
}

bool UILogic::IsGetCollectionItem(ConditionRow condition) {
    return !ItemCollections::thingsFor(condition).empty();
}

bool UILogic::IsRegisteCollectionItem(uint32_t collectionId, uint32_t conditionId) {
    const auto collection = LowDataMgr::GetItemCollectionInfo(collectionId);
    if (!collection || conditionId == 0) return false;
    const auto conditions = collection->CollectionConditionID.ids();
    // An id that is not among the conditions gives the size of the list as its slot, which the
    // size test in the return rejects.
    const auto slot = uint32_t(std::ranges::find(conditions, conditionId) - conditions.begin());
    const auto record = CollectionStore::instance()->GetItemCollectionInfo(collectionId, slot);
    return slot < conditions.size() && record && IsDateYear1970(record->item_reg_dt);
}

bool UILogic::IsRegisteCollection(uint32_t collectionId) {
    const auto collection = LowDataMgr::GetItemCollectionInfo(collectionId);
    // This reads all records on each call; to ask about many collections, keep one
    // CollectionProgress.
    return collection && CollectionProgress().isComplete(collection);
}

}  // namespace halvard
