#pragma once

// The sample's figures without a server.

#include <string_view>

#include "engine/objects/Object.h"

namespace halvard {
class Animator;
}

namespace halvard::gallery::figures {

// With face, hair and weapons, by the name of its body ("PC_Archer"); none if there is none.
Ref<Animator> make(std::string_view body);

}  // namespace halvard::gallery::figures
