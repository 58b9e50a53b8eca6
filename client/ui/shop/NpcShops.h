#pragma once

// Where NPCs sell, and where they buy.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class NPCShopPanel : public UIBasePanel {
public:
    void OpenNpcShop(uint32_t shopType, uint32_t shopGroup);
};

class NPCPurchaseShopPanel : public UIBasePanel {};

}  // namespace halvard
