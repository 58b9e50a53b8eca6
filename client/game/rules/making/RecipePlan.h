#pragma once

// How often a recipe can be made, and of what. One plan serves the list of recipes, the rows of its
// materials, their substitutes, the checks and the request.
//
//     OwnedMaterials owned;                            // counted once, for any number of plans
//     const RecipePlan plan(recipe, owned);
//     if (plan.refusal(times) == eMakingItemCreateType::None) ...

#include <map>
#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/requests/MakingRequests.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/Price.h"

namespace halvard {

using MaterialRow = Row<MakeItemLowData::MakeItemMaterialInfo>;
using RecipeRow = Row<MakeItemLowData::MakeItemInfoInfo>;

// What a material asks for. Those that ask for the same share what is owned.
struct MaterialKind {
    eItemType type = eItemType::eItemType_None;
    uint32_t tid = 0, enchant = 0;

    static MaterialKind of(const MakeItemLowData::MakeItemMaterialInfo& material);
    bool isStack() const { return type == eItemType::eItemType_Item; }
    auto operator<=>(const MaterialKind&) const = default;
};

// With what lies in the storage, if it stacks.
class OwnedMaterials {
public:
    OwnedMaterials();
    uint64_t count(const MaterialKind& kind);

private:
    std::map<MaterialKind, uint64_t> counts_;
};

struct MaterialPlan {
    MaterialRow original, used;  // as the recipe lists it; that or a substitute
    uint64_t owned = 0;          // with what the materials before it take
    uint64_t taken = 0;          // by those, for each time

    uint64_t need() const;                    // for each time
    uint64_t left(uint64_t times = 1) const;  // for this one
    bool isShort() const { return left() < need(); }
    std::vector<uint64_t> pieces() const;  // the plainest ones; none of a stack
};

enum class eMakingItemCreateType { None, CostLack, ItemLack, CreateLimit };

struct RecipePlan {
    RecipePlan() = default;
    // It takes these materials, or else substitutes for those of its own that are short.
    RecipePlan(RecipeRow recipe, OwnedMaterials& owned, const std::vector<uint32_t>& used = {});

    RecipeRow recipe;
    std::vector<MaterialPlan> materials;
    uint64_t possible = 0;  // how often in all

    uint64_t most() const;  // at once
    bool isSingle() const;  // never more than one at once
    Price cost(uint64_t times) const;
    eMakingItemCreateType refusal(uint64_t times) const;

    std::vector<uint32_t> usedIds() const;
    ItemChoice inStorage(uint64_t times) const;  // what the inventory lacks, as far as the storage has it
    MakingMaterials request() const;
};

// Why it cannot begin although there is enough of all: the id of a text.
std::optional<uint32_t> obstacleTo(const RecipePlan& plan, uint64_t times);

// What the player can take for a material: first the one in use, then the recipe's own, then the others.
struct Substitute {
    MaterialRow material;
    uint64_t owned = 0;  // what the other materials leave
};
std::vector<Substitute> substitutesFor(const RecipePlan& plan, size_t material);

// Things as tables name them, by the types of recipes and materials.
LowMainObject thingOf(uint32_t type, uint32_t tid, uint32_t enchant = 0);

}  // namespace halvard
