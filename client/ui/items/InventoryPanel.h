#pragma once

// What the character carries.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

enum class eInvenOpenType { Normal, Storage, NpcPurchaseShop, NpcBuyShop };  // by itself, or beside these
enum class eMainTabType { Normal, Rune, None };

class InventoryPanel : public UIBasePanel {
public:
    eInvenOpenType InvenOpenType = eInvenOpenType::Normal;
    eMainTabType CurrentMainTabType = eMainTabType::Normal;

    static bool RuneAutoAppraiseFlag();  // the character has new runes appraised at once

    void RefreshCurrentUIPaging();  // draws its slots again

    // Hide closes the character's screen beside it too.
    void HideAndNotCloseCharacterPanel();
};

}  // namespace halvard
