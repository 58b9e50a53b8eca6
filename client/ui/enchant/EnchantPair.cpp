/*
 * Draws two places, one for the piece and one for the material, and plays the bursts of light over
 * them. The owner gives Init what a tap on either should do, then calls Show whenever a choice
 * changes. For a step it calls PlayCharge and later PlayOutcome; nothing here waits between the
 * two, so the timing is left to the owner.
 */
#include "client/ui/enchant/EnchantPair.h"

#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/PlaceGlow.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {

// Growth and fading share the same duration, so the picture reaches full size just as it vanishes.
UiBox enchantBurst(std::string_view name, std::string_view sprite, Color color, float seconds) {
    return hint::icon(name, sprite, 210)
        .tint(color)
        .at(Pivot::Center)
        .with<TweenScale>([=](TweenScale& growth) {
            growth.from = Vec3(0.3f), growth.to = Vec3(1), growth.duration = seconds;
        })
        .with<TweenAlpha>(
            [=](TweenAlpha& fading) { fading.from = 1, fading.to = 0, fading.duration = seconds; })
        .hidden();
}

static UiBox pairOfPlaces() {
    using namespace hint;
    constexpr float size = 124;
    // A place is a plus sign with a slot over it and a glow over both. The slot is scaled from its
    // usual size to fill the place, and begins hidden, so an empty place shows the plus.
    const auto place = [](std::string_view name, std::string_view slot, std::string_view glow,
                          const UiBoxes& effects) {
        const UiBox empty = icon("Plus", theme::plus, 40).noField().tint(theme::dim).at(Pivot::Center);
        return stack(name, {empty, part(slot).scaled(size / theme::slotSize).at(Pivot::Center).hidden(),
                            part(glow).over()})
            .holding(effects)
            .size(size)
            .look(theme::slot)
            .touchable();
    };
    return row({space(),
                place("SelectItemGroup", "LeftEquipObject", "PieceGlow",
                      {enchantBurst("StartSuccessEffect", "enchant_burst", theme::gold, 0.8f),
                       enchantBurst("StartFailEffect", "enchant_crack", theme::bad, 0.8f)}),
                icon("Arrow", theme::leftArrow, 44).noField(),
                place("NeedItemGroup", "LeftItemObject", "MaterialGlow",
                      {enchantBurst("StartEffect", "enchant_burst", theme::mana, EnchantPair::chargeTime)}),
                space()})
        .gap(28)
        .height(size);
}

COMPONENT(EnchantPair)
HINTS(EnchantPair, pairOfPlaces())

void EnchantPair::Init(Action<> pieceTapped, Action<> materialTapped) {
    // The slot lies on top of the place once it holds something, so both need the same action: a
    // tap then works on an empty place and on a filled one.
    for (const auto& part : {SelectItemGroup, Ref<SceneObject>(LeftEquipObject->object())})
        onClick(part, pieceTapped);
    for (const auto& part : {NeedItemGroup, Ref<SceneObject>(LeftItemObject->object())})
        onClick(part, materialTapped);
}

void EnchantPair::Show(const ItemObject& piece, const ItemObject& material) {
    // Each slot is paired with its glow and its item, so both places go through the same steps.
    for (const auto& [slot, glow, thing] : {std::tuple(LeftEquipObject, PieceGlow, piece),
                                            std::tuple(LeftItemObject, MaterialGlow, material)}) {
        // Without an item the slot is hidden and the plus sign below it can be seen again.
        slot->object()->setActive(!isNothing(thing));
        slot->Init(0, 1, thing, InvenObject::eInitState::None);
        // The glow is given the slot itself, so the slot has to hold its new item by now.
        glow->Show(*slot);
    }
}

void EnchantPair::StopEffects() {
    for (const auto& effect : {StartEffect, StartSuccessEffect, StartFailEffect}) effect->setActive(false);
}

void EnchantPair::PlayCharge() {
    // An outcome burst runs for 0.8 seconds and may still be fading when the next charge begins.
    StopEffects();
    UILogic::SetTweenerActive(StartEffect, true);
}

void EnchantPair::PlayOutcome(bool isGood) {
    UILogic::SetTweenerActive(isGood ? StartSuccessEffect : StartFailEffect, true);
}

}  // namespace halvard
