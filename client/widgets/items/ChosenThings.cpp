/*
 * Lays out and runs the area of chosen things with its buttons and weight gauge. The choice itself
 * belongs to the screen: taps only call the actions given to Init, and the screen answers with
 * Show. Show keeps the number of things, against which TapSlot checks, and their weight, which
 * ShowWeight adds to the inventory's own, so the gauge can follow weight events without a new
 * Show.
 */
#include "client/widgets/items/ChosenThings.h"

#include <algorithm>
#include <cmath>

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemSelection.h"
#include "client/game/store/InventoryStore.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

UiBoxes hint::chosenThings(int slots, const std::vector<Caption>& additions, int columns, float scale,
                           const UiBoxes& onSlots) {
    constexpr uint32_t clearText = 91210013;
    constexpr size_t buttonsInLine = 4;
    UiBoxes buttons;
    for (const Caption& text : additions)
        buttons.push_back(smallButton("AddButton_" + std::to_string(buttons.size()), text).as("AddButtons"));
    buttons.push_back(smallButton("AllRemoveButton", clearText));
    // Rounded up: four buttons take one line and five take two.
    const size_t lines = (buttons.size() + buttonsInLine - 1) / buttonsInLine;

    const UiBox slot = part("Chosen_{0}").as("Slots").scaled(scale).holding(onSlots);
    UiBoxes all = {grid(columns, times(slots, slot)).gap(5)};
    for (size_t line = 0; line < lines; ++line) {
        UiBoxes inLine;
        // Spreads the buttons evenly instead of filling the first line: of five, the first line
        // gets 0 and 1 (5 / 2 = 2), the second 2 to 4.
        for (size_t i = line * buttons.size() / lines; i < (line + 1) * buttons.size() / lines; ++i)
            inLine.push_back(buttons[i].width(0).fill());
        all.push_back(row(inLine).gap(4));
    }
    all.push_back(
        row({icon("WeightIconSprite", "bag_weight", 24), filledSprite("WeightGaugeSprite", theme::progress),
             label("WeightPerLabel").font(18).right().width(76)}));
    return all;
}

COMPONENT(ChosenThings)

void ChosenThings::Init(Action<size_t> add, Action<size_t> remove, Action<> removeAll) {
    remove_ = std::move(remove);
    for (size_t i = 0; i < AddButtons.size(); ++i) onClick(AddButtons[i], "UI_Max", [add, i] { add(i); });
    for (size_t i = 0; i < Slots.size(); ++i)
        onClick(Slots[i]->object(), bind(this, [this, i] { TapSlot(i); }));
    onClick(AllRemoveButton, "Item_Drop_ETC", std::move(removeAll));
    onEvent<&ChosenThings::ShowWeight>(this, InvenWeightUpdateEvent);
}

void ChosenThings::TapSlot(size_t index) {
    // Slots past the chosen things are empty, so remove_ never gets an index that the last Show
    // did not cover.
    if (index >= count_) return SoundMgr::PlayUISound(eUISoundCommon::Cancel);
    SoundMgr::PlayTableSound("Item_Drop_ETC", eSoundLayer::All);
    remove_(index);
}

void ChosenThings::Show(const std::vector<ItemObject>& things, float weight) {
    // Slots without a thing get an empty object, which clears what they showed before. The number
    // of slots is passed as the limit, so that none of them shows a padlock.
    for (size_t i = 0; i < Slots.size(); ++i)
        Slots[i]->Init(int32_t(i), int32_t(Slots.size()), i < things.size() ? things[i] : ItemObject(),
                       InvenObject::eInitState::None);
    count_ = things.size();
    weight_ = weight;
    ShowWeight();
}

void ChosenThings::ShowWeight() {
    const auto owned = InventoryStore::instance();
    const double weight = std::max(owned->InvenWeight + weight_, 0.f), limit = owned->InvenTotalWeight;
    // Cut to hundredths of a percent, not rounded: 1 of 3 gives 3333, shown as 33.33% with a fill
    // of 0.3333. Without a limit it is 0, which avoids the division.
    const double tenThousandths = limit > 0 ? std::trunc(weight * 10000 / limit) : 0;
    const auto ratio = float(tenThousandths / 10000);
    WeightPerLabel->setText(formatText("{0:f2}%", tenThousandths / 100));
    WeightGaugeSprite->setFill(ratio);
    WeightIconSprite->color = WeightGaugeSprite->color = WeightPerLabel->color =
        UILogic::InventoryWeightColor(ratio);
}

void showProceeds(const std::vector<Ref<UIMoneyIcon>>& places, const std::vector<ItemObject>& things) {
    auto proceeds = proceedsOf(things);
    const auto currencies = LowDataMgr::GetCachingSellPriceItemTids();
    for (size_t i = 0; i < places.size(); ++i) {
        // Places beyond the currencies are hidden, and currencies beyond the places are not shown.
        places[i]->object()->setActive(i < currencies.size());
        if (i < currencies.size()) places[i]->Init(currencies[i], proceeds[currencies[i]]);
    }
}

}  // namespace halvard
