/*
 * Shows one rune slot that can be tapped, with a picture over a plus sign and three effects.
 * Whether the picture is active is the only record of the slot being filled: Show sets it and the
 * tap handler reads it.
 */
#include "client/ui/runes/RunePlace.h"

#include "client/game/rules/items/LowMainObject.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/tweens/Tweens.h"

namespace halvard {

static UiBox runePlaceBox() {
    using namespace hint;
    // The charge effect takes its length from the public chargeTime, so a change there changes the
    // effect too.
    constexpr float size = 96, outcomeTime = 0.8f;
    return stack({icon("Plus", theme::plus, 36).tint(theme::dim).at(Pivot::Center),
                  part("Picture").over(4).hidden(),
                  enchantBurst("ChargeEffect", "enchant_burst", theme::mana, RunePlace::chargeTime),
                  enchantBurst("SuccessEffect", "enchant_burst", theme::gold, outcomeTime),
                  enchantBurst("FailEffect", "enchant_crack", theme::bad, outcomeTime)})
        .size(size)
        .look(theme::slot)
        .touchable();
}

COMPONENT(RunePlace)
HINTS(RunePlace, runePlaceBox())

void RunePlace::Init(Action<> tapped) {
    onClick(object(), bind(this, [this, tapped] {
                // The sound is chosen before tapped runs, since the callback may empty or fill
                // this slot.
                if (Picture->object()->activeSelf())
                    SoundMgr::PlayTableSound("Item_Drop_ETC", eSoundLayer::All);
                else
                    SoundMgr::PlayUISound(eUISoundCommon::Cancel);
                tapped();
            }));
}

void RunePlace::Show(const Rec<RuneInfo>& rune) {
    Picture->object()->setActive(bool(rune));
    if (rune) Picture->Paint(LowMainObject(rune));
}

void RunePlace::Play(const Ref<SceneObject>& effect) {
    // All three are switched off first, the wanted one included, so no two of them run together.
    for (const auto& one : {ChargeEffect, SuccessEffect, FailEffect}) one->setActive(false);
    if (effect) UILogic::SetTweenerActive(effect, true);
}

}  // namespace halvard
