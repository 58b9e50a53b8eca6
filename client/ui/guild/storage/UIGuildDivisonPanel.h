#pragma once

// Who gets a share of the storage's money.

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
    struct Arguments {
        uint32_t currency = 0;
    };

    Ref<LegionTabs> ToggleTab;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> CloseButton, DivisonButton, AllSelectButton, EmptyLabel;
    FIELDS(UIGuildDivisonPanel, ToggleTab, ScrollView, Grid, CloseButton, DivisonButton, AllSelectButton,
           EmptyLabel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void CreateItems();
    void Refresh();
    void ShowMember(UIGuildDivisonItem& row, const Rec<GuildMemberInfo>& member);
    bool isChosen(const GuildMemberInfo& member) const;
    void OnClickItem(uint64_t member);
    void OnEventAllSelectButton();
    void OnEventDivisonButton();

    uint32_t ItemId = 0;
    std::vector<uint64_t> SelectGsnList;  // in the order of the taps, of all tabs
    Records<GuildMemberInfo> members_;    // of the tab, in an order that stays while he chooses
    Ref<UIPaging> list_;
};

}  // namespace halvard
