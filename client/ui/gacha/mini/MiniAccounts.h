#pragma once

// What the player owns in the small game, and the ranking. Everything is sold at once.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;
struct RankItems;

class MiniGachaRankObject : public Component {
public:
    Ref<Sprite> RankingSprite;
    Ref<Label> RankingLabel, AccountNumLabel, CharacterNameLabe;
    FIELDS(MiniGachaRankObject, RankingSprite, RankingLabel, AccountNumLabel, CharacterNameLabe)

    void Init(const RankItems& place);
};

class MiniAccounts : public Component {
public:
    Ref<UISimpleList> Grid, RankGrid;
    Ref<SceneObject> SellButton, CloseButton;
    FIELDS(MiniAccounts, Grid, RankGrid, SellButton, CloseButton)

    void Init(Action<> sold);

private:
    void ShowItems();
    void ShowRanks();
    void Sell();
};

// The sprite of the first three places; empty for others.
std::string miniRankSprite(uint64_t rank);

}  // namespace halvard
