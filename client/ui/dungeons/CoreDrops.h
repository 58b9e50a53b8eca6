#pragma once

// What the game tells of a monster: its most precious drops, and some facts.

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIItemIcon;
class UIPaging;
class UISimpleList;

// A drop, with its name in the colour of its grade.
class DungeonMonsterRewardItem : public Component {
public:
    Ref<UIItemIcon> RewardItemIcon;
    Ref<Label> TitleLabel;
    FIELDS(DungeonMonsterRewardItem, RewardItemIcon, TitleLabel)

    void OnInitReward(const MonsterLowData::MonsterCoreDropInfoInfo& drop);
};

// The drops of one monster. Among the hints: coreDrops("Drops").
class CoreDropList : public Component {
public:
    Ref<ScrollView> DropView;
    Ref<Grid> DropGrid;
    Ref<SceneObject> RewardEmptyLabel;
    FIELDS(CoreDropList, DropView, DropGrid, RewardEmptyLabel)

    void Show(Row<MonsterLowData::MonsterInfo> monster);  // none: an empty list

private:
    Ref<UIPaging> list_;  // from the first Show on
};

// Its grade, kind, attack, weakness and temper; none hides all lines.
void showFacts(const Ref<UISimpleList>& list, Row<MonsterLowData::MonsterInfo> monster);

namespace hint {
UiBox coreDrops(std::string_view field, int columns = 1);
}

}  // namespace halvard
