#pragma once

// Reveals one new card. It lies face down; a touch turns it over, or lets a strip of cards run that stops at
// the new one. Light and sound grow with its grade.

#include "client/game/rules/cards/CardShuffle.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class CardItem;
class CardTurn;
class Label;
class ParticleSystem;
class Reel;
class Sprite;

class UIShuffleCardItem : public Component {
public:
    using Data = ShuffleData;

    Ref<CardTurn> Turn;
    Ref<Reel> Strip;
    Ref<CardItem> ResultCardItem;
    Ref<SceneObject> CompleteEffect, CardChangeUp_Lightning, GradeEffect, CardNameObject;
    Ref<Sprite> GradeChangeUpEffect, GradeRays;
    Ref<ParticleSystem> GradeSparks;
    Ref<Label> CardNameLabel, CardCntLabel;
    FIELDS(UIShuffleCardItem, Turn, Strip, ResultCardItem, CompleteEffect, CardChangeUp_Lightning,
           GradeEffect, CardNameObject, GradeChangeUpEffect, GradeRays, GradeSparks, CardNameLabel,
           CardCntLabel)

    // Face down. `opened` is called once when it lies open, also if there is nothing to show. Of several
    // cards each later place runs a little longer.
    void Init(const Data& inData, Action<> opened, int inSlotIdx = 0);
    void SimpleInit(const Data& inData);  // open at once
    void OnEventClickItem();              // reveals it, if it lies face down
    void OnEventSkip();                   // to the result
    bool isOpen() const { return state_ == State::Open; }

    void onWake() override;

private:
    enum class State { Closed, Revealing, Showing, Open };

    void Clear();
    void Show(const Data& inData);
    Routine Reveal();
    Routine Complete();
    void Passed(int count, int strikeAt);
    void Strike();
    void ShowLight();

    Data data_;
    Action<> opened_;
    int CreateIdx = 0;
    State state_ = State::Open;
    RoutineHandle show_;
};

}  // namespace halvard
