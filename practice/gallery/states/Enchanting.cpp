/*
 * Drives the enchanting panel through its tabs and shows the result screens with made-up outcomes.
 * For the panel, openAt picks the tab and tapAll taps inventory things by id, with pauses so that
 * each tap is handled before the next. The result screens don't depend on the panel: they are
 * opened with their outcome as an argument, then clicked and left to play their animation for a
 * fixed time.
 */
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/enchant/CommonAutoSettingPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"
#include "client/ui/enchant/EquipmentEnchantResult_Multi.h"
#include "client/ui/enchant/EquipmentEnchantResult_Single.h"
#include "client/ui/enchant/EquipmentEnchantResult_SkillBook.h"
#include "client/ui/enchant/EquipmentEnchant_Attr.h"
#include "client/ui/enchant/EquipmentEnchant_Awaken.h"
#include "client/ui/enchant/EquipmentEnchant_ItemMix.h"
#include "client/ui/enchant/EquipmentEnchant_Multi.h"
#include "client/ui/enchant/EquipmentEnchant_SkillBook.h"
#include "client/widgets/items/ItemGrid.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using Tab = EquipmentEnchantPanel::eMainMenuType;
constexpr uint32_t knightSword = 902100003, duskreaver = 902100005, fortune = 903600011,
                   weaponScroll = 303310011, fireStone = 903600031, awakenedSword = 903600001;

Ref<EquipmentEnchantPanel> openAt(Tab tab) {
    return open<EquipmentEnchantPanel>({tab});
}

Routine tapAll(Ref<EquipmentEnchantPanel> panel, std::vector<uint32_t> things) {
    co_await seconds(0.2f);
    for (uint32_t tid : things) {
        raiseClick(panel->GetPagingItemObject(tid));
        co_await seconds(0.15f);
    }
}

// Not a coroutine itself; it opens the panel at once and hands on the routine that taps. The piece
// comes before the scroll that is to be used on it.
Routine single() {
    return tapAll(openAt(Tab::Normal), {duskreaver, weaponScroll});
}

Routine levels() {
    co_await single();
    raiseClick(findOne<EquipmentEnchantPanel>()->EnchantOptionInfoButton);
}

Routine many() {
    const auto panel = openAt(Tab::Multi);
    co_await tapAll(panel, {knightSword, duskreaver, fortune});
    // The scroll is listed under another submenu than the pieces. The second tapAll starts with
    // its own pause, which gives the grid time to change.
    panel->OnChangInvenTab(eEnchantSubMenu::Item);
    co_await tapAll(panel, {weaponScroll});
}

Routine attribute() {
    return tapAll(openAt(Tab::Attr), {knightSword, fireStone});
}

Routine awakening() {
    co_await tapAll(openAt(Tab::Awaken), {knightSword});
    // The page is looked up after the sword has been tapped, when the tab is surely there.
    raiseClick(findOne<EquipmentEnchant_Awaken>()->objBtnPlus);
}

Routine optionChange() {
    constexpr uint32_t wardensPlate = 902100014;
    const auto panel = openAt(Tab::Awaken);
    // Needed before the page is looked up, since the tab has just been opened.
    co_await seconds(0.2f);
    const auto page = findOne<EquipmentEnchant_Awaken>();
    // The mode has to change before the armour is tapped, as it decides what the page takes; the
    // list of options is opened last, for the chosen piece.
    raiseClick(page->ModeButton);
    co_await tapAll(panel, {wardensPlate});
    raiseClick(page->objBtnDropList);
}

Routine mixing() {
    constexpr uint32_t boots = 902100012, jerkin = 902100011, bow = 902100008;
    co_await tapAll(openAt(Tab::Mix), {boots, jerkin, bow});
    raiseClick(findOne<EquipmentEnchant_ItemMix>()->ResultPredictionButton);
}

Routine skillBooks() {
    const auto play = practice::Play::instance();
    // The books are given on the practice side, so a pause follows before the panel opens and
    // reads the inventory. Three of each leave the automatic selection something to choose from.
    for (uint32_t book : {901900104, 901900204, 901900304}) play->me().give(book, 3);
    co_await seconds(0.3f);
    openAt(Tab::SkillBook);
    co_await seconds(0.2f);
    raiseClick(findOne<EquipmentEnchant_SkillBook>()->AutoSelectButton);
}

EnchantLevel sword(uint32_t level) {
    return EnchantLevel::ofPiece(duskreaver, level);
}

// Waits for the screen, clicks it and stays 4.2 seconds for the animation. The screen's type
// normally follows from the argument; the default doesn't come into play then.
template <class Screen = EquipmentEnchantResult_Single>
Routine reveal(Ref<Screen> screen) {
    co_await seconds(0.1f);
    screen->OnClickButton();
    co_await seconds(4.2f);
}

