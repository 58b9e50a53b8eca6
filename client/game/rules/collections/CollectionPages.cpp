/*
 * Prepares the data of the item collection pages: the categories, the one to open first, the rows
 * of a category and the totals. collectionsIn gathers the rows of one category, and listed then
 * filters and sorts them. What the character has achieved comes in as a CollectionProgress from
 * the caller. Bookmarks act as a category whose rows come from the ids saved in GlobalData.
 */
#include "client/game/rules/collections/CollectionPages.h"

#include <algorithm>
#include <map>
#include <unordered_set>

#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/time/Dates.h"

namespace halvard::ItemCollections {

using ItemCollectionLowData::ItemCollectionInfoList;

std::vector<Category> categories(const CollectionProgress& progress) {
    // The map orders the categories by number, whatever their order in the table.
    std::map<uint32_t, Category> byNumber;
    for (auto collection : ItemCollectionInfoList) {
        if (!isRunning(collection)) continue;
        auto& category = byNumber[collection->CategoryNum];
        // The first running collection gives the category its number and name; later ones only add
        // to the counts. A category with none running does not appear.
        if (category.collections++ == 0)
            category.number = collection->CategoryNum, category.name = GetLocale(collection->CategoryName);
        category.earned += progress.isEarned(collection);
    }
    std::vector<Category> all;
    for (auto& [number, category] : byNumber) all.push_back(std::move(category));
    return all;
}

uint32_t categoryToOpen(const CollectionProgress& progress) {
    CollectionRow best;
    for (uint32_t id : UILogic::GetCollectionCanRegisteList(progress)) {
        const auto collection = LowDataMgr::GetItemCollectionInfo(id);
        // The smallest selection order wins, and among equals the first found, since the
        // comparison is strict: with orders 3, 1, 1 the second is taken.
        if (collection->CategoryNum != 0 && isRunning(collection) &&
            (!best || collection->CategorySelectionOrder < best->CategorySelectionOrder))
            best = collection;
    }
    // With nothing to register, the category with the lowest number opens, or the bookmarks if no
    // collection is running.
    if (best) return best->CategoryNum;
    const auto all = categories(progress);
    return all.empty() ? bookmarks : all.front().number;
}

std::vector<CollectionRow> collectionsIn(uint32_t category) {
    std::vector<CollectionRow> collections;
    if (category == bookmarks) {
        // A saved id that is no longer in the table is passed over.
        for (uint32_t id : GlobalData::instance().ItemCollectionData.GetData().CollectionTidList)
            if (auto collection = LowDataMgr::GetItemCollectionInfo(id)) collections.push_back(collection);
    } else {
        // Collections that are not running are included here; listed is what drops those whose end
        // has passed.
        for (auto collection : ItemCollectionInfoList)
            if (collection->CategoryNum == category && collection->CollectionCount != 0)
                collections.push_back(collection);
    }
    return collections;
}

std::vector<CollectionRow> listed(std::vector<CollectionRow> collections, const CollectionFilter& filter,
                                  const CollectionProgress& progress) {
    std::erase_if(collections, [&](CollectionRow collection) {
        // One whose end cannot be read stays, whether it is complete or not.
        const bool hasDate = UILogic::GetDate(collection->ExpireTime) != DateTime();
        const bool isShown = !hasDate || (UILogic::ExpireCheck(collection->ExpireTime) &&
                                          filter.fits(progress.isComplete(collection)));
        // The search and the stat filter apply also to a collection without a readable end, which
        // skips only the tests above.
        return !isShown || !filter.fits(*collection);
    });
    const auto wanted = UILogic::GetCollectionCanRegisteList(progress);
    // Rows are sorted only if something can be registered; otherwise they keep the order in which
    // they came.
    if (wanted.empty()) return collections;
    const std::unordered_set<uint32_t> isWanted(wanted.begin(), wanted.end());
    std::ranges::sort(collections, {}, [&](CollectionRow collection) {
        // False sorts before true, so collections that can take something come first, then
        // incomplete ones, then complete ones, each group by TID. With 9 wanted, 5 incomplete and
        // 7 complete, the order is 9, 5, 7.
        return std::tuple(!isWanted.contains(collection->TID), progress.isComplete(collection),
                          collection->TID);
    });
    return collections;
}

bool canBeReset(uint32_t category) {
    const auto collections = collectionsIn(category);
    // The first row speaks for the whole category, so its rows must agree on the reset type. The
    // test for an empty list has to come before front().
    return category != bookmarks && !collections.empty() && collections.front()->CollectionResetType != 0;
}

std::vector<uint32_t> resettable(const std::vector<CollectionRow>& collections,
                                 const CollectionProgress& progress) {
    std::vector<uint32_t> ids;
    for (auto collection : collections)
        if (isRunning(collection) && progress.filledSlots(collection->TID) != 0)
            ids.push_back(collection->TID);
    return ids;
}

CollectionTotals totals(const CollectionProgress& progress) {
    CollectionTotals totals;
    std::vector<uint32_t> bonuses;
    for (auto collection : ItemCollectionInfoList) {
        if (!isRunning(collection)) continue;
        ++totals.collections;
        totals.slots += collection->CollectionCount;
        totals.registered += progress.filledSlots(collection->TID);
        totals.complete += progress.isComplete(collection);
        // Options are gathered first and resolved in one call, which gives a single list of
        // bonuses. They follow isEarned and not isComplete, so they need not match the count of
        // complete collections.
        if (progress.isEarned(collection)) bonuses.push_back(collection->RewardOption);
    }
    totals.bonuses = UIFormula::GetStatInfoDatas(bonuses);
    return totals;
}

}  // namespace halvard::ItemCollections
