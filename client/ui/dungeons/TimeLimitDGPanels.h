/*
 * Declares the popups and the kinds of row they are filled with. Callers hand each popup an
 * Arguments value: floors for the way in, a dungeon row for more time, and monsters grouped by
 * floor for the drops. Opened passes the entries on to the rows through InitItem and
 * AddMonsterInfo, while the item slots of the charge popup are filled directly.
 */
#pragma once

// The popups of the dungeons with a time limit: the way in, more time, and what drops there.

#include "client/game/rules/dungeons/DungeonFloors.h"
#include "client/game/rules/dungeons/UIDungeonHelper.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIItemIcon;
class UIMoneyIcon;
class UIPaging;
class UISimpleList;

class TimeLimitDGEnterItem : public Component {
public:
    Ref<Label> DungeonName;
    Ref<UIMoneyIcon> Cost;
    Ref<SceneObject> EnterButton;
    FIELDS(TimeLimitDGEnterItem, DungeonName, Cost, EnterButton)

    void InitItem(Row<StageLowData::StageInfoInfo> floor);

private:
    void OnStartEnterDungeon();

    // Set by InitItem and read when the button is tapped.
    Row<StageLowData::StageInfoInfo> StageInfo;
};

class TimeLimitDGEnterPanel : public UIBasePanel {
public:
    struct Arguments {
        Floors floors = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<UISimpleList> EnterList;
    FIELDS(TimeLimitDGEnterPanel, CloseButton, CloseButton2, EnterList)

    void Init() override;
    void Opened(const Arguments& asked);
};

class TimeLimitDGChagePanel : public UIBasePanel {
public:
    struct Arguments {
        // Must not be empty: Opened reads the name and the charge items from it.
        Row<StageLowData::DungeonInfoInfo> dungeon = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2, ConfirmButton;
    Ref<Label> TitleLabel;
    Ref<UISimpleList> ChargeItemList;
    FIELDS(TimeLimitDGChagePanel, CloseButton, CloseButton2, ConfirmButton, TitleLabel, ChargeItemList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Choose(const ItemKey& item);
    void OnConfirmButton();

    // A key rather than the item itself; empty until a slot is tapped.
    ItemKey chosen_;
};

// A drop, or with a name the caption of a monster's drops.
class TimeLimitDGRewardItem : public Component {
public:
    // Both are hidden in a filler cell.
    Ref<SceneObject> RewardObject, MonsterNameObj;
    Ref<UIItemIcon> RewardIcon;
    Ref<Label> MonsterNameLabel, ItemNameLabel;
    FIELDS(TimeLimitDGRewardItem, RewardObject, MonsterNameObj, RewardIcon, MonsterNameLabel, ItemNameLabel)

    void AddMonsterInfo(const UIDungeonHelper::DungeonItemInfo& drop);
};

// Nothing in the game uses it yet.
class TimeLimitDGRewardPanel : public UIBasePanel {
public:
    struct FloorMonsters {
        // May be empty, and the caption then has no place between its brackets.
        Row<StageLowData::StageInfoInfo> floor;
        std::vector<Row<MonsterLowData::MonsterInfo>> monsters;
    };
    struct Arguments {
        std::vector<FloorMonsters> floors = {};
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<ScrollView> DropView;
    Ref<Grid> DropGrid;
    FIELDS(TimeLimitDGRewardPanel, CloseButton, CloseButton2, DropView, DropGrid)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // Created by Init, which therefore has to run before Opened.
    Ref<UIPaging> DungeonPage;
};

}  // namespace halvard
