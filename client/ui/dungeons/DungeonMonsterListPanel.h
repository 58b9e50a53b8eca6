#pragma once

// Who lives on the floors of a dungeon, and what each monster is and drops.

#include "client/game/rules/dungeons/DungeonFloors.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CoreDropList;
class Label;
class ScrollView;
class UIDynamicTab;
class UISimpleList;

class DungeonMonsterItem : public Component {
public:
    Ref<Label> DescLabel;
    Ref<SceneObject> SelectSprite;
    FIELDS(DungeonMonsterItem, DescLabel, SelectSprite)

    void AddMonsterList(uint32_t monster);
    void OnActiveSelectSprite(uint32_t chosen);

private:
    uint32_t monster_ = 0;
};

// What both lists of floors have in common.
class DungeonFloorsPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2, NotSpawnMonsterInfo;
    Ref<Label> DungeonName;
    Ref<UIDynamicTab> FloorTabs;
    Ref<ScrollView> MonsterView;
    Ref<UISimpleList> MonsterList, SimpleInfoList;
    Ref<CoreDropList> RewardList;
    FIELDS(DungeonFloorsPanel, CloseButton, CloseButton2, NotSpawnMonsterInfo, DungeonName, FloorTabs,
           MonsterView, MonsterList, SimpleInfoList, RewardList)

    void Init() override;

protected:
    void Show(const std::string& name, Floors floors, bool hasNumbers);

private:
    void OnClickFloorStep(int32_t floor);
    void Choose(uint32_t monster);

    Floors CurrentDungeonStageList;
};

class DungeonMonsterListPanel : public DungeonFloorsPanel {
public:
    struct Arguments {
        Row<StageLowData::DungeonInfoInfo> dungeon = {};
        uint32_t floor = 1;  // that shows first
    };

    void Opened(const Arguments& asked);
};

// It closes if there is nothing to show.
class UIWorldMapDungeonListPanel : public DungeonFloorsPanel {
public:
    struct Arguments {
        uint32_t stage = 0;
    };

    void Opened(const Arguments& asked);
};

}  // namespace halvard
