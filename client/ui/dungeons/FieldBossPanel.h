/*
 * Declares a page with a tab strip and a scrolled list, and the component that stands for one
 * boss. A boss enters the component through AddBossInfo, as a table id with a teleport type, and
 * the component keeps an id and a table row as its state between calls. The event carries a set of
 * boss ids, the same type that showAlarm takes, so one announcement can speak for several bosses
 * at once.
 */
#pragma once

// When the bosses of the world appear, and the ways to them.

#include <set>

#include "client/base/Event.h"
#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class Label;
class Picture;
class ScrollView;
class UIDynamicTab;
class UISimpleList;

EVENT(BossPanelAlarmUIOnEvent, std::set<uint32_t> /*the bosses whose coming the device announces*/)

class FieldBossItem : public Component {
public:
    Ref<Label> BossMonsterTitleNameLabel, BossMonsterNameLabel, BossMonsterLevelLabel, BossSpawnAreaLabel;
    Ref<SceneObject> MoveButton, TeleportButton, DungeonMoveButton, BossRewardButton;
    Ref<Picture> BossMonsterTexture;
    Ref<SceneObject> NoneTexture, BossSpawnSpriteObj, RespawnTime, PushAlarmON;
    Ref<Label> RemainTimeLabel, RemainTimeSecLabel, PushAlarmCountLabel;
    FIELDS(FieldBossItem, BossMonsterTitleNameLabel, BossMonsterNameLabel, BossMonsterLevelLabel,
           BossSpawnAreaLabel, MoveButton, TeleportButton, DungeonMoveButton, BossRewardButton,
           BossMonsterTexture, NoneTexture, BossSpawnSpriteObj, RespawnTime, PushAlarmON, RemainTimeLabel,
           RemainTimeSecLabel, PushAlarmCountLabel)

    void AddBossInfo(uint32_t boss, uint8_t teleportType);

    void onWake() override;
    void onEnable() override;

private:
    void BossSpawnTimeUpdate();
    void showAlarm(const std::set<uint32_t>& announced);
    void Walk();
    void AskForTeleport();

    // Zero from construction on, until a boss is set.
    uint32_t BossMonsterTID = 0;
    Row<MonsterLowData::MonsterInfo> FieldBossInfo;
};

class FieldBossPanel : public UIPage {
public:
    Ref<SceneObject> CloseButton;
    Ref<UIDynamicTab> MainTab;
    Ref<ScrollView> BossView;
    Ref<UISimpleList> BossList;
    FIELDS(FieldBossPanel, CloseButton, MainTab, BossView, BossList)

    void Init() override;
    void LateInit() override;

private:
    void InitSetting();
    void UpdateTabRedDot();
    void OnClickMainTab(int32_t tab);
};

}  // namespace halvard
