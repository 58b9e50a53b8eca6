#pragma once

// Who gets a share of the storage's money. Argument: the currency.

#include "client/game/store/Records.h"
#include "client/ui/guild/members/GuildMemberRow.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class LegionTabs;
class ScrollView;
class UIPaging;

class UIGuildDivisonItem : public GuildMemberRow {
public:
    Ref<SceneObject> ToggleEffSprite;
    FIELDS(UIGuildDivisonItem, ToggleEffSprite)
};

class UIGuildDivisonPanel : public UIBasePanel {
public:
    Ref<LegionTabs> ToggleTab;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> CloseButton, DivisonButton, AllSelectButton, EmptyLabel;
    FIELDS(UIGuildDivisonPanel, ToggleTab, ScrollView, Grid, CloseButton, DivisonButton, AllSelectButton,
           EmptyLabel)

    void Init() override;
    void LateInit() override;

private:
    void CreateItems();
    bool isChosen(const GuildMemberInfo& member) const;
    void OnClickItem(uint64_t member);
    void OnEventAllSelectButton();
    void OnEventDivisonButton();

    uint32_t ItemId = 0;
    std::vector<uint64_t> SelectGsnList;  // in the order of the taps, of all tabs
    Records<GuildMemberInfo> members_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