template <uint32_t gained, bool isLost>
Routine result() {
    // The sword starts at level 4 and ends at 4 + gained: result<3, false> gives 7, and result<0,
    // false> leaves it at 4. With isLost set, the piece is gone whatever the number says.
    const auto screen = open<EquipmentEnchantResult_Single>({{sword(4), isLost, 4 + gained}});
    co_await reveal(screen);
}

Routine quickResult() {
    // The empty braces in the middle keep a default, so that the style can be given after it.
    const auto screen = open<EquipmentEnchantResult_Single>({{sword(4), true, 0}, {}, &EnchantStyle::quick});
    co_await reveal(screen);
}

Routine accessoryResult() {
    constexpr uint32_t ring = 902100021;
    const auto screen = open<EquipmentEnchantResult_Accessory>({{EnchantLevel::ofPiece(ring, 3), false, 5}});
    // Naming the type makes the accessory screen convert to a Ref of the single one. Left to
    // deduction, the template would be made for the accessory type instead.
    co_await reveal<EquipmentEnchantResult_Single>(screen);
}

Routine manyResults() {
    std::vector<ItemKey> things;
    std::vector<EnchantLevel> before;
    for (const auto& piece : InventoryStore::instance()->EquipmentInfos) {
        const auto now = EnchantLevel::of(*piece);
        // Passes over pieces without a known level and relics, and takes no more than 13. The
        // order of the tests doesn't matter, as they change nothing.
        if (!now.isKnown || now.isRelic || things.size() == 13) continue;
        things.push_back(ItemKey::of(piece));
        // The count already includes this piece, so the first ones get 2, 1, 0 and 3 added to
        // their level, and then it repeats. The remainder is at most 3, so the unsigned sum can't
        // go below zero. Both lists grow together and match by index.
        before.push_back(EnchantLevel::ofPiece(now.tid, now.level + 3 - uint32_t(things.size()) % 4));
        before.back().showLevel = 0;
    }
    const auto screen = open<EquipmentEnchantResult_Multi>({things, before});
    co_await seconds(0.5f);
    // Clicks the first eight one after another, so at least eight pieces must have been collected;
    // with 13 of them, five stay unclicked.
    for (size_t i = 0; i < 8; ++i) {
        raiseClick(screen->MultiItemList[i]->object());
        co_await seconds(0.1f);
    }
    co_await seconds(0.5f);
}

// The step is a template argument, so that the awakened and the asleep state share the routine and
// differ in nothing else.
template <EquipmentEnchantResult_Item::Step step>
Routine itemResult() {
    const auto screen = open<EquipmentEnchantResult_Item>(
        {step, {.Tid = awakenedSword, .Tabletype = 1, .IsShowCount = false}});
    co_await seconds(0.4f);
    screen->OnClickButton();
    co_await seconds(1.6f);
}

Routine bookResult() {
    const auto screen = open<EquipmentEnchantResult_SkillBook>(
        {2, {901900104, 901900205, 901900305, 901900204, 901900405, 901900505}});
    co_await seconds(2);
    // The first click goes to the screen itself, and the button for opening the rest follows 1.5
    // seconds later. With the waits before and after, the state takes 6.5 seconds.
    screen->OnClickButton();
    co_await seconds(1.5f);
    raiseClick(screen->AllOpenButton);
    co_await seconds(3);
}

}  // namespace

GALLERY(Enchanting, state<EquipmentEnchantPanel>("single", single).in(village),
        state<EquipmentEnchantPanel>("levels", levels).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("many", many).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("attribute", attribute).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("accessories", [] { openAt(Tab::Accessory); }).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("awakening", awakening).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("options", optionChange).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("mixing", mixing).in(practice::loggedIn),
        state<EquipmentEnchantPanel>("books", skillBooks).in(practice::loggedIn),
        state<CommonAutoSettingPanel>().in(practice::loggedIn),
        state<EquipmentEnchantResult_Single>("one level", result<1, false>).in(practice::loggedIn),
        state<EquipmentEnchantResult_Single>("three levels", result<3, false>).in(practice::loggedIn),
        state<EquipmentEnchantResult_Single>("unchanged", result<0, false>).in(practice::loggedIn),
        state<EquipmentEnchantResult_Single>("broken", result<0, true>).in(practice::loggedIn),
        state<EquipmentEnchantResult_Single>("quick", quickResult).in(practice::loggedIn),
        state<EquipmentEnchantResult_Accessory>("", accessoryResult).in(practice::loggedIn),
        state<EquipmentEnchantResult_Multi>("", manyResults).in(practice::loggedIn),
        state<EquipmentEnchantResult_Item>("awakened", itemResult<EquipmentEnchantResult_Item::Step::Awaken>)
            .in(practice::loggedIn),
        state<EquipmentEnchantResult_Item>("asleep",
                                           itemResult<EquipmentEnchantResult_Item::Step::FailedAwaken>)
            .in(practice::loggedIn),
        state<EquipmentEnchantResult_SkillBook>("", bookResult).in(practice::loggedIn))

}  // namespace halvard::gallery
