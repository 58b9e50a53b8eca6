/*
 * Answers, from the stored preferences, whether the current character has runes appraised
 * automatically.
 */
#include "client/ui/items/InventoryPanel.h"
#include "client/net/NetData.h"
#include "client/net/protocol/characters.h"
#include "engine/services/Preferences.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void InventoryPanel::HideAndNotCloseCharacterPanel() {
    NOT_BUILT("InventoryPanel.HideAndNotCloseCharacterPanel");
}

bool InventoryPanel::RuneAutoAppraiseFlag() {
    const uint64_t character = NetData::instance()->MainUserInfo->Cuid;
    // The id in the key gives each character its own setting: character 42 reads
    // "42_RuneAutoAppraiseFlag". The main user's record must be there before this is asked.
    return preferences().getInt(std::to_string(character) + "_RuneAutoAppraiseFlag") != 0;
}

void InventoryPanel::RefreshCurrentUIPaging() {
    NOT_BUILT("InventoryPanel.RefreshCurrentUIPaging");
}

}  // namespace halvard
