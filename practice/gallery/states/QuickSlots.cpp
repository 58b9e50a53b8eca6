// The quick slots and the other small parts of the HUD.

#include "client/services/HUDPanel.h"
#include "client/ui/hud/UIBuffInfoPopup.h"
#include "client/ui/hud/field/HUDTeaseEvent.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

// Both constants are slot numbers, not item or skill ids.
static Routine useQuickSlots() {
    constexpr uint32_t manaPotion = 1, buffSkill = 6;
    // The slot is given the content it already holds, so the call does not put another skill
    // there.
    UIQuickSlotMgr::Slot_AutoChange(buffSkill, SlotContent::in(buffSkill), true);
    UIQuickSlotMgr::instance()->Slot_Use(buffSkill);
    // The buff gets 2.5 seconds before the potion is used, so the two uses do not fall together.
    co_await seconds(2.5f);
    UIQuickSlotMgr::instance()->Slot_Use(manaPotion);
    HUDPanel::part<HUDTeaseEvent>()->AddMessage("Bea taunts Ragna.",
                                                "[f4d48c]\"Is that all you've got?\"[-]");
    UnitMarks& marks = CharacterMgr::instance()->MainPlayer->marks;
    marks.TakeExp(240);
    marks.TakeFlorin(1250);
    // A last half second lets the message and the two gains come up; the whole routine waits three
    // seconds.
    co_await seconds(0.5f);
}

GALLERY(QuickSlots, state<HUDPanel>("slots", useQuickSlots).in(meadow),
        state<UIBuffInfoPopup>("", [] { open<UIBuffInfoPopup>({19302u}); }).in(practice::loggedIn))

}  // namespace halvard::gallery
