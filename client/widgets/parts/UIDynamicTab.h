#pragma once

// A bar with a tab for each entry of a list:
//
//     DynamicTab->InitDefault({"Swords", "Bows"}, bind<&WarPossessionPanel::OnClickTab>(this));  // ids 0, 1
//     DynamicTab->Init({{10, "Swords"}, {20, "Bows"}}, bind<&WarPossessionPanel::OnClickTab>(this), 20);
//
// It selects a tab at once, which calls like a click. Clicks on the selected tab are ignored.

#include "client/services/RedDots.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;
class Label;
class RedDotObject_Code;
class RedDotObject_Paging;

class UIDynamicTabItem : public Component {
public:
    Ref<SceneObject> ClickObject, SelectObject;
    Ref<Label> TabNameLabel, SelectTabNameLabel;
    Ref<RedDotObject_Code> RedDotIcon;
    Ref<RedDotObject_Paging> RedDotPaging;
    FIELDS(UIDynamicTabItem, ClickObject, SelectObject, TabNameLabel, SelectTabNameLabel, RedDotIcon,
           RedDotPaging)

    int32_t GetTabIndex() const { return TabIndex_; }
    void SetData(int32_t index, const std::string& name, Action<int32_t> click);
    void SetName(const std::string& name);
    void SetRedDotIcon(ERedDotPoints inPointType);
    void RefreshRedDotIcon(ERedDotPoints inPointType);
    void SimpleSetRedDot(bool inFlag);
    void DisableRedDotIcon() { SimpleSetRedDot(false); }

private:
    int32_t TabIndex_ = 0;
};

class UIDynamicTab : public Component {
public:
    Ref<Grid> ItemGrid;
    Ref<UIDynamicTabItem> ItemPrefab;  // lies in the grid: the first tab, and what the others are copies of
    FIELDS(UIDynamicTab, ItemGrid, ItemPrefab)

    struct TabInfo {
        int32_t Index;  // id of the tab, which the callback gets
        std::string Name;
    };
    // Selects the first tab if it is not told another one. Without tabs or a callback the bar is empty.
    void Init(const std::vector<TabInfo>& tabs, Action<int32_t> click, int32_t InitIndex = -1);
    void Init(const std::vector<int32_t>& ids, const std::vector<std::string>& names, Action<int32_t> click,
              int32_t InitIndex = -1);
    void InitDefault(const std::vector<std::string>& names, Action<int32_t> click, int32_t InitIndex = -1);

    int32_t SelectIndex() const { return SelectIndex_; }  // id of the selected tab; -1 for none
    void OnEventClick(int32_t index);                     // as the player does
    void OnEventEnable(int32_t index);                    // the same, also for the selected tab
    void UIActiveTab(int32_t index);                      // selects without a call

    void SetTabName(int32_t index, const std::string& name);
    void SetReddotObject(ERedDotPoints inPointType);      // badges that stay up to date
    void RefreshRedDotObject(ERedDotPoints inPointType);  // as they are now
    void DisableRedDotObjectPaging();
    void SimpleSetRedDot(int32_t index, bool inFlag);

    void SetDragAmount(float x, float y);  // of the scroll view around the bar: 0 start to 1 end
    const std::vector<Ref<UIDynamicTabItem>>& GetItemList() const { return ItemList_; }  // hidden ones too
    void DisableList();
    void Clear() { DisableList(); }

private:
    std::vector<Ref<UIDynamicTabItem>> shown() const;

    std::vector<Ref<UIDynamicTabItem>> ItemList_;
    Action<int32_t> ClickAction_;
    int32_t SelectIndex_ = -1;
};

}  // namespace halvard
