#pragma once

// The parts of all cards of a gacha: a face, and the window that many faces run past until the prize stands
// in it.

#include "client/game/rules/gacha/DealMarks.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/widgets/parts/Reel.h"

namespace halvard {

class CardFace;
class CardTurn;
class Label;
class Sprite;

class GachaFace : public Component {
public:
    Ref<CardFace> Face;
    Ref<Sprite> ClassIconSprite;
    Ref<SceneObject> BonusCardSprite, AwardCardSprite;
    FIELDS(GachaFace, Face, ClassIconSprite, BonusCardSprite, AwardCardSprite)

    void Show(const GachaPrize& prize);  // without a sign
    void Mark(eGachaRewardType sign);    // only Bonus and Award have one
};

class GachaWindow : public Component {
public:
    static constexpr size_t kFaces = 7;

    Ref<CardTurn> Turn;
    Ref<Reel> Strip;
    Ref<SceneObject> Light, Effect_Stop, NameGroup;
    Ref<Sprite> Rays;
    Ref<Label> NameLabel;
    FIELDS(GachaWindow, Turn, Strip, Light, Effect_Stop, NameGroup, Rays, NameLabel)

    void Close();  // face down
    // Turns the card, unless it lies open. The first of the faces is the prize, and stops in the window with
    // this sign.
    Routine Run(Reel::Run run, std::vector<GachaPrize> faces, eGachaRewardType sign, Action<int> passed);
    void ShowLight(uint32_t grade);  // a promise, or a result
    void ShowName(const GachaPrize& prize);
    void Flash();
    Ref<GachaFace> face() const { return face_; }  // in the window

private:
    Ref<GachaFace> face_;
    bool isOpen_ = false;
};

// A moment after it has stopped
Routine rebound(Ref<SceneObject> belt);

// Destroys a panel, of which nothing shows any more when the callback is called.
void endPanel(const Component& panel, const Action<>& closed);

}  // namespace halvard
