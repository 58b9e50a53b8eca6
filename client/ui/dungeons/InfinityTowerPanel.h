/*
 * Declares the tower tab and one row of its floor window. The tab owns the choice of a floor and
 * hands its rows plain numbers, so a row keeps no state beyond what it displays.
 */
#pragma once

// The tab of the infinity tower: five of its floors, and what the chosen one asks and gives.

#include "client/data/tables/Forward.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class EntryCost;
class Label;
class UISimpleList;

class InfinityTowerItem : public Component {
public:
    // The values index TowerObjs, so the order must match the layout.
    enum class eTowerType { Ground, Floor, Roof };

    Ref<SceneObject> FloorClear, FloorLock, SelectSprite;
    std::vector<Ref<SceneObject>> TowerObjs;  // by eTowerType
    Ref<Label> FloorLevelLabel;
    FIELDS(InfinityTowerItem, FloorClear, FloorLock, SelectSprite, TowerObjs, FloorLevelLabel)

    void SetData(int32_t floor, int32_t current, int32_t height);
};

class InfinityTowerPanel : public Component {
public:
    Ref<SceneObject> TowerInfoGrid;
    std::vector<Ref<InfinityTowerItem>> TowerItems;  // the highest first
    Ref<Label> MyRankingValueLabel, FloorTitleLabel, TimeLimitLabel, TargetLabel, HintLabel, RewardTitleLabel;
    Ref<UISimpleList> RewardList;
    Ref<EntryCost> Cost;
    Ref<SceneObject> InfomationButton, StartButton, ClearRewardButton, ClearRewardDisableObj,
        BattleLevelButton, NextLevelButton, RankingDetailButton;
    FIELDS(InfinityTowerPanel, TowerInfoGrid, TowerItems, MyRankingValueLabel, FloorTitleLabel,
           TimeLimitLabel, TargetLabel, HintLabel, RewardTitleLabel, RewardList, Cost, InfomationButton,
           StartButton, ClearRewardButton, ClearRewardDisableObj, BattleLevelButton, NextLevelButton,
           RankingDetailButton)

    void Init();  // whenever its tab is selected

    // Wires the buttons and notes the grid's place here, since Init runs again with each selection
    // of the tab.
    void onWake() override;

private:
    void SetMyRanking();
    void Show(uint32_t floor);
    // Redraws without moving the choice.
    void OnLevelUp() { Show(MySelectLevel); }
    void Climb();
    // Moves the grid alone; the rows must already show the new floors.
    Routine SlideDown();
    void OnEventStart();
    void OnEventReward();
    void OnEventRanking();

    // The chosen floor, counted from 1. Show sets it, and the start and reward buttons act on it.
    uint32_t MySelectLevel = 1;
    // Where the grid rests when no slide is running.
    Vec3 gridPlace_{0};
};

}  // namespace halvard
