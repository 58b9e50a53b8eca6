#pragma once

// What has come of making a recipe, attempt by attempt.

#include <optional>
#include <string>

#include "client/game/rules/items/LowMainObject.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/making.h"

namespace halvard {

enum class eCreateResult { GreateSuccess, Success, Fail };

struct CraftResult {
    eCreateResult outcome = eCreateResult::Fail;
    LowMainObject thing;  // what it has brought, or should have
};
std::vector<CraftResult> resultsOf(const MakeItemLowData::MakeItemInfoInfo& recipe,
                                   const Records<MakingItemResultInfo>& attempts);

// What so many failures have brought all the same, for the player; none if nothing.
std::optional<std::string> consolationFor(const MakeItemLowData::MakeItemInfoInfo& recipe, size_t failures);

}  // namespace halvard
