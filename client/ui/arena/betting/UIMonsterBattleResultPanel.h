#pragma once

// Names the monster that has won.

#include "engine/core/Component.h"
#include "engine/core/Rec.h"

namespace halvard {

struct MonsterBattleInfo;

class UIMonsterBattleResultPanel : public Component {
public:
    void Init(const Rec<MonsterBattleInfo>& result);
};

}  // namespace halvard
