#pragma once

// The account's storage, beside the inventory. Between them lies what the player has chosen to move, either
// way; choosing from the other side begins a new choice.

#include "client/game/rules/items/ItemChoice.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class ChosenThings;
class InvenObject;
class InventoryPanel;
class ItemGrid;
class Label;
class StorageAutoSettingPopup;
class UIMoneyIcon;

class StoragePanel : public UIPage {
public:
    enum class eStorageType { ADD, GET };

    Ref<ItemGrid> LeftGrid;
    Ref<ChosenThings> Chosen;
    Ref<SceneObject> SortButton, CloseButton, AutoSaveButton, AutoSaveSettingButton;
    Ref<SceneObject> SuccesstButton, SuccesstButton_2;
    Ref<Label> LeftCountLabel, TitleLabel;
    Ref<SceneObject> FeeObject;
    Ref<UIMoneyIcon> FeeIcon;
    Ref<StorageAutoSettingPopup> AutoSettingPopup;
    FIELDS(StoragePanel, LeftGrid, Chosen, SortButton, CloseButton, AutoSaveButton, AutoSaveSettingButton,
           SuccesstButton, SuccesstButton_2, LeftCountLabel, TitleLabel, FeeObject, FeeIcon, AutoSettingPopup)

    eStorageType CurrentStorageType() const { return mode_; }

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void CreateItems();  // lists the stored things anew
    void OnBagUpdate();
    void UpdateCenterSlotData();  // draws the choice, and what it leaves
    void FillSlot(size_t index, InvenObject& slot);
    void Sort();

    void StorageObjectClk(InvenObject& slot);
    void InvenObjectClk(const ItemObject& thing, bool isSecond);
    void ChangeStorageType(eStorageType mode);  // empties the choice
    void Forget();                              // nothing is picked, nor chosen
    void AddPicked(uint64_t count);
    void AddMore(size_t button);
    void CenterSlotClk(size_t index);
    void RemoveAll();
    void AutoSave();

    void Transfer();
    void BuySlots(uint32_t count);

    eStorageType mode_ = eStorageType::ADD, pickedSide_ = eStorageType::ADD;
    std::vector<ItemObject> things_;
    ItemChoice withdrawal_;
    const Rec<ItemChoice> deposit_ = makeRec<ItemChoice>();  // the inventory shows it too
    ItemChoice& choice() { return mode_ == eStorageType::ADD ? *deposit_ : withdrawal_; }
    ItemObject picked_;  // what the buttons add more of
    Ref<InventoryPanel> inventory_;
};

}  // namespace halvard
