// Which of 1,000 collections can take one of 500 owned things, beside a search of the lists for every slot.
// With all 5,000 slots filled: how far the player has come, beside the least code that counts the same, and
// what a reset would return.

#include <benchmark/benchmark.h>

#include <map>

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/collections/CollectionPages.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/items.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Half of the things are equipment, and half of the slots are filled, or all.
struct Collector {
    static constexpr uint32_t things = 500, collections = 1000, slots = 5;

    // Gives a number from 1 to 500. The slots of a collection lie 101 apart, so its five things
    // always differ: collection 1 wants 8, 109, 210, 311 and 412. As 7 and 500 have no common
    // divisor, the 1,000 collections go through all things evenly, and each thing is wanted by ten
    // slots.
    static uint32_t thingFor(uint32_t collection, uint32_t slot) {
        return (collection * 7 + slot * 101) % things + 1;
    }
    // Calls row with the numbers from 1 to count and joins the results to a JSON array. The count
    // must not be 0, because the opening bracket comes with the first row.
    static std::string rows(uint32_t count, auto row) {
        std::string text;
        for (uint32_t id = 1; id <= count; ++id) text += (id == 1 ? "[" : ",") + row(id);
        return text + "]";
    }
    // A condition has the number of the one thing it asks for, so a slot can name the thing
    // directly. The type is 1 for even numbers and 2 for odd ones, which agrees with the
    // constructor: there even numbers are equipment and odd ones are items.
    static std::string condition(uint32_t id) {
        return formatText(R"({{"TID_ui": {0}, "ConditionItemID_ui": {0}, "TableType_b": {1} }})", id,
                          id % 2 + 1);
    }
    static std::string collection(uint32_t id) {
        // Rows count from 1 and slots from 0, hence the subtraction.
        auto thing = [id](uint32_t slot) { return std::to_string(thingFor(id, slot - 1)); };
        return formatText(
            R"({{"TID_ui": {0}, "CollectionCount_b": {2}, "ExpireTime_c": "1970-01-01 00:00:00", "CollectionConditionID_j": {1} }})",
            id, rows(slots, thing), slots);
    }

    explicit Collector(bool isDone = false) {
        const auto owned = InventoryStore::instance();
        // Each step takes two numbers, the odd one as an item and the even one after it as
        // equipment. That gives 250 of each, and every thing from 1 to 500 is owned.
        for (uint32_t tid = 1; tid < things; tid += 2) {
            owned->AddItem(tid, 1);
            const auto piece = owned->EquipmentInfos.emplace_back(makeRec<EquipmentInfo>());
            piece->Gsn = piece->Tid.edit() = tid + 1;
        }
        // Unless all is done, a collection has its first id % 6 slots filled: number 4 has four,
        // number 5 is complete and number 6 is empty. Over the 1,000 collections this makes 2,500
        // of the 5,000 slots.
        for (uint32_t id = 1; id <= collections; ++id)
            for (uint32_t slot = 0; slot < (isDone ? slots : id % (slots + 1)); ++slot) {
                const auto filled = CollectionStore::instance()->ItemCollectionInfos.emplace_back(
                    makeRec<ItemCollectionInfo>());
                filled->collection_id = id;
                filled->slot_id = slot;
                filled->item_id = thingFor(id, slot);
            }
    }

    // Comes before the rows, so that it is made first and outlives them. The constructor's body
    // runs after all three.
    Engine engine;
    TestRows conditionRows{ItemCollectionLowData::ItemCollectionConditionInfoList, rows(things, condition)};
    TestRows collectionRows{ItemCollectionLowData::ItemCollectionInfoList, rows(collections, collection)};
};

void openCollections(benchmark::State& state) {
    Collector collector;
    for (auto _ : state) benchmark::DoNotOptimize(UILogic::GetCollectionCanRegisteList());
    // Counted once more after the loop. The search by scans reports under the same name, so that
    // one can see whether both find equally many.
    state.counters["found"] = double(UILogic::GetCollectionCanRegisteList().size());
}
BENCHMARK(openCollections);

void openCollectionsByScans(benchmark::State& state) {
    Collector collector;
    // Which slots want a thing is worked out before the clock starts. What is timed is the search
    // of the player's records, and of the collections already found, for every slot.
    std::map<uint32_t, std::vector<LowDataMgr::ItemCollectionSlot>> slotsByThing;
    for (uint32_t tid = 1; tid <= Collector::things; ++tid)
        slotsByThing[tid] = LowDataMgr::ItemCollectionDic(tid, 0);
    const auto owned = InventoryStore::instance();
    const auto registered = CollectionStore::instance();

    std::vector<uint32_t> found;
    // A collection is offered when one of its slots that wants the thing has no record yet, and it
    // is listed once, however many things would fit. Both tests walk through a list from its
    // start.
    auto offer = [&](uint32_t tid) {
        for (auto place : slotsByThing[tid])
            if (!registered->GetItemCollectionInfo(place.CollectionTid, place.Slot) &&
                std::ranges::find(found, place.CollectionTid) == found.end())
                found.push_back(place.CollectionTid);
    };
    for (auto _ : state) {
        found.clear();
        // Pieces that a preset uses are left out, and only equipment is asked about that.
        for (const auto& piece : owned->EquipmentInfos)
            if (!UILogic::IsEquipAllPreset(piece->Gsn)) offer(piece->Tid);
        for (const auto& stack : owned->ItemInfos) offer(stack->Tid);
    }
    state.counters["found"] = double(found.size());
}
BENCHMARK(openCollectionsByScans);

void progressCounted(benchmark::State& state) {
    const Collector collector(true);
    CollectionTotals totals;
    for (auto _ : state) totals = ItemCollections::totals({});
    state.counters["complete"] = totals.complete;
}
BENCHMARK(progressCounted)->Unit(benchmark::kMicrosecond);

void progressCountedBare(benchmark::State& state) {
    const Collector collector(true);
    uint32_t complete = 0;
    for (auto _ : state) {
        // Made anew in each round. Kept over from the last one, the counts would go on from 5 to
        // 10 and no collection would match its number of slots any more.
        std::unordered_map<uint32_t, uint32_t> filled;
        for (const auto& record : CollectionStore::instance()->ItemCollectionInfos)
            filled[record->collection_id] += isFilled(*record);
        complete = 0;
        // A collection without any record gets a 0 here from the map, and so does not count as
        // complete.
        for (auto collection : ItemCollectionLowData::ItemCollectionInfoList)
            complete += filled[collection->TID] == collection->CollectionCount;
    }
    state.counters["complete"] = complete;
}
BENCHMARK(progressCountedBare)->Unit(benchmark::kMicrosecond);

void resetPreviewed(benchmark::State& state) {
    const Collector collector(true);
    // The list of all collections is gathered ahead, so that only the look at the things in them
    // is timed.
    std::vector<uint32_t> all;
    for (auto collection : ItemCollectionLowData::ItemCollectionInfoList) all.push_back(collection->TID);
    for (auto _ : state) benchmark::DoNotOptimize(ItemCollections::registeredThings(all));
}
BENCHMARK(resetPreviewed)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
