#pragma once

#include "client/net/protocol/forward/arena_betting.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;

// Names the monster that has won, for some seconds.
class UIMonsterBattleResultPanel : public Component {
public:
    Ref<Label> MonsterLabel;
    FIELDS(UIMonsterBattleResultPanel, MonsterLabel)

    void Init(const Rec<MonsterBattleInfo>& result);

    void onDisable() override;
};

}  // namespace halvard
