#pragma once

// Presents the reward of a hidden award: first its card, then the thing itself. A touch ends it.

#include <memory>

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
struct AwardSource;

class GachaAwardResultPanel : public Component {
public:
    Ref<Sprite> EffectGroup, ItemCardSprite, ItemBoxSprite;
    Ref<Label> ItemTitleLabel;
    Ref<SceneObject> TouchPanel, Effect_Card_Opne;
    FIELDS(GachaAwardResultPanel, EffectGroup, ItemCardSprite, ItemBoxSprite, ItemTitleLabel, TouchPanel,
           Effect_Card_Opne)

    void Init(std::shared_ptr<const AwardSource> source, Action<> closed);

    void onFrame() override;

private:
    Routine EventUpdate();
    void Close();

    std::shared_ptr<const AwardSource> source_;
    Action<> closed_;
};

}  // namespace halvard
