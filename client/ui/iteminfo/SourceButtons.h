#pragma once

// The ways to a thing, as buttons, with a hint in words. It hides itself if there are none.

#include "client/game/rules/items/ThingSources.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Grid;
class Label;
class Table;

class SourceButtons : public Component {
public:
    Ref<SceneObject> MonsterDropBtn, MakeItemBtn, BuyShopBtn;
    Ref<Table> Lines;
    Ref<Grid> SourceGrid;
    Ref<Label> GetInfoLocale;
    FIELDS(SourceButtons, MonsterDropBtn, MakeItemBtn, BuyShopBtn, Lines, SourceGrid, GetInfoLocale)

    void Show(const ThingSources& sources);

    void onWake() override;

private:
    void OnClickMonsterDrop();
    void OnClickBuyShop();

    ThingSources sources_;
};

}  // namespace halvard
