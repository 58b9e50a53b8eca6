#pragma once

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/arena_betting.h"
#include "client/spare/ui/arena/betting/BettingPopup.h"

namespace halvard {

class ArenaFighter;
class Label;
class UISimpleList;

class FightRecordRow : public Component {
public:
    Ref<Label> TitleLabel;
    Ref<ArenaFighter> LeftGroup, RightGroup;
    FIELDS(FightRecordRow, TitleLabel, LeftGroup, RightGroup)

    void Show(const Rec<MonsterBattleInfo>& race, uint32_t mainMonster);
};

// The latest fights of two monsters, one of whom is always on the left.
class UIMonsterBattleScorePanel : public BettingPopup {
public:
    Ref<UISimpleList> Grid;
    Ref<SceneObject> EmptyLabel;
    FIELDS(UIMonsterBattleScorePanel, Grid, EmptyLabel)

    void Init(const Records<MonsterBattleInfo>& fights, uint32_t mainMonster);
};

}  // namespace halvard
