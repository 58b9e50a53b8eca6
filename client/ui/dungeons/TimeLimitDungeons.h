/*
 * Declares the rows of a dungeon list and the panel that holds them. The panel gets a tab and its
 * dungeons in one Init, and a row gets a single dungeon in its own. The row's private methods take
 * no dungeon as an argument, so dungeon_ is the state they share.
 */
#pragma once

// The dungeons of a tab, each with the time that is left there today.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/dungeons/DungeonTimes.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// Names are enough here, since the members are only Refs; code that calls into these types
// includes their headers.
class Label;
class Picture;
class RedDotObject_Code;
class ScrollView;
class UISimpleList;

class TimeLimitDungeonItem : public Component {
public:
    Ref<SceneObject> RewardInfoButton, ChargeInfoButton, EnterDungeonButton, QuestButton;
    Ref<SceneObject> Lock, EventDungeonFrame;
    Ref<Label> LockLabel, DungeonNameText, DungeonUseTimeText, DungeonRemainTimeText,
        DungeonRemainTimeChargeText;
    Ref<Picture> DungeonTexture;
    Ref<RedDotObject_Code> RedDotObjectCode;
    // Repeats the Refs declared above, so a new one has to be added in both places.
    FIELDS(TimeLimitDungeonItem, RewardInfoButton, ChargeInfoButton, EnterDungeonButton, QuestButton, Lock,
           EventDungeonFrame, LockLabel, DungeonNameText, DungeonUseTimeText, DungeonRemainTimeText,
           DungeonRemainTimeChargeText, DungeonTexture, RedDotObjectCode)

    void Init(Row<StageLowData::DungeonInfoInfo> dungeon);

    void onWake() override;
    void onEnable() override;

private:
    bool hasTimeLimit() const;
    void ShowLock();
    void CheckRemainTime();
    void RefreshChargeButton();
    void OnClickChargeInfoButton();
    void OnClickEnterDungeonButton();

    // Holds no dungeon until Init has been given one.
    Row<StageLowData::DungeonInfoInfo> dungeon_;
};

class TimeLimitDungeonPanel : public Component {
public:
    Ref<ScrollView> DungeonItemScrollView;
    Ref<UISimpleList> DungeonItemList;
    FIELDS(TimeLimitDungeonPanel, DungeonItemScrollView, DungeonItemList)

    void Init(int32_t tab, std::vector<Row<StageLowData::DungeonInfoInfo>> dungeons);
};

}  // namespace halvard
