// The tour through all that the character's things can become.

#include "client/game/rules/hud/HudButton.h"
#include "client/ui/bullets/MagicBulletUpgradeItem.h"
#include "client/ui/bullets/MagicBulletUpgradePanel.h"
#include "client/ui/cards/CardGroup_Compose.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/collections/UIItemCollectionGroup.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/gacha/GachCardDefaultEventMgr.h"
#include "client/ui/making/DecompositionResultPanel.h"
#include "client/ui/making/MakingItemResultPanel.h"
#include "client/ui/shop/npc/BasketBox.h"
#include "client/ui/shop/npc/NPCShopItem.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Finger.h"
#include "practice/tour/Tour.h"

namespace halvard {

// Takes the first InvenObject whose lowMainObject.TID() equals the number, so of several slots
// with the same number only the first is reached. Null means that no slot matches yet, and
// TapThing waits on that.
static Ref<SceneObject> slotOf(uint32_t thing) {
    for (const auto& slot : findAll<InvenObject>())
        if (slot->lowMainObject.TID() == thing) return slot->object();
    return nullptr;
}

// The wait only asks whether a slot is there. The slot is then looked up again for the tap, so
// nothing found during the wait is held on to while the list may still be changing.
Routine Tour::TapThing(uint32_t tid) {
    auto isThere = [tid] { return bool(slotOf(tid)); };
    co_await Until(isThere, formatText("There is no slot with {0}", tid));
    co_await Tap(slotOf(tid));
}

// Both taps go through TapThing, so the slot is awaited and looked up anew for the second one,
// even if the first tap rebuilt the list.
Routine Tour::Use(uint32_t tid) {
    for (int taps = 2; taps > 0; --taps) co_await TapThing(tid);
}

Routine Tour::UnpackTheGifts() {
    // These are compared with TID() of the slots, and they are opened in the order of the loop
    // below, not in the order of the bag.
    constexpr uint32_t armouryTrunk = 902100053, smithsCrate = 903600041, craftersBasket = 903850011,
                       jewelCase = 904300021;
    co_await OpenTheBag();
    co_await Tap("Supplies");
    // Each result is confirmed before the next box is used. Otherwise the text "You received" of
    // one box could satisfy the wait for the next.
    for (uint32_t box : {armouryTrunk, smithsCrate, craftersBasket, jewelCase}) {
        co_await Use(box);
        co_await WaitFor("You received");
        co_await Tap("Confirm");
    }
    // The bag was narrowed to "Supplies" above; this widens it again before it is closed.
    co_await Tap("All");
    co_await CloseTheBag();
}

// Goes only as far as choosing the armour and looking at its chance. Nothing is tapped that would
// start the awakening, so the piece stays as it was for later routines.
Routine Tour::AwakenAPiece() {
    constexpr uint32_t armour = 902100011;
    co_await TapInMenu(eHudButton::EquipmentUpgradeButton);
    co_await Tap("Awakening");
    co_await TapThing(armour);
    co_await seconds(1);  // it glows
    co_await See("awakening", "Chance");
    co_await Leave();
}

Routine Tour::EnchantARune() {
    constexpr uint32_t rune = 902100044;
    co_await TapInMenu(eHudButton::RuneUpgradeButton);
    co_await TapThing(rune);
    co_await See("rune", "Main option");
    // Two screens lie on top of each other by now, and each needs a Leave of its own.
    for (int screens = 2; screens > 0; --screens) co_await Leave();
}

// The grade is chosen before "Salvage" is tapped, so no single item has to be named. The result
// lies over the salvage screen and must be dismissed before Leave.
Routine Tour::SalvageOldGear() {
    co_await TapInMenu(eHudButton::DisassembleButton);
    co_await Tap("Common");
    co_await Tap("Salvage");
    co_await WaitFor("Salvaged materials");
    co_await seconds(1);  // it is laid out
    co_await Picture("salvage");
    // The panel is used as soon as it is found, so this lookup has to stay behind the wait for its
    // text.
    co_await Dismiss(findOne<DecompositionResultPanel>()->BackSprite);
    co_await Leave();
}

// Takes the same path as SalvageOldGear, but "Craft" has to be confirmed before the results are
// awaited.
Routine Tour::CraftPotions() {
    co_await TapInMenu(eHudButton::MakingItemButton);
    co_await Tap("Craft");
    co_await Tap("Confirm");
    co_await WaitFor("Results");
    co_await seconds(1);  // it is laid out
    co_await Picture("craft");
    co_await Dismiss(findOne<MakingItemResultPanel>()->ClickButton);
    co_await Leave();
}

Routine Tour::FillACollection() {
    co_await TapInMenu(eHudButton::CollectionButton);
    const auto panel = findOne<UIItemCollectionPanel>();
    // Takes the first item of the first group, so the collection needs at least one group with one
    // item in it.
    const auto slots = panel->GroupList.at(0)->ItemList->GetItemList<UIItemCollectionItem>();
    co_await Tap(slots.at(0)->ItemIcon->object());
    co_await See("collection", "Register");
    // The panel is closed by its own button here and not by Leave, hence the wait for it to slide
    // away.
    co_await Tap(panel->CloseButton);
    co_await seconds(sliding);
}

// "Auto-fill" picks the cards, so the routine needs no card numbers, only enough cards to fuse.
Routine Tour::ComposeCards() {
    co_await TapInMenu(eHudButton::PolymorphButton);
    co_await See("card", "Transform");
    co_await Tap("Fuse");
    co_await Tap("Auto-fill");
    co_await Tap(findOne<CardGroup_Compose>()->ButtonCompose);
    co_await Tap("Reveal all");
    // The button is awaited before the picture is taken, so that the picture shows the cards after
    // "Reveal all" and not in the middle of it.
    co_await WaitForButton("Confirm");
    co_await Picture("compose");
    co_await Tap("Confirm");
    co_await Leave();
}

// The ring has to be chosen before "Fill all", which then fills it without naming a jewel.
Routine Tour::SetAJewel() {
    constexpr uint32_t emberRing = 902100021;
    co_await TapInMenu(eHudButton::JewelButton);
    co_await TapThing(emberRing);
    co_await Tap("Fill all");
    co_await See("jewel", "Jewel inserted.");
    co_await Leave();
}

Routine Tour::TrainABullet() {
    co_await TapInMenu(eHudButton::MagicBulletButton);
    // Trains through the level-up button of AtkStatus alone; the text "Trained." tells that it has
    // worked.
    co_await Tap(findOne<MagicBulletUpgradePanel>()->AtkStatus->LevelUpButton);
    co_await See("bullet", "Trained.");
    co_await Leave();
}

// TalkTo brings the character to the one titled "Wares" and touches them; the text "Buy" then
// tells that the shop has opened.
Routine Tour::BuyFromAMerchant() {
    co_await TalkTo("Wares");
    co_await WaitFor("Buy");
    co_await seconds(sliding);
    // The first ware is looked up again for the second tap. Both taps come before the basket's
    // button, which buys what has been gathered there.
    for (int tap = 0; tap < 2; ++tap) co_await Tap(findAll<NPCShopItem>().at(0)->object());
    co_await Picture("merchant");
    co_await Tap(findOne<NPCShopPanel>()->Basket->BuyButton);
    co_await Tap("Confirm");
    co_await Leave();
}

// Goes only as far as the list under "Other" where "Iron ore" is shown, and leaves without
// choosing an offer.
Routine Tour::BuyOnTheMarket() {
    co_await TapInMenu(eHudButton::TradeMarketButton);
    co_await Tap("Other");
    co_await See("market", "Iron ore");
    co_await Leave();
}

Routine Tour::OpenTheDragonsBox() {
    constexpr uint32_t dragonsArms = 903500001;
    co_await OpenTheBag();
    co_await Use(dragonsArms);
    // The manager need not exist yet while this is polled, so it is tested before its panel is
    // asked. The later check, areTurned, can do without the test because this one has already
    // succeeded.
    auto areDealt = [] {
        const auto cards = findOne<GachCardDefaultEventMgr>();
        return cards && cards->TouchPanel->activeInHierarchy();
    };
    co_await Until(areDealt, "The dragon does not come");
    co_await Picture("gacha");
    // Nothing is awaited in the click itself; the wait for the close button below holds the tour
    // until the cards are turned.
    click(findOne<GachCardDefaultEventMgr>()->TouchPanel);
    auto areTurned = [] { return findOne<GachCardDefaultEventMgr>()->CloseButton->activeInHierarchy(); };
    co_await Until(areTurned, "The dragon's cards are not turned");
    co_await Picture("gacha prizes");
    click(findOne<GachCardDefaultEventMgr>()->CloseButton);
    co_await seconds(sliding);
    co_await CloseTheBag();
}

// Whoever reads them may go everywhere.
Routine Tour::ReadTheMemoirs() {
    constexpr uint32_t memoirs = 902450003;
    co_await OpenTheBag();
    co_await Tap("Supplies");
    co_await Use(memoirs);
    co_await CloseTheBag();  // the new level waits for it
    // This wait must come before the next one. While no popup has appeared yet, "no LevelupPopup"
    // is already true, and the tour would run ahead of it.
    co_await WaitFor("Newly unlocked");
    co_await Until([] { return !findOne<LevelupPopup>(); }, "The new features do not leave");
    co_await Tap(findOne<CharacterInfoPanel>()->CloseButton);  // it came with the points to spend
    co_await seconds(sliding);
}

}  // namespace halvard
