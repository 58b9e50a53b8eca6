#include "client/ui/character/CharacterInfoPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void CharacterInfoPanel::OnClickTab(eTab) {
    NOT_BUILT("CharacterInfoPanel.OnClickTab");
}

}  // namespace halvard
