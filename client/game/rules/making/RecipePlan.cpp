/*
 * Matches the materials of a recipe with what the player owns, and derives from that how often it
 * can be made, what stands in the way, what to fetch from the storage and what to send. The
 * constructor takes the materials in order and sets aside for each what earlier ones of the same
 * kind take; pieces() later shares out the serials by that same number. OwnedMaterials holds the
 * counts for any number of plans, so it must be made anew once the inventory changes.
 */
#include "client/game/rules/making/RecipePlan.h"

#include <algorithm>
#include <cmath>

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/making/Materials.h"
#include "client/game/rules/making/RecipeLimits.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/making.h"

namespace halvard {
namespace {

using MakeItemLowData::MakeItemMaterialInfo;
using enum eItemType;

constexpr uint64_t kNoLimit = std::numeric_limits<uint64_t>::max();

// For each time, by the materials in use but for one.
uint64_t takenOf(const MaterialKind& kind, const std::vector<MaterialPlan>& materials,
                 const MaterialPlan* butFor = nullptr) {
    uint64_t taken = 0;
    // butFor is compared by address, so it must point into this very vector; a copy of the
    // material would be counted with the others.
    for (const MaterialPlan& other : materials)
        if (&other != butFor && MaterialKind::of(*other.used) == kind) taken += other.need();
    return taken;
}

// Of so many, after what others take.
uint64_t rest(uint64_t owned, uint64_t taken) {
    return owned - std::min(owned, taken);
}

// The plainest first.
template <class T>
std::vector<uint64_t> serials(Records<T> pieces) {
    // Types without an ElementGrade are not sorted. They, and pieces of equal grade, keep the
    // order of the inventory, so repeated calls choose the same pieces.
    if constexpr (requires { &T::ElementGrade; })
        std::ranges::stable_sort(pieces, {}, [](const Rec<T>& piece) { return *piece->ElementGrade; });
    std::vector<uint64_t> numbers;
    for (const auto& piece : pieces) numbers.push_back(*piece->Gsn);
    return numbers;
}

std::vector<uint64_t> serialsOf(const MaterialKind& kind) {
    switch (kind.type) {
        case eItemType_Equipment:
            return serials(GetMakeItemNetEquipmentInfos(kind.tid, kind.enchant));
        case eItemType_Rune:
            return serials(GetMakeItemNetRuneInfos(kind.tid, kind.enchant));
        case eItemType_Jewel:
            return serials(GetMakeItemNetJewelInfos(kind.tid, kind.enchant));
        default:
            return {};
    }
}

float weightOfOne(uint32_t type, uint32_t tid) {
    return thingOf(type, tid).ItemWeight();
}

// By how much the load grows. Cut after five digits, so that equal weights make no difference.
double weightGained(const RecipePlan& plan, uint64_t times) {
    const auto& recipe = *plan.recipe;
    double gained =
        double(weightOfOne(recipe.MakeResultType, recipe.MakeResultItemID)) * double(recipe.MakeResultCount);
    for (const MaterialPlan& material : plan.materials)
        gained -= double(weightOfOne(material.used->MaterialType, material.used->MaterialItemID)) *
                  double(material.need());
    // Weights are floats, so a result of 0.3 made from three things of 0.1 leaves about
    // 0.000000007, which is cut to 0. Without the cut a full inventory could refuse a making that
    // adds nothing.
    return std::trunc(gained * double(times) * 100'000) / 100'000;
}

}  // namespace

MaterialKind MaterialKind::of(const MakeItemMaterialInfo& material) {
    const auto type = eItemType(material.MaterialType);
    // With 0 for each stack, materials of one item share one count whatever their ConditionEnchant
    // says.
    return {type, material.MaterialItemID, type == eItemType_Item ? 0 : material.ConditionEnchant};
}

OwnedMaterials::OwnedMaterials() {
    const auto owned = InventoryStore::instance();
    const auto add = [this](eItemType type, const auto& pieces, auto level, auto serves) {
        for (const auto& piece : pieces) {
            if (!piece) continue;
            // Each piece is tested against its own number and level, so only the other conditions
            // can fail, and one pass over a list counts all the kinds in it.
            const MaterialKind kind{type, uint32_t(*piece->Tid), uint32_t(*((*piece).*level))};
            if (serves(piece, kind.tid, kind.enchant)) ++counts_[kind];
        }
    };
    add(eItemType_Equipment, owned->EquipmentInfos, &EquipmentInfo::Enchant, isGetMakeItemPossible_Equip);
    add(eItemType_Rune, owned->RuneInfos, &RuneInfo::EnchantGrade, isGetMakeItemPossible_Rune);
    add(eItemType_Jewel, owned->JewelInfos, &JewelInfo::EnchantGrade, isGetMakeItemPossible_Jewel);
}

uint64_t OwnedMaterials::count(const MaterialKind& kind) {
    const auto [counted, isNew] = counts_.try_emplace(kind, 0);
    // A stack is looked up when first asked for and then remembered. A kind of piece that is new
    // here was not met by the constructor, so its 0 stands.
    if (isNew && kind.isStack()) counted->second = GetMakeItemItemCnt(kind.tid);
    return counted->second;
}

uint64_t MaterialPlan::need() const {
    return used->NeedCount;
}

uint64_t MaterialPlan::left(uint64_t times) const {
    return rest(owned, saturatingProduct(taken, times));
}

std::vector<uint64_t> MaterialPlan::pieces() const {
    auto numbers = serialsOf(MaterialKind::of(*used));
    // The first pieces belong to the earlier materials of the same kind: after one that takes 2, a
    // material that needs 1 gets the third. The size limits both cuts, as resize would otherwise
    // fill up with zeros.
    numbers.erase(numbers.begin(), numbers.begin() + ptrdiff_t(std::min<uint64_t>(taken, numbers.size())));
    numbers.resize(std::min<uint64_t>(need(), numbers.size()));
    return numbers;
}

RecipePlan::RecipePlan(RecipeRow row, OwnedMaterials& owned, const std::vector<uint32_t>& used)
    : recipe(row) {
    const auto suffices = [&](MaterialRow material) {
        const auto kind = MaterialKind::of(*material);
        return rest(owned.count(kind), takenOf(kind, materials)) >= material->NeedCount;
    };
    const auto chooseFor = [&](MaterialRow original) {
        // The ids in used go by position among the materials planned so far, so one without a row
        // uses up none. A material chosen this way is kept even if it is short.
        if (materials.size() < used.size())
            if (const auto chosen = LowDataMgr::GetMakeItemMaterialInfo(used[materials.size()]))
                return chosen;
        // The first substitute that suffices for one making wins; if none does, the recipe's own
        // stays and counts as short.
        if (original->SubstitutionMaterial && !suffices(original))
            for (auto other : LowDataMgr::GetMakeItemMaterialGroupList(original->SubstitutionMaterial))
                if (suffices(other)) return other;
        return original;
    };
    possible = kNoLimit;
    for (uint32_t id : recipe->ConditioMaterial.ids()) {
        const auto original = LowDataMgr::GetMakeItemMaterialInfo(id);
        if (!original) continue;
        const MaterialRow chosen = chooseFor(original);
        const auto kind = MaterialKind::of(*chosen);
        const MaterialPlan plan{original, chosen, owned.count(kind), takenOf(kind, materials)};
        // Materials of one kind share what is owned: with 10, a need of 2 allows 5 times, and a
        // second need of 3 then allows 10 / (2 + 3) = 2. A need of 0 makes the recipe impossible,
        // and the min keeps it so.
        possible = plan.need() ? std::min(possible, plan.owned / (plan.taken + plan.need())) : 0;
        materials.push_back(plan);
    }
    if (materials.empty()) possible = 0;
    if (const Price price = cost(1); price.count) possible = std::min(possible, price.held() / price.count);
    possible = std::min(possible, timesLeft(*recipe));
}

bool RecipePlan::isSingle() const {
    return eItemType(recipe->MakeResultType) != eItemType_Item ||
           std::ranges::any_of(materials, [](const MaterialPlan& material) {
               return !MaterialKind::of(*material.used).isStack();
           });
}

uint64_t RecipePlan::most() const {
    return std::min<uint64_t>(possible, isSingle() ? 1 : std::numeric_limits<uint32_t>::max());
}

Price RecipePlan::cost(uint64_t times) const {
    return {recipe->CostItemID, saturatingProduct(recipe->CostItemCount, times)};
}

eMakingItemCreateType RecipePlan::refusal(uint64_t times) const {
    using enum eMakingItemCreateType;
    // Without a recipe the test ends here, before cost reads it. The cost comes next because
    // possible counts it too, and a lack of money would otherwise be called ItemLack.
    if (!recipe || limitsOf(*recipe).isClosed) return CreateLimit;
    if (!cost(times).isHeld()) return CostLack;
    return possible < times ? ItemLack : None;
}

// Passed to the constructor as used, with the same recipe, these give the same choice again.
std::vector<uint32_t> RecipePlan::usedIds() const {
    std::vector<uint32_t> ids;
    for (const MaterialPlan& material : materials) ids.push_back(material.used->TID);
    return ids;
}

ItemChoice RecipePlan::inStorage(uint64_t times) const {
    std::map<uint32_t, uint64_t> needed;
    for (const MaterialPlan& material : materials)
        if (const auto kind = MaterialKind::of(*material.used); kind.isStack())
            needed[kind.tid] += material.need() * times;
    ItemChoice choice;
    for (const auto& [tid, count] : needed) {
        const uint64_t missing = rest(count, InventoryStore::instance()->GetItemCount(tid));
        // Each item is fetched in full or not at all: with 10 needed and 4 carried, 6 are missing;
        // a storage of 8 gives 6, one of 5 gives no entry.
        if (missing == 0 || StorageStore::instance()->GetStorageItemCnt(tid) < missing) continue;
        const auto stack = makeRec<ItemInfo>();
        stack->Tid = tid;
        stack->Cnt = missing;
        choice.add(stack, missing);
    }
    return choice;
}

MakingMaterials RecipePlan::request() const {
    MakingMaterials all;
    for (const MaterialPlan& material : materials) {
        const MakeItemMaterialInfo& row = *material.used;
        const auto add = [&](Records<MakingItemSelectGsnInfo>& list, uint64_t number) {
            const auto chosen = list.emplace_back(makeRec<MakingItemSelectGsnInfo>());
            chosen->Tid = row.SubstitutionMaterial ? row.SubstitutionMaterial : row.MaterialGroup;
            chosen->Gsn = number;
        };
        const auto kind = MaterialKind::of(row);
        // A stack is named by its item number in place of a serial; pieces() is empty for it, so
        // the loop below adds nothing.
        if (kind.isStack()) add(all.ItemList, kind.tid);
        for (uint64_t piece : material.pieces())
            add(kind.type == eItemType_Equipment ? all.EquipList
                : kind.type == eItemType_Rune    ? all.RuneList
                                                 : all.JewelList,
                piece);
        all.MaterialTidList.push_back(row.TID);
    }
    return all;
}

std::optional<uint32_t> obstacleTo(const RecipePlan& plan, uint64_t times) {
    constexpr uint32_t tooHeavy = 82000005, expired = 19000496;
    const auto owned = InventoryStore::instance();
    if (owned->InvenWeight + weightGained(plan, times) > owned->InvenTotalWeight) return tooHeavy;
    for (const MaterialPlan& material : plan.materials) {
        const auto kind = MaterialKind::of(*material.used);
        // Only stacks are looked up, as locked pieces were never counted. A locked stack can get
        // this far when the storage alone holds enough.
        const LowMainObject stack(kind.isStack() ? owned->GetItem(kind.tid) : nullptr);
        if (stack.LockType() == eLockType::Lock) return texts::unlockFirst;
        if (stack.isExpiredEndDate()) return expired;
    }
    return std::nullopt;
}

std::vector<Substitute> substitutesFor(const RecipePlan& plan, size_t place) {
    const MaterialPlan& material = plan.materials[place];
    std::vector<MaterialRow> rows{material.used};
    const auto add = [&rows](MaterialRow row) {
        if (row && !std::ranges::count(rows, row)) rows.push_back(row);
    };
    add(material.original);
    for (auto other : LowDataMgr::GetMakeItemMaterialGroupList(material.original->SubstitutionMaterial))
        add(other);

    OwnedMaterials owned;
    std::vector<Substitute> substitutes;
    for (MaterialRow row : rows) {
        const auto kind = MaterialKind::of(*row);
        // Unlike taken in the plan, this also subtracts what later materials take: with 10 owned
        // and 4 used by the others, 6 are offered.
        substitutes.push_back({row, rest(owned.count(kind), takenOf(kind, plan.materials, &material))});
    }
    return substitutes;
}

LowMainObject thingOf(uint32_t type, uint32_t tid, uint32_t enchant) {
    return LowMainObject(
        ViewLowDataInfo{.Tid = tid, .CurrentItemType = eItemType(type), .EnchantGrade = enchant});
}

}  // namespace halvard
