#pragma once

// The shop's page of prizes that gachas have given: the player takes them into the inventory beside them, or
// sells them.

#include "client/game/rules/gacha/StoredPrizes.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ChosenThings;
class InvenObject;
class ItemGrid;
class ItemNameBanner;
class Label;
class Toggle;
class UIMoneyIcon;
class UIToggleTab;

class UIShopGachaStorage : public Component {
public:
    Ref<ItemGrid> GachaStorageGrid, InventoryGrid;
    Ref<ItemNameBanner> StoredName, CarriedName;
    Ref<Label> GachaItemCountLabel;
    Ref<UIToggleTab> NormalInvenTabs;
    Ref<ChosenThings> Chosen;
    std::vector<Ref<Toggle>> GradeCheckBoxs;  // from the lowest grade on
    std::vector<Ref<UIMoneyIcon>> SellItems;
    Ref<SceneObject> ButtonGachaShop, ButtonSell, ButtonGet;
    FIELDS(UIShopGachaStorage, GachaStorageGrid, InventoryGrid, StoredName, CarriedName, GachaItemCountLabel,
           NormalInvenTabs, Chosen, GradeCheckBoxs, SellItems, ButtonGachaShop, ButtonSell, ButtonGet)

    void OnInit();      // whenever the shop turns to this page
    void Refresh();     // lists everything anew; nothing is chosen
    void ShowPrizes();  // there may be more; the choice stays

    void onWake() override;

private:
    void ShowCarried(int32_t tab);
    void OnBagUpdate() { ShowCarried(tab_); }
    void FillStored(size_t index, InvenObject& slot);
    void FillCarried(size_t index, InvenObject& slot);
    void TapStored(InvenObject& slot);
    void TapCarried(InvenObject& slot);

    void AddMore(size_t button);
    void Add(uint64_t count);
    void TickGrade(uint32_t grade, bool isOn);
    void ReleaseAll();
    void UpdateCenterSlotData();

    void Take();
    void OnItemSell();
    void OnSellCompleteItem();

    std::vector<ItemObject> prizes_, carried_;
    PrizeChoice choice_;
    uint32_t picked_ = 0;  // the prize that the buttons add more of
    int32_t tab_ = 0, lit_ = -1;
};

}  // namespace halvard
