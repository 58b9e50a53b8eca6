/*
 * Marks the read-out as not built and returns an empty text.
 */
#include "client/ui/debug/TestMonsterStatUI.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

std::string TestMonsterStatUI::readOut(const Unit&) {
    NOT_BUILT("TestMonsterStatUI.MonsterName");
    return {};
}

}  // namespace halvard
