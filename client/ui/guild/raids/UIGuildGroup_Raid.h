/*
 * Declares one raid card and the tab that lists the cards. The tab fills a card through InitItem
 * and then calls its Update again and again, while the private methods split the drawing into boss
 * texts, state and brightness and answer the two buttons that go to the server.
 */
#pragma once

// The raids of the guild: a leader opens one for its price, and whoever is in the raid can enter it.

#include "client/data/tables/Forward.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class Label;
class Picture;
class RedDotObject_Paging;
class Sprite;
class UIMoneyIcon;
class UISimpleList;
// Declaring the enum without its values is enough for the parameter of OnSetting, and keeps the
// header that defines it out of this one.
enum class eDungeonState;

class UIGuildRaidBossItem : public Component {
public:
    Ref<SceneObject> RaidBossEnterButton, RaidBossOpenButton, RaidBossNotOpenButton, BossRewardButton,
        LockObject;
    Ref<Label> TitleNameLabel, NameLabel, LockLabel, RemainTime, RaidBossNotOpenButtonLabel;
    Ref<Sprite> NameBgGradeSprite;
    Ref<Picture> BossImage;
    Ref<UIMoneyIcon> CostIcon;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(UIGuildRaidBossItem, RaidBossEnterButton, RaidBossOpenButton, RaidBossNotOpenButton,
           BossRewardButton, LockObject, TitleNameLabel, NameLabel, LockLabel, RemainTime,
           RaidBossNotOpenButtonLabel, NameBgGradeSprite, BossImage, CostIcon, RedDotObjectPaging)

    void InitItem(Row<StageLowData::DungeonInfoInfo> raid);
    void Update();  // each second

    void onWake() override;

private:
    void ShowBoss();
    void OnSetting(eDungeonState state);
    void OnEnableBossList(bool isBright);
    void OnClickButtonDungeonOpen();
    void OnClickButtonDungeonEnter();

    // Empty until InitItem has run. Update tests for that, but the other methods read it directly,
    // so they may be called only afterwards.
    Row<StageLowData::DungeonInfoInfo> DungeonInfo;
};

class UIGuildGroup_Raid : public UIGuildGroup_Base {
public:
    Ref<UISimpleList> BossList;
    FIELDS(UIGuildGroup_Raid, BossList)

    void Refresh() override;
    void onEnable() override;
};

}  // namespace halvard
