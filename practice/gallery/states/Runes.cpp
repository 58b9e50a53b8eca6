/*
 * Shows the rune screens with runes that the character already holds. Most states open the
 * enchanting panel beside the character's rune tab through openRunes, pause while the panels
 * settle, and then choose runes or press buttons as a player would. The runes are looked up in the
 * inventory store by table id, so the states depend on the village or login setup having filled
 * it.
 */
#include "client/game/store/InventoryStore.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/runes/AutoRuneEnchantPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/runes/RuneEnchantPopup_Mix.h"
#include "client/ui/runes/RuneInfoPopupPanel.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

constexpr uint32_t firstRune = 902100041, secondRune = 902100042, thirdRune = 902100043;

// The best one of its kind that the character has.
Rec<RuneInfo> heldRune(uint32_t tid) {
    // Stays empty if the character has no such rune. The callers use the result without a check,
    // so the three runes above must be in the inventory.
    Rec<RuneInfo> found;
    // Only a strictly higher grade replaces the find, so the first of equals wins: with grades 1,
    // 3 and 3 the second rune is returned.
    for (const auto& rune : InventoryStore::instance()->RuneInfos)
        if (rune->Tid == tid && (!found || rune->EnchantGrade > *found->EnchantGrade)) found = rune;
    return found;
}

// Returns the enchanting panel, not the character panel that is opened after it.
Ref<RuneEnchantPopupPanel> openRunes() {
    const auto runes = open<RuneEnchantPopupPanel>();
    CharacterInfoPanel::OpenAt(CharacterInfoPanel::eTab::Rune);
    return runes;
}

template <uint32_t tid>
Routine enchantingRune() {
    const auto runes = openRunes();
    co_await seconds(0.3f);
    runes->SetRuneData(heldRune(tid)->Gsn);
}

// The next level makes one of its extra options stronger.
Routine choosingRune() {
    // Changes the rune in the client's store only, and before the panel opens. enchantingRune then
    // looks up the best rune of this kind afresh.
    heldRune(firstRune)->EnchantGrade = 2;
    co_await enchantingRune<firstRune>();
}

Routine mixingRunes() {
    const auto runes = openRunes();
    co_await seconds(0.3f);
    runes->OnClickButtonRuneTab(RuneEnchantPopupPanel::eRuneEnchantType::Mix);
    // The pause comes before each click, so the slot of the second rune is looked up only after
    // the first click has had time to take effect.
    for (uint32_t tid : {secondRune, thirdRune}) {
        co_await seconds(0.2f);
        raiseClick(runes->Slots->slotOf(ItemKey::of(heldRune(tid)))->object());
    }
}

Routine mixedRunes() {
    co_await mixingRunes();
    co_await seconds(0.2f);
    raiseClick(findOne<RuneEnchantPopup_Mix>()->UpgradeButton);
    // Time for the mixing to be answered and its result to show.
    co_await seconds(2);
}

template <int32_t tab>
Routine runeGuide() {
    const auto guide = open<RuneInfoPopupPanel>();
    co_await seconds(0.1f);
    guide->MainTabs->OnEventClickToggle(tab);
}

}  // namespace

GALLERY(Runes, state<RuneEnchantPopupPanel>("no choice", [] { openRunes(); }).in(village),
        state<RuneEnchantPopupPanel>("choice", choosingRune).in(village),
        state<RuneEnchantPopupPanel>("highest level", enchantingRune<secondRune>).in(village),
        state<RuneEnchantPopupPanel>("mixing", mixingRunes).in(village),
        state<RuneEnchantPopupPanel>("mixed", mixedRunes).in(village),
        state<AutoRuneEnchantPanel>("",
                                    [] {
                                        open<AutoRuneEnchantPanel>({heldRune(firstRune), Action<uint32_t>()});
                                    })
            .in(practice::loggedIn),
        state<RuneInfoPopupPanel>("sets").in(practice::loggedIn),
        state<RuneInfoPopupPanel>("class", runeGuide<3>).in(practice::loggedIn),
        state<RuneInfoPopupPanel>("options", runeGuide<7>).in(practice::loggedIn))

}  // namespace halvard::gallery
