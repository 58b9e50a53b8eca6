#pragma once

// How the player has done in the small game, once a run is over.

#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

class GachaPopupRewardMini : public Component {
public:
    Ref<Sprite> RankSprite;
    Ref<SceneObject> Anchor_C;  // a touch ends it
    Ref<Label> TitleLabel, NumLabel, CurrentScoreLabel;
    FIELDS(GachaPopupRewardMini, RankSprite, Anchor_C, TitleLabel, NumLabel, CurrentScoreLabel)

    void Init(uint64_t rank, uint64_t bestScore, uint64_t currentScore);  // rank 0: not known
};

}  // namespace halvard
