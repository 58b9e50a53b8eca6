/*
 * Answers Init with a NOT_BUILT notice and leaves the result it is given unused.
 */
#include "client/ui/arena/betting/UIMonsterBattleResultPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIMonsterBattleResultPanel::Init(const Rec<MonsterBattleInfo>&) {
    NOT_BUILT("UIMonsterBattleResultPanel.Init");
}

}  // namespace halvard
