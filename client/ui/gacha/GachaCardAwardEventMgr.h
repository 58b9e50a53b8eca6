#pragma once

// The game for a hidden award (client/game/rules/gacha/AwardGame.h). An interrupted game goes on where it
// was.

#include <memory>

#include "client/game/rules/gacha/AwardGame.h"
#include "client/net/protocol/RecordRules.h"
#include "client/ui/gacha/GachaSource.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class CardTurn;
class GachaPopupHelpPanel;
class Sprite;

struct AwardSource : GachaSource {
    GachaPrize reward;
    uint32_t design = 1;  // of the cards that bring it, from 1 to 4

    virtual std::vector<JackpotPick> picks() const { return {}; }  // the cards that lie open already
    virtual void turn(size_t /*position*/, uint32_t /*card*/, Action<bool> isTurned) const { isTurned(true); }
    virtual void complete(Action<bool> isDone) const { isDone(true); }
    virtual uint32_t light() const { return design; }  // behind the reward; only 1 to 4 have one
    virtual std::string picture() const;               // of the reward, at the end
    virtual uint32_t gacha() const { return 0; }       // whose awards the player may look up; 0 for none
};

std::string awardCardSprite(uint32_t design);
inline constexpr Color awardCardLights[] = {rgb(220, 226, 236), rgb(214, 140, 84), rgb(190, 214, 240),
                                            rgb(255, 206, 90)};  // by design, from 1

class GachaCardAwardEventObject : public Component {
public:
    Ref<CardTurn> Turn;
    Ref<Sprite> ItemIcon, MatchEffect;
    Ref<SceneObject> Effect_Matching, OpenEffect;
    FIELDS(GachaCardAwardEventObject, Turn, ItemIcon, MatchEffect, Effect_Matching, OpenEffect)

    void Close();
    void Open(uint32_t design, bool hasEffects);
};

class GachaCardAwardEventMgr : public Component {
public:
    std::vector<Ref<GachaCardAwardEventObject>> GachaCardAwardEventObjects;
    Ref<SceneObject> InfoButton;
    Ref<GachaPopupHelpPanel> GachaHelpPanel;
    FIELDS(GachaCardAwardEventMgr, GachaCardAwardEventObjects, InfoButton, GachaHelpPanel)

    void Init(std::shared_ptr<const AwardSource> source, Action<> closed);

private:
    void Click(size_t position);
    Routine ClickUpdate(size_t position);
    void Show(size_t position);
    void SoungBgmUpdate(uint32_t design);
    Routine ClickEndUpdate();

    std::shared_ptr<const AwardSource> source_;
    Action<> closed_;
    AwardGame game_{1};
    RoutineHandle turning_;           // until the server has answered
    bool IsGradeSoundChange = false;  // the music has come to its last change
};

}  // namespace halvard
