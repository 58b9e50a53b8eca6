#pragma once

// What the character carries. A tap chooses a thing, a second one uses it. Shops and the storage link it to
// themselves as their side list:
//
//     InventoryPanel::Beside({.screen = this, .lists = isStorable, .choice = deposit_,
//                             .tapped = bind<&StoragePanel::InvenObjectClk>(this)});

#include <optional>

#include "client/game/rules/inventory/InventoryLists.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InvenObject;
class ItemChoice;
class ItemGrid;
class ItemNameBanner;
class Label;
class RuneTools;
class UIToggleTab;
enum class eActionType;

struct InventoryLink {
    Ref<UIBasePanel> screen;                        // it closes with the inventory
    bool (*lists)(const LowMainObject&) = nullptr;  // none lists all
    Rec<ItemChoice> choice = nullptr;               // slots show what it leaves; tell of changes by a refresh
    Action<const ItemObject&, bool /*is the second*/> tapped = {};
    bool givesRuneSetBack = false;  // afterwards the set that was chosen before; else all sets
};

// What a main tab shows.
struct InventoryTapGroup {
    Ref<SceneObject> Page;
    Ref<UIToggleTab> SubTabs;
    Ref<ItemGrid> Slots;
    FIELDS(InventoryTapGroup, Page, SubTabs, Slots)
};

class InventoryPanel : public UIBasePanel {
public:
    using eMainTabType = InventoryTab;

    struct Arguments {
        std::optional<bool> withCharacter = {};  // shows or hides the page of what he wears
        eMainTabType tab = eMainTabType::Normal;
    };

    Ref<UIToggleTab> MainTabs;
    std::vector<Ref<Label>> NumLabels;
    std::vector<InventoryTapGroup> TabGroups;
    Ref<halvard::RuneTools> RuneTools;
    Ref<SceneObject> TweenPositionObj, CloseButton, EquipButton, SortButton, TooltipButton, DecomposeButton;
    Ref<SceneObject> WeightTipButton, WeightTipInfoButton;
    Ref<ItemNameBanner> ItemNamePanel;
    Ref<Label> EquipLabel, WeightLabel, WeightTipLabel;
    FIELDS(InventoryPanel, MainTabs, NumLabels, TabGroups, RuneTools, TweenPositionObj, CloseButton,
           EquipButton, SortButton, TooltipButton, DecomposeButton, WeightTipButton, WeightTipInfoButton,
           ItemNamePanel, EquipLabel, WeightLabel, WeightTipLabel)

    static void OpenAt(eMainTabType tab);  // in place of the screens that share its room
    static Ref<InventoryPanel> Beside(const InventoryLink& link);  // opens it, unless it shows
    static void Unlink(const UIBasePanel& screen);                 // when that closes
    bool isLinked() const { return bool(link_.screen); }

    void ChangeMainTabGroup(eMainTabType tab);
    void ChangeSubTabGroup(int32_t subTab);
    eMainTabType CurrentMainTabType() const { return tab_; }
    void CreateInven();                // lists the things anew
    void RefreshCurrentUIPaging();     // only draws them anew
    void ClearSelectSlotDatasInfos();  // nothing is chosen
    const ItemKey& chosen() const { return chosen_; }

    // For the tutorial: the slot of a thing, or none. What was searched stays in front until the screen
    // closes.
    Ref<SceneObject> GetSearchItem(uint32_t tid);
    Ref<SceneObject> GetEquipWeapon();
    Ref<ItemGrid> shownGrid() const { return TabGroups[size_t(tab_)].Slots; }

    void OnEventCloseButton();
    void HideAndNotCloseCharacterPanel();  // the other ways out hide the character's screen too

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);
    void Hide() override;
    void DelayedHide() override;
    void Close() override;
    PrevReturnType Prev() override { return PrevReturnType::Hide; }
    void onEnable() override;
    void onDisable() override;

private:
    // The frame
    void ShowMainTab(eMainTabType tab);
    void TapMainTab(int32_t tab);
    void FillSlot(size_t index, InvenObject& slot);
    void RedrawStacks();
    void OnPresetUpdate();
    void ShowWeight();
    void Sort();
    void SetLink(const InventoryLink& link);
    void Leave(bool withCharacter);

    // Taps (InventoryTaps.cpp)
    void TapSlot(InvenObject& slot);
    void Pause();
    void Choose(const InvenObject& slot);
    void UseChosen();
    void AfterUse(const ItemKey& key, eActionType action);
    void Forget();
    void ShowChosen();
    void Mark(InvenObject& slot) const;
    void OnQuickSlotUpdate(int32_t reason);
    void OnPieceUpdate(uint64_t gsn);
    void SlotBuy();

    eMainTabType tab_ = eMainTabType::Normal;
    int32_t subTabs_[2] = {};
    std::vector<ItemObject> things_;  // of the shown tab
    int32_t unlocked_ = 0;
    InventoryLink link_;
    ItemKey chosen_, lit_;  // the next tap on it is the second; it was touched last
    int32_t litEmptySlot_ = -1;
    double pausedUntil_ = 0;
    uint32_t TutorialSelectItem = 0;
    bool hasLeft_ = false;
};

}  // namespace halvard
