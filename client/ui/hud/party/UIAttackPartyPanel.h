#pragma once

// The guild's raid: its parties on two pages. The raid's leader chooses one member or two places, and then
// exchanges them, removes the member or makes it the leader.

#include <optional>

#include "client/ui/hud/party/UIAttackPartyGroup.h"

namespace halvard {

class Button;
class UIToggleTab;

class UIAttackPartyPanel : public UIBasePanel {
public:
    Ref<SceneObject> WithdrawButton, RecruimentButton, CloseButton, HelpButton;
    // Taking the lead over: the second button shows while that has to wait.
    Ref<SceneObject> LeaderCollectObject, LeaderCollectButton, LeaderCollectButton_Off;
    Ref<Button> KickButton;
    Ref<UIToggleTab> ToggleTab;
    std::vector<Ref<UIAttackPartyGroup>> Items;
    FIELDS(UIAttackPartyPanel, WithdrawButton, RecruimentButton, CloseButton, HelpButton, LeaderCollectObject,
           LeaderCollectButton, LeaderCollectButton_Off, KickButton, ToggleTab, Items)

    void Init() override;
    void LateInit() override;
    void onEnable() override;

private:
    void Refresh();
    void onRaidChanged();
    void forgetMoved();
    void showRoles();
    void showTakeOver();
    void showSelection();
    void showTab(int32_t tab);

    void select(const RaidPlace& place);
    void clearSelection();
    void exchange();
    void handLeadOver();
    void kick();
    void takeOver();
    bool isLocked();  // and if not, it is so for a second

    int32_t CurrentTabType = 0;
    std::optional<RaidPlace> first_, second_;
    double ButtonLock = 0;
};

}  // namespace halvard
