#pragma once

// The members of the guild, all or by legion, and what its leaders do about them.

#include "client/game/store/Records.h"
#include "client/ui/guild/members/GuildMemberRow.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class Grid;
class LegionTabs;
class ScrollView;
class UIPaging;

class UIGuildGroup_ManagerItem : public GuildMemberRow {
public:
    Ref<SceneObject> IsAttendObject;  // has checked in today
    FIELDS(UIGuildGroup_ManagerItem, IsAttendObject)

    void Init(const GuildMemberInfo& member);
};

class UIGuildGroup_Manager : public UIGuildGroup_Base {
public:
    Ref<LegionTabs> SubTabs;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> EmptyLabel, IsPlayingButton, IsPlayingOnSprite;
    Ref<SceneObject> JoinManagerButton, LegionManagerButton, RemainCommentButton, GuildMasterChangeButton;
    FIELDS(UIGuildGroup_Manager, SubTabs, ScrollView, Grid, EmptyLabel, IsPlayingButton, IsPlayingOnSprite,
           JoinManagerButton, LegionManagerButton, RemainCommentButton, GuildMasterChangeButton)

    void Init() override;
    void Refresh() override;
    void onEnable() override;

private:
    Records<GuildMemberInfo> GetItemInfos() const;

    bool IsPlayButtonActive = false;  // only members who are playing
    Ref<UIPaging> list_;
};

}  // namespace halvard
