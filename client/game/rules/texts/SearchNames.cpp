/*
 * Builds an index from localized names to ids once, in the constructor, and then answers searches
 * on it. Each kind of search reads its own tables and passes names to add, which merges equal
 * names into one entry. entries_ keeps the order in which names came, and places_ maps each name
 * to its position there. The searches hand out pointers into entries_, so these last only as long
 * as the object stays in place and is not assigned to.
 */
#include "client/game/rules/texts/SearchNames.h"

#include <algorithm>
#include <unordered_set>

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/items/UseRules.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

// What a condition of a collection asks for, by the name in its details; empty for what has no row.
std::string nameOf(const ItemCollectionLowData::ItemCollectionConditionInfo& condition) {
    const ViewLowDataInfo wanted{.Tid = condition.ConditionItemID,
                                 .CurrentItemType = eItemType(condition.TableType)};
    return LowMainObject(wanted).ItemName();
}

}  // namespace

SearchNames::SearchNames(eSearchType type) {
    switch (type) {
        case eSearchType::PolymorphCollection:
            // A card is entered under the id of the collection that needs it, not under its own.
            // Ids without a row in the card table are skipped.
            for (auto collection : PolymorphLowData::PolymorphCollectionInfoList)
                for (uint32_t id : collection->PolymorphID.ids())
                    if (auto card = LowDataMgr::GetPolymorphInfoInfo(id)) add(card->Name, collection->TID);
            break;
        case eSearchType::PetCollection:
            for (auto collection : PetLowData::PetCollectionInfoList)
                for (uint32_t id : collection->PetID.ids())
                    if (auto card = LowDataMgr::GetPetInfo(id)) add(card->PetName, collection->TID);
            break;
        case eSearchType::ItemCollection:
            for (auto collection : ItemCollectionLowData::ItemCollectionInfoList)
                for (uint32_t id : collection->CollectionConditionID.ids())
                    if (auto condition = LowDataMgr::GetItemCollectionConditionInfo(id)) {
                        // Substitutes lead to the same collection as the condition they stand in
                        // for. Only one level is followed: the substitutes of a substitute are not
                        // looked up.
                        for (uint32_t other : condition->SubstitutionConditionID.ids())
                            if (auto substitute = LowDataMgr::GetItemCollectionConditionInfo(other))
                                add(nameOf(*substitute), collection->TID);
                        add(nameOf(*condition), collection->TID);
                    }
            break;
        case eSearchType::TradeMarket: {
            constexpr uint32_t notTradable = 64;
            // The tables name their text field differently, so the field comes in as a member
            // pointer. Here the ids are those of the goods themselves.
            const auto addGoods = [&](const auto& rows, auto name) {
                for (auto row : rows)
                    if (!UILogic::GetLimitedUseType(row->LimitedUseType, notTradable))
                        add((*row).*name, row->TID);
            };
            addGoods(EquipLowData::EquipInfoInfoList, &EquipLowData::EquipInfoInfo::ItemName);
            addGoods(JewelLowData::JewelInfoInfoList, &JewelLowData::JewelInfoInfo::JewelName);
            addGoods(ItemLowData::ItemInfoInfoList, &ItemLowData::ItemInfoInfo::ItemName);
            break;
        }
        case eSearchType::Max:
            break;
    }
}

// 0 stands for no name. The text then goes to the other overload, chosen by the type of the
// argument.
void SearchNames::add(uint32_t name, uint32_t id) {
    if (name) add(GetLocale(name), id);
}

void SearchNames::add(std::string text, uint32_t id) {
    if (text.empty()) return;
    // The size before the push is the position the new entry will get. text is copied as the key
    // here and may be moved from only afterwards.
    const auto [place, isNew] = places_.try_emplace(text, entries_.size());
    if (isNew) entries_.push_back({std::move(text), {}});
    Ids& ids = entries_[place->second].ids;
    // A name can come up twice for one collection, for instance from two of its conditions. If
    // collections 7 and 9 both need the same name, its entry ends up with the ids 7 and 9.
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

// An empty text is found in every name, so it returns all entries, unlike idsOf.
std::vector<const SearchNames::Entry*> SearchNames::containing(std::string_view text) const {
    const std::string wanted = lowerCase(text);
    std::vector<const Entry*> found;
    for (const Entry& entry : entries_)
        if (lowerCase(entry.name).find(wanted) != std::string::npos) found.push_back(&entry);
    return found;
}

// Compares exactly, with upper and lower case distinct, and returns null for an unknown name.
const SearchNames::Entry* SearchNames::find(const std::string& name) const {
    const auto place = places_.find(name);
    return place == places_.end() ? nullptr : &entries_[place->second];
}

SearchNames::Ids SearchNames::idsOf(std::string_view text) const {
    Ids ids;
    if (text.empty()) return ids;
    std::unordered_set<uint32_t> known;
    // Ids keep the order in which they first turn up: entries with 7, 9 and 9, 12 give 7, 9, 12.
    for (const Entry* entry : containing(text))
        for (uint32_t id : entry->ids)
            if (known.insert(id).second) ids.push_back(id);
    return ids;
}

}  // namespace halvard
