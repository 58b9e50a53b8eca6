#pragma once

// The notable results of a step with many pieces, face down until the player turns them.

#include <map>
#include <set>

#include "client/game/rules/enchant/EnchantRules.h"
#include "client/ui/enchant/EnchantResultScreen.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Grid;
class ItemPicture;
class Label;
class Sprite;

class EnchantResultTile : public Component {
public:
    Ref<ItemPicture> Item;
    Ref<Label> LevelLabel, ResultLabel;
    Ref<SceneObject> Effect_Wait;
    std::vector<Ref<SceneObject>> Effects;  // of a failure, and of one to three levels
    FIELDS(EnchantResultTile, Item, LevelLabel, ResultLabel, Effect_Wait, Effects)

    void Cover();
    void Turn(const EnchantOutcome& outcome);
};

class EquipmentEnchantResult_Multi : public EnchantResultScreen {
public:
    struct Arguments {
        std::vector<ItemKey> things = {};
        std::vector<EnchantLevel> before = {};  // the step, in the order of the things
        Action<> closed = {};
    };

    std::vector<Ref<EnchantResultTile>> MultiItemList;
    Ref<Grid> ItemListGrid;
    Ref<SceneObject> AllOpenButton, TouchInfomationLabelObj, GetItemObject;
    Ref<Label> EnchantStartInfomationLabel, RemainsLabel;
    Ref<Sprite> RemainsSprite;
    FIELDS(EquipmentEnchantResult_Multi, MultiItemList, ItemListGrid, AllOpenButton, TouchInfomationLabelObj,
           GetItemObject, EnchantStartInfomationLabel, RemainsLabel, RemainsSprite)

    void Opened(const Arguments& asked);
    void OnClickButton() override;  // closes it once all are turned

    void Init() override;
    PrevReturnType Prev() override;

private:
    enum class eEnchantPlayProcess { StartWait, ClickWait, EnchantResultUpdate, End };

    Routine LayOut();
    void Tap(size_t tile);
    void Turn(size_t tile);
    void End();
    void OnClickAllOpenButton();
    Routine TurnAll();

    std::vector<EnchantOutcome> outcomes_;
    std::set<size_t> covered_;
    std::map<uint32_t, uint64_t> remains_;  // of all that are turned, by item
    eEnchantPlayProcess EnchantPlayProcess{};
};

}  // namespace halvard
