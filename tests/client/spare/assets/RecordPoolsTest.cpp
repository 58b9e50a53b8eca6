/*
 * Checks the record and array pools, FastList and Cache at their edges, such as double frees,
 * foreign records, empty lists and wrong indexes. The pools are reached through Instance, so what
 * a test frees can come back from a later Get. Comparing addresses shows reuse, and the contents
 * show that a returned item was cleared.
 */
#include "client/spare/assets/RecordPools.h"

#include "client/spare/assets/Cache.h"
#include "client/spare/assets/FastList.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Numbers = FastList<int>;

std::vector<int> itemsOf(const auto& list) {
    return {list.begin(), list.end()};
}

struct RecordPools : EngineTest {};

TEST_F(RecordPools, ARecordComesBackClearedAndOnce) {
    auto& pool = ReferenceObjectPool<Numbers>::Instance();
    Numbers stranger;
    Numbers *record = pool.Get(), *kept = pool.Get();
    record->Add(7);
    kept->Add(8);
    // Though freed twice, record may be handed out only once, and stranger must not enter the
    // pool, as it lives on the stack.
    for (Numbers* old : {record, record, &stranger}) pool.Free(old);
    EXPECT_EQ(pool.Get(), record);
    EXPECT_EQ(record->Count(), 0);
    const Numbers* next = pool.Get();
    EXPECT_TRUE(next != record && next != &stranger);
    pool.Destroy();
    EXPECT_EQ(kept->Get(0), 8);
}

TEST_F(RecordPools, ArraysComeBackEmptiedByTheirLength) {
    auto& pool = ArrayPool<int>::Instance();
    const std::span<int> array = pool.Copy(std::vector{1, 2, 3});
    EXPECT_EQ(itemsOf(array), (std::vector{1, 2, 3}));
    pool.Free(array);
    pool.Free(array);
    // Arrays are kept by length, so a request for 2 does not get the freed array of 3.
    EXPECT_NE(pool.Get(2).data(), array.data());
    EXPECT_EQ(pool.Get(3).data(), array.data());
    EXPECT_EQ(itemsOf(array), (std::vector{0, 0, 0}));
    EXPECT_NE(pool.Get(3).data(), array.data());
    EXPECT_TRUE(pool.Get(0).empty());
}

TEST_F(RecordPools, AnEmptyListCanBeSortedAndThenFilled) {
    Numbers list;
    list.Sort();
    list.Add(2);
    list.Add(std::vector{3, 1, 3});
    list.Sort(std::greater());
    EXPECT_TRUE(list.Remove(3));
    EXPECT_FALSE(list.Remove(4));
    // Sorted to 3, 3, 2, 1, the list has lost one 3; InsertAt overwrites the 2 and shifts nothing,
    // which leaves 3, 9, 1.
    list.InsertAt(1, 9);
    EXPECT_EQ(itemsOf(list.ToArray()), (std::vector{3, 9, 1}));
}

TEST_F(RecordPools, ACacheKeepsTheFirstValue) {
    Cache<std::string, int> cache;
    for (int value : {1, 2}) cache.Put("a", value);
    cache.Put("b", 2);
    EXPECT_EQ(cache.Get("a"), 1);
    EXPECT_EQ(cache.Get("c"), 0);
    EXPECT_EQ(cache.GetDebugInfo(), "[ a : 1 ][ b : 2 ]");
}

TEST_F(RecordPools, AListRefusesWrongIndexesAndEmptyReferences) {
    FastList<Ref<SceneObject>> list;
    expectLog("[FastList::Add] the parameter is null.");
    list.Add(nullptr);
    expectLog("index is too big.");
    // Index 0 does not exist in an empty list, so InsertAt cannot be used to append.
    list.InsertAt(0, SceneObject::create("object"));
    list.RemoveAt(-1);
    EXPECT_FALSE(list[0]);
    EXPECT_EQ(list.Count(), 0);
}

}  // namespace
}  // namespace halvard
