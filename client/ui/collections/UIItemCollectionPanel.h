#pragma once

// The collections of items: what each takes, what it grants, and what it still lacks.

#include <optional>

#include "client/game/rules/collections/CollectionRules.h"
#include "client/widgets/frame/UIPage.h"
#include "engine/objects/Routine.h"

namespace halvard {

class CollectionFilterBar;
class Label;
class PageTurner;
class UIDynamicTab;
class UIItemCollectionGroup;
class UIItemCollectionInfo;
class UIItemCollectionSelectItemInfo;
class UIMoneyIcon;

class UIItemCollectionPanel : public UIPage {
public:
    Ref<SceneObject> CloseButton, CollectionResetButton;
    Ref<UIDynamicTab> MainTab;  // by category, and the bookmarks
    Ref<CollectionFilterBar> Filters;
    std::vector<Ref<UIItemCollectionGroup>> GroupList;
    Ref<Label> NoticeNoListItemLabel;
    Ref<PageTurner> Pages;
    Ref<UIMoneyIcon> ResetCost;
    Ref<UIItemCollectionInfo> UICollectionInfo;
    Ref<UIItemCollectionSelectItemInfo> UISelectlItemInfo;  // in its place while a slot is selected
    FIELDS(UIItemCollectionPanel, CloseButton, CollectionResetButton, MainTab, Filters, GroupList,
           NoticeNoListItemLabel, Pages, ResetCost, UICollectionInfo, UISelectlItemInfo)

    void SetShotCut(const std::string& itemName);  // lists those that take it
    void OnEventTabCode(int32_t category);         // turns to it without a sound

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void CreateTabs();
    void OnEventTabClick(int32_t category);
    void OnEventSearchList();
    void OnEventCollectionResetButton();
    Routine SearchFor(std::string itemName);

    void ShowFromStart();
    void Refresh();     // lists the page anew
    void Update();      // whatever it lists stays in its place
    void UpdateSoon();  // once, however many slots have changed
    void Select(const std::optional<ItemCollectionSlot>& slot);
    void ShowTabs(const CollectionProgress& progress);
    void ShowResetButton(const CollectionProgress& progress);

    std::vector<CollectionRow> shown_;
    std::optional<ItemCollectionSlot> selected_;
};

}  // namespace halvard
