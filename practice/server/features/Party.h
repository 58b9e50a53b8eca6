#pragma once

// Finding company.

#include "practice/server/Character.h"

namespace halvard::practice {

inline constexpr auto kNobodyOfThatName = NetError(14004);

Character* onlineOther(Character& me, std::string_view name);  // none if nobody else of that name is playing
std::vector<Character*> partyOf(Character& me);                // its leader first; empty without a party

}  // namespace halvard::practice
