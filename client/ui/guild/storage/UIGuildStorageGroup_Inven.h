/*
 * Declares the cell for one slot and the stock view that fills a grid with such cells. The view
 * holds the slot list, the tab and the choice, while a cell only shows what SetData gives it. Init
 * has to run before Refresh, because it creates the paging that Refresh fills.
 */
#pragma once

// The guild's stock. Its master offers goods to the members, divides money among them, and buys slots.

#include "client/game/rules/guild/GuildStock.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class UIItemIcon;
class UIToggleTab;

class UIGuildStorageGroup_InvenItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<SceneObject> VeilObject, LockObject;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(UIGuildStorageGroup_InvenItem, ItemIcon, VeilObject, LockObject, RedDotObjectPaging)

    void SetData(const StockSlot& slot, bool isChosen);
};

class UIGuildStorageGroup_Inven : public UIGuildStorageGroup_Base {
public:
    Ref<UIToggleTab> InvenTabToggle;  // by StockFilter
    Ref<Label> SlotCountLabel;
    // DivisionButton and SellButton are never active together; which one shows depends on whether
    // the chosen good is divisible.
    Ref<SceneObject> DivisionButton, SellButton, SelectItemDeleteButton, InvenSortButton;
    Ref<halvard::ScrollView> InvenScrollView;
    Ref<halvard::Grid> InvenGrid;
    FIELDS(UIGuildStorageGroup_Inven, InvenTabToggle, SlotCountLabel, DivisionButton, SellButton,
           SelectItemDeleteButton, InvenSortButton, InvenScrollView, InvenGrid)

    void Init() override;
    void Refresh() override;
    std::string TabName() const override;
    void OnChange(bool inFlag) override;

private:
    // The pointer leads into slots_, so do not keep it across a Refresh.
    const StockSlot* chosen() const;  // none, or still in stock
    void UpdateSelectItemButton();
    void ShowSlot(UIGuildStorageGroup_InvenItem& row, const StockSlot& slot);
    void OnClickInvenItem(const StockSlot& slot);
    void ShowSlotExtend();
    void OnEventSellButton();
    void OnEventSelectItemDeleteButton();

    StockFilter CurrentInvenTab{};
    std::vector<StockSlot> slots_;
    // An empty key means that nothing is chosen. Being a key, it outlives the replacement of
    // slots_.
    ItemKey chosen_;
    Ref<UIPaging> InvenPaging;
};

}  // namespace halvard
