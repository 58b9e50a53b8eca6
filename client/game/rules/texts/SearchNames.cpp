#include "client/game/rules/texts/SearchNames.h"

#include <algorithm>
#include <unordered_set>

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/items/UseRules.h"

namespace halvard {
namespace {

// The name of what a condition of a collection asks for; 0 for what has none.
uint32_t nameOfCondition(const ItemCollectionLowData::ItemCollectionConditionInfo& condition) {
    enum { Equipment = 1, Item, Rune, Jewel };
    const auto nameOf = [](auto row, auto name) { return row ? (*row).*name : 0; };
    const uint32_t id = condition.ConditionItemID;
    switch (condition.TableType) {
        case Equipment:
            return nameOf(LowDataMgr::GetEquipInfo(id), &EquipLowData::EquipInfoInfo::ItemName);
        case Item:
            return nameOf(LowDataMgr::GetItemInfo(id), &ItemLowData::ItemInfoInfo::ItemName);
        case Rune:
            return nameOf(LowDataMgr::GetSoulInfoInfo(id), &SoulLowData::SoulInfoInfo::Name);
        case Jewel:
            return nameOf(LowDataMgr::GetJewelInfoInfo(id), &JewelLowData::JewelInfoInfo::JewelName);
        default:
            return 0;
    }
}

}  // namespace

SearchNames::SearchNames(eSearchType type) {
    switch (type) {
        case eSearchType::PolymorphCollection:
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
                        for (uint32_t other : condition->SubstitutionConditionID.ids())
                            if (auto substitute = LowDataMgr::GetItemCollectionConditionInfo(other))
                                add(nameOfCondition(*substitute), collection->TID);
                        add(nameOfCondition(*condition), collection->TID);
                    }
            break;
        case eSearchType::TradeMarket: {
            constexpr uint32_t notTradable = 64;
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

void SearchNames::add(uint32_t name, uint32_t id) {
    if (!name) return;
    std::string text = GetLocale(name);
    const auto [place, isNew] = places_.try_emplace(text, entries_.size());
    if (isNew) entries_.push_back({std::move(text), {}});
    Ids& ids = entries_[place->second].ids;
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

std::vector<const SearchNames::Entry*> SearchNames::containing(std::string_view text) const {
    std::vector<const Entry*> found;
    for (const Entry& entry : entries_)
        if (entry.name.find(text) != std::string::npos) found.push_back(&entry);
    return found;
}

const SearchNames::Entry* SearchNames::find(const std::string& name) const {
    const auto place = places_.find(name);
    return place == places_.end() ? nullptr : &entries_[place->second];
}

SearchNames::Ids SearchNames::idsOf(std::string_view text) const {
    Ids ids;
    if (text.empty()) return ids;
    std::unordered_set<uint32_t> known;
    for (const Entry* entry : containing(text))
        for (uint32_t id : entry->ids)
            if (known.insert(id).second) ids.push_back(id);
    return ids;
}

}  // namespace halvard
