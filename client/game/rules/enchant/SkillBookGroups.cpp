/*
 * Keeps the chosen skill books in one flat list and derives the groups, the price and the mixes to
 * send from it. A group is a run of groupSize books, so the place in the list alone decides which
 * group a book belongs to. The grade sets that size: add and fill set it along with the books, and
 * remove resets it when the last one goes.
 */
#include "client/game/rules/enchant/SkillBookGroups.h"

#include <algorithm>

#include "client/data/Codes.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/rules/enchant/EnchantLists.h"
#include "client/game/store/InventoryStore.h"

namespace halvard {

// Never more than 4, because mixes has four slots to fill. Grades of 0 and below, and those
// without a mix row, give 0, which callers must check before dividing.
static size_t groupSizeOf(int32_t grade) {
    const auto mix = grade > 0 ? LowDataMgr::GetSkillBookMixInfo(uint32_t(grade)) : nullptr;
    return mix ? std::min<size_t>(mix->ConditionItemCount, SkillBookGroups::SkillBookCount) : 0;
}

size_t SkillBookGroups::groupSize() const {
    return groupSizeOf(grade);
}

size_t SkillBookGroups::fullGroups() const {
    return groupSize() ? placed.size() / groupSize() : 0;
}

Price SkillBookGroups::price() const {
    // Without a grade the row of grade 1 names the currency; the amount is 0 then, as there are no
    // full groups.
    const auto mix = LowDataMgr::GetSkillBookMixInfo(grade > 0 ? uint32_t(grade) : 1);
    if (!mix || mix->CostItemID == 0) return {GlobalValue::G_GOLDITEM_TID, 0};
    return {mix->CostItemID, fullGroups() * mix->CostItemCount};
}

std::map<uint32_t, uint64_t> SkillBookGroups::counts() const {
    std::map<uint32_t, uint64_t> counts;
    for (uint32_t book : placed) ++counts[book];
    return counts;
}

bool SkillBookGroups::add(uint32_t book) {
    const auto row = LowDataMgr::GetItemInfo(book);
    // The size comes from the grade of the book, not from the member, which may still be -1 or
    // just what the bag lists while nothing is placed. A size of 4 allows 40 books.
    const size_t size = row ? groupSizeOf(row->ItemGrade) : 0;
    if (size == 0 || placed.size() >= size * SkillBookTab) return false;
    if (!placed.empty() && grade != row->ItemGrade) return false;
    if (uint64_t(std::ranges::count(placed, book)) >= InventoryStore::instance()->GetItemCount(book))
        return false;
    grade = row->ItemGrade;
    placed.push_back(book);
    return true;
}

// The books behind it move up by one, so later groups change their members.
void SkillBookGroups::remove(size_t place) {
    if (place >= placed.size()) return;
    placed.erase(placed.begin() + ptrdiff_t(place));
    if (placed.empty()) grade = -1;
}

std::vector<uint32_t> SkillBookGroups::booksToAdd(int32_t ofGrade, bool onlyBound) const {
    constexpr uint64_t most = SkillBookCount * SkillBookTab;  // that have a place at all
    std::vector<uint32_t> books;
    const auto taken = counts();
    for (const auto& thing : EnchantLists::skillBooks(ofGrade, taken)) {
        const LowMainObject book(thing);
        if (onlyBound && book.BindType() != 1) continue;
        const auto used = taken.find(book.TID());
        const uint64_t left = book.ItemCount() - (used == taken.end() ? 0 : used->second);
        // A large stack adds no more than 40 ids, since no more could have a place.
        books.insert(books.end(), std::min(left, most), book.TID());
    }
    return books;
}

bool SkillBookGroups::fill(bool onlyBound) {
    constexpr int32_t highestGrade = int32_t(eGrade::Hero);
    // A grade that is set is the only one tried; with -1 the search goes upwards from 1 and stops
    // at the first that fills a group.
    for (int32_t tried = grade == -1 ? 1 : grade; tried <= (grade == -1 ? highestGrade : grade); ++tried) {
        const size_t size = groupSizeOf(tried);
        const auto books = booksToAdd(tried, onlyBound);
        if (size == 0 || placed.size() + books.size() < size) continue;
        const size_t total = std::min(placed.size() + books.size(), size * SkillBookTab);
        // With 3 placed, 7 left and a size of 4, the total is 10 and whole is 8, so 5 are added.
        // With 5 placed and none left, whole is 4: nothing is added or taken away, and the result
        // is still true.
        const size_t whole = total - total % size;
        grade = tried;
        if (whole > placed.size())
            placed.insert(placed.end(), books.begin(), books.begin() + ptrdiff_t(whole - placed.size()));
        return true;
    }
    return false;
}

std::vector<SendSkillBookData> SkillBookGroups::mixes() const {
    std::vector<SendSkillBookData> mixes;
    const size_t size = groupSize();
    for (size_t group = 0; group < fullGroups(); ++group) {
        // Slots beyond the size are sent as 0. Books after the last full group are left out.
        const auto book = [&](size_t slot) { return slot < size ? placed[group * size + slot] : 0; };
        mixes.push_back({book(0), book(1), book(2), book(3)});
    }
    return mixes;
}

}  // namespace halvard
