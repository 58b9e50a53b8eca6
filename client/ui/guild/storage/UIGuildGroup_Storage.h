#pragma once

// What the guild owns together, and how it got there and goes on: offers to members, sales, loot.

#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class UIGuildStorageGroup_Base;
class UIToggleTab;

class UIGuildGroup_Storage : public UIGuildGroup_Base {
public:
    enum class eSubTabs { Inven, Sell, Calculator, WaitingReceive, GetRecord, SellRecord, TexRecord, Max };

    Ref<UIToggleTab> SubTabs;
    std::vector<Ref<UIGuildStorageGroup_Base>> SubGroups;  // by eSubTabs
    FIELDS(UIGuildGroup_Storage, SubTabs, SubGroups)

    void Init() override;
    void Refresh() override;
    void OnChange(bool inFlag) override;

private:
    void OnEventTabButton(int32_t inIdx);
    void TabNameRefresh();

    eSubTabs CurrentSubTabs = eSubTabs::Inven;
};

}  // namespace halvard
