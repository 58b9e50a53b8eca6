/*
 * Declares the panel that shows a guild's applications and invitations on two tabs, and the row
 * that both use. The row has one Init for each kind of record, and both fill the common part
 * through Show.
 */
#pragma once

// Who wants to join the guild, and whom it has invited.

#include "client/net/protocol/forward/guild_members.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class Sprite;
class UIPaging;
class UIToggleTab;

class UIGuildJoinItem : public Component {
public:
    Ref<SceneObject> WaitingButton, RejectButton, AcceptButton;
    Ref<Sprite> ClassIcon, TendencyIcon;
    Ref<Label> NameLabel, TendencyLabel, LastDT;
    FIELDS(UIGuildJoinItem, WaitingButton, RejectButton, AcceptButton, ClassIcon, TendencyIcon, NameLabel,
           TendencyLabel, LastDT)

    void Init(const GuildRequireInfoForGuild& application);
    void Init(const GuildInvitationInfoForGuild& invitation);

private:
    // As a template it is defined in the .cpp file; that is enough, since it is private and called
    // from there.
    void Show(const auto& user, const std::string& name, bool isInvited);
};

class UIGuildJoinPanel : public UIBasePanel {
public:
    // The values serve as tab numbers and as indexes into askedAt_.
    enum class eTabType { Receive, Invitation };

    Ref<SceneObject> CloseButton, InvitationButton, EmptyLabel;
    Ref<UIToggleTab> ToggleTab;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIGuildJoinPanel, CloseButton, InvitationButton, EmptyLabel, ToggleTab, ScrollView, Grid)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void UpdateNetInfo(eTabType tab);

    eTabType CurrentTabType = eTabType::Receive;
    // Minus the pause in UpdateNetInfo, so that a first request passes even at time 0: 0 < -3 + 3
    // is false. Change both together.
    double askedAt_[2] = {-3, -3};  // engine time, by tab
    Ref<UIPaging> list_;
};

}  // namespace halvard
