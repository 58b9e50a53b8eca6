#pragma once

// The middle of storages and shops: what the player has chosen there, buttons that add more of it, and the
// weight that he would carry. What the buttons do is up to the screen.
//
//     column("Chosen", chosenThings(20))                                   // among the hints
//
//     Chosen->Init(bind<&StoragePanel::AddMore>(this), bind<&StoragePanel::CenterSlotClk>(this),
//                  bind<&StoragePanel::RemoveAll>(this));                  // once
//     Chosen->Show(choice_.things(), -weightOf(choice_.things()));         // whenever the choice changes

#include <vector>

#include "client/game/rules/items/LowMainObject.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

class InvenObject;
class Label;
class Sprite;
class UIMoneyIcon;

class ChosenThings : public Component {
public:
    std::vector<Ref<InvenObject>> Slots;
    std::vector<Ref<SceneObject>> AddButtons;
    Ref<SceneObject> AllRemoveButton;
    Ref<Label> WeightPerLabel;
    Ref<Sprite> WeightIconSprite, WeightGaugeSprite;
    FIELDS(ChosenThings, Slots, AddButtons, AllRemoveButton, WeightPerLabel, WeightIconSprite,
           WeightGaugeSprite)

    // The first gets the number of the button, the second that of the tapped thing.
    void Init(Action<size_t> add, Action<size_t> remove, Action<> removeAll);
    // The weight is what they add to the character's load, or take from it.
    void Show(const std::vector<ItemObject>& things, float weight);

private:
    void TapSlot(size_t index);
    void ShowWeight();

    Action<size_t> remove_;
    size_t count_ = 0;
    float weight_ = 0;
};

// What selling them would bring, for as many of the currencies as there are places.
void showProceeds(const std::vector<Ref<UIMoneyIcon>>& places, const std::vector<ItemObject>& things);

namespace hint {

// There is one button more than these, which removes all. The usual ones stand for ItemChoice::kAdditions.
// `onSlots` lies on each slot, over the thing.
inline constexpr uint32_t addAllText = 91210003;
UiBoxes chosenThings(int slots, const std::vector<Caption>& additions = {"+10", "+100", addAllText},
                     int columns = 4, float scale = 0.72f, const UiBoxes& onSlots = {});

}  // namespace hint
}  // namespace halvard
