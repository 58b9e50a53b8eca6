#pragma once

// All about one item, and what can be done with it. It finds its place by the screens that are open.
//
//     UIMgr::Open<ItemInfoPopup>({piece});

#include "client/ui/iteminfo/ItemButtons.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class ItemInfoBody;
class ItemInfoSubPopup;

enum class eItemPopupPosition {
    Inventory,
    Center,
    CharacterInfo,
    Panel,
    PanelCompareA,
    PanelCompareB,
    InventoryWith,
    JewelEquip,
    Max
};

class ItemInfoPopup : public UIBasePanel {
public:
    struct Arguments {
        ItemObject item;
        bool isMainPosition = false;  // the player has come from one of his own slots
    };

    Ref<SceneObject> BlockObjects;
    Ref<ItemInfoBody> MainInfo;
    Ref<ItemInfoSubPopup> SubPopupInfo;
    std::vector<Ref<SceneObject>> PopupPositionList;
    FIELDS(ItemInfoPopup, BlockObjects, MainInfo, SubPopupInfo, PopupPositionList)

    void OnAddInfo(const ItemObject& item);      // ends a comparison
    void OnRefreshItemInfoPopup();               // closes it if there is nothing to show
    void OnItemRefresh();                        // the same, with the store's present record
    void OnInitCompare(const ItemObject& worn);  // none ends the comparison
    bool isComparePanelOpen() const;

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);

private:
    const LowMainObject& item() const;
    ItemSurroundings PositionSetting();

    void OnPieceUpdate(uint64_t gsn);
    void OnButton(ItemButton button);
    void Compare();
    void Use();
    void OnActionUseItem(const ItemObject& thing);
    void Delete();
    void ToggleLock();

    ItemObject MainObject;
    bool isCenterPosition = false;
    DateTime LockDelayTime;
};

}  // namespace halvard
