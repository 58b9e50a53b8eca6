// The skill screen, and the list of buffs.

#include "client/base/EventListner.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/EventStore.h"
#include "client/ui/buffs/PopupBuffDetailPanel.h"
#include "client/ui/buffs/PopupBuffPanel.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/ui/skills/UISkillItem.h"
#include "client/ui/skills/UISkillPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {

// The skill is a template argument, which lets the known and the locked skill share this routine
// as functions without parameters.
template <uint32_t skill>
static Routine selectSkill() {
    const auto screen = open<UISkillPanel>();
    co_await seconds(0.3f);
    raiseClick(screen->GetSkillItem(skill)->object());
}

// Uses slot 6 and then waits two seconds, so that the skill has gone off before a caller opens a
// panel over the field.
static Routine useBattleCry() {
    constexpr uint32_t slot = 6;
    UIQuickSlotMgr::instance()->Slot_Use(slot);
    co_await seconds(2);
}

static Routine coolingDown() {
    co_await useBattleCry();
    open<UISkillPanel>();
}

// Adds an event to the skill's buff, so that the panel has both kinds to show. The list in the
// store is replaced as a whole, and BuffUpdateEvent is fired by hand to tell the listeners about
// it.
static Routine strengthened() {
    co_await useBattleCry();
    EventStore::instance()->HotTimeEventList = {19001};
    fire(BuffUpdateEvent);
    open<PopupBuffPanel>({CharacterMgr::instance()->MainPlayer});
}

// No pause is made here: the tab is switched on the panel that open returns.
static void lastingBuffsOfHero() {
    open<PopupBuffPanel>({CharacterMgr::instance()->MainPlayer})
        ->TabList->OnEventClickToggle(int32_t(PopupBuffPanel::eTab::TabPassive));
}

static Routine buffDetails() {
    co_await strengthened();
    co_await seconds(0.3f);
    // Takes the last entry of the grid, which must not be empty; strengthened has filled it, and
    // the 0.3 seconds let the entries be built.
    raiseClick(findOne<PopupBuffPanel>()->BuffGrid->GetItemList<PopupBuffItem>().back()->DetailButton);
}

GALLERY(SkillScreens, state<UISkillPanel>("known", selectSkill<19202>).in(village),
        state<UISkillPanel>("locked", selectSkill<19204>).in(village),
        state<UISkillPanel>("cool times", coolingDown).in(village),
        state<PopupBuffPanel>("", strengthened).in(village),
        state<PopupBuffPanel>("passives", lastingBuffsOfHero).in(village),
        state<PopupBuffDetailPanel>("", buffDetails).in(village))

}  // namespace halvard::gallery
