#pragma once

// All legions side by side. A tap on a member and one on a free place move him there.

#include "client/game/rules/guild/GuildRanks.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class Sprite;
class UIPaging;

// A place in a legion.
class UIGuildLegionMangerItemObject : public Component {
public:
    Ref<SceneObject> LeaderObject, LegionObject, SelectObject, NoneObject;
    Ref<Sprite> ClassIcon, LegionSprite;
    Ref<Label> NameLabel, LegionLabel;
    FIELDS(UIGuildLegionMangerItemObject, LeaderObject, LegionObject, SelectObject, NoneObject, ClassIcon,
           LegionSprite, NameLabel, LegionLabel)

    void Init(const GuildPlace& place, bool isChosen);
};

// A legion, or the reserve.
class UIGuildLegionMangerItem : public Component {
public:
    Ref<SceneObject> LockObject, ActiveObject, AllKickButton;
    Ref<Sprite> LegionIcon;
    Ref<Label> TitleLabel, CountLabel, UnLockLvLabel;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIGuildLegionMangerItem, LockObject, ActiveObject, AllKickButton, LegionIcon, TitleLabel,
           CountLabel, UnLockLvLabel, ScrollView, Grid)

    Action<const GuildPlace&> OnClickFunc;

    void Init(eGuildLegion legion, uint64_t chosenMember);
    void onWake() override;

private:
    eGuildLegion MyLegion{};
    Ref<UIPaging> list_;
};

class UIGuildLegionMangerPanel : public UIBasePanel {
public:
    Ref<SceneObject> CancelButton;
    std::vector<Ref<UIGuildLegionMangerItem>> Items;  // the legions, then the reserve
    FIELDS(UIGuildLegionMangerPanel, CancelButton, Items)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void OnEventClickObject(const GuildPlace& place);

    uint64_t FirstSelect = 0;  // the member who is to move; 0: nobody yet
};

}  // namespace halvard
