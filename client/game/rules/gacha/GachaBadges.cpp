// The badges of prizes that wait in the gacha storage, until the player has seen them.

#include "client/game/rules/gacha/StoredPrizes.h"
#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {
namespace {

// Ties a badge in the shop and the menu to whether any prize is stored. Two flags carry its state:
// one lets the badge show, the other notes that the player has looked.
class RedDotEvent_ShopGachaStorage : public RedDotEventBase {
public:
    void Init() override {
        constexpr uint64_t gachaStorage = 998;
        BindingList = {{HUD_SHOP}, {HUD_SHOP_MAINTAB, gachaStorage}, {HUD_MENU}, {HUD_MENU_EQUIPSTORAGE}};
    }
    void InitAction() override { UpdateAction(NONE, 0); }
    void AddAction(ERedDotPoints, uint64_t) override {
        IsShowRedDot = true;
        IsCheck = false;
        UpdateAction(NONE, 0);
    }
    // Once the badge is put away, this does nothing until AddAction raises the flag again.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (IsShowRedDot) UpdateBindingList(!storedPrizes().empty());
    }
    void CheckRedDotPoint() override { IsCheck = true; }
    // Works only after CheckRedDotPoint; a prize added in between takes that back, so its badge
    // stays.
    void DisableRedDotPoint() override {
        if (!IsCheck) return;
        IsShowRedDot = false;
        UpdateBindingList(false);
    }

private:
    bool IsShowRedDot = true, IsCheck = false;
};

RED_DOT_RULE(RedDotEvent_ShopGachaStorage, SHOP_GACHASTORAGE)

}  // namespace
}  // namespace halvard
