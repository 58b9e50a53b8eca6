#pragma once

// The other currencies that the screen in front needs, in a strip below the gold. It lies over that
// screen, but behind what that opens.

#include <vector>

#include "engine/objects/Component.h"

namespace halvard {

class UISimpleList;

enum class ePanelType {
    None,
    PolymorphPanel,
    PuppetPanel,
    ShopPanel,
    NPCShopPanel,
    EquipmentEnchantPanel,
    CoinShopPanel
};

// Without a HUD these do nothing.
namespace UILogic {
// A page that has been added before keeps its first list.
void SetHudSubMoneyAdd(ePanelType screen, int32_t page, std::vector<uint32_t> itemIds);
void SetHudSubMoneyClose(ePanelType screen);
void ActiveHudSubMoneyItemUpdateEvent(bool active);  // off while the counts would betray a result
}  // namespace UILogic

class HUDPanel_SubMoney : public Component {
public:
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> Strip, coinRefreshBtn;
    FIELDS(HUDPanel_SubMoney, SimpleList, Strip, coinRefreshBtn)

    void AddSubMoney(ePanelType screen, int32_t page, std::vector<uint32_t> itemIds);
    void ChangeSubMoney(ePanelType screen, int32_t page);  // to one that has been added
    void DeletSubMoney(ePanelType screen);
    void OnActiveItemDataUpdateEvent(bool active);
    void Clear();

    void onWake() override;

private:
    struct Data {
        ePanelType PanelType;
        int32_t Page;
        std::vector<uint32_t> ItemList;
    };

    size_t placeOf(ePanelType screen, int32_t page) const;  // the end if it is not there
    void Refresh();
    void FollowScreen(ePanelType screen);
    void onItem();
    void CoinRefresh();

    std::vector<Data> SubMoneyList;
    size_t current_ = 0;
    bool isUpdateEvent = true;
    double nextCoinRefresh_ = 0;
};

}  // namespace halvard
