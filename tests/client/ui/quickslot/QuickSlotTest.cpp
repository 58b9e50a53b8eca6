/*
 * Checks the quick slots from two ends: chooseAutomaticUse is called directly with slot records
 * and a state, while other tests touch, swipe and wait on the real bar. `me` is the server's
 * character, with its saved slots and item counts, and the stores hold what the client knows. A
 * test that prepares one side has to bring the other along, by an event, a login or some passing
 * time. Requests are refused, delayed or dropped on purpose and then counted, which shows whether
 * the client asked too often.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/SkillStore.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/skills.h"
#include "client/services/Leaving.h"
#include "client/ui/quickslot/AutomaticUse.h"
#include "client/ui/quickslot/UIQuickSlotItemNew.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/ui/quickslot/UIQuickSlotPanelNew.h"
#include "engine/ui/UiRoot.h"
#include "practice/server/Combat.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using enum eQuickSlotType;

struct QuickSlots : HudFieldTest {
    static constexpr uint32_t healing = 901000001, mana = 901000002, scroll = 901000003, tonic = 301010021;
    static constexpr uint32_t whirl = 19201, cry = 19202, potionSlot = UIQuickSlotMgr::HpPotionSlotIndex;

    QuickSlots() { set(Setting::QuickSlotAutoBuff, 1); }  // one who has just arrived counts as idle

    // Whatever is not one of the two skills becomes an item, so a test with a piece of equipment
    // has to set ItemType itself. Records are automatic by default here, but not in put().
    static Rec<QuickSlotInfo> record(uint32_t slot, uint64_t gsn, bool isAuto = true) {
        const auto info = makeRec<QuickSlotInfo>();
        info->Slot = slot, info->Gsn = gsn, info->AutoType = isAuto;
        info->ItemType = uint32_t(gsn == whirl || gsn == cry ? eQuickSlotType_Skill : eQuickSlotType_Item);
        return info;
    }
    // Writes into the client's store without a request to the server; the event then makes the bar
    // take the change up.
    void put(uint32_t slot, uint64_t gsn, bool isAuto = false) {
        SkillStore::instance()->AddQuickSlotData(record(slot, gsn, isAuto));
        fire(UIQuickSlotUpdateEvent);
    }
    // The server's saved list and the client's store each get a record of their own, so a later
    // change to one does not show up in the other.
    void learn(uint32_t skill) {
        const auto info = me.saved.listCharacterSkillInfo.emplace_back(makeRec<CharacterSkillInfo>());
        info->SkillTid = skill;
        SkillStore::instance()->AddCharacterSkillInfo(makeRec<CharacterSkillInfo>(*info));
    }
    // At full health and mana no potion is chosen unless it is held. Half of both gives healing
    // and mana a reason, and the half second lets the client hear of it.
    void tire() {
        me.hp = me.maxHp / 2, me.mp = me.maxMp / 2;
        pass(0.5f);
    }
    static Ref<UIQuickSlotPanelNew> panel(size_t index = 0) { return part<QuickSlotBar>()->Panels[index]; }
    static Ref<UIQuickSlotItemNew> slot(size_t position) { return panel()->SlotItemList[position]; }
    // Touches are given in screen coordinates, so the slot's place is converted by the UI camera.
    static Vec2 fingerOn(size_t position) {
        return UIMgr::UICamera()->toScreen(slot(position)->object()->position());
    }
    // What the inventory and the bar share: which panel is showing, and which thing is waiting to
    // be put into a slot.
    QuickSlotGlobalData& filling = GlobalData::instance().QuickSlotData;
};

TEST_F(QuickSlots, ChoosesOneItemAndOneSkill) {
    for (uint32_t item : {healing, mana, scroll}) give(item, 5);
    learn(whirl), learn(cry);
    tire();
    // The items are in the bag and the hero is tired, so what decides is the slots and the state.
    // In "buffs first", whirl in slot 1 loses to cry in slot 9, while mana in slot 2 is chosen
    // beside it: the item and the skill are picked independently.
    const struct {
        const char* what;
        Records<QuickSlotInfo> slots;
        QuickSlotState state;
        // The number -1 stands for no choice.
        int item, skill;  // slots
    } cases[] = {
        {"the lowest number", {record(7, healing), record(3, mana)}, {}, 3, -1},
        {"the healing potion first", {record(3, mana), record(potionSlot, healing)}, {}, potionSlot, -1},
        {"buffs first", {record(1, whirl), record(9, cry), record(2, mana)}, {}, 2, 9},
        {"nothing that is not automatic", {record(1, mana, false), record(2, scroll)}, {}, -1, -1},
        {"the held one", {record(potionSlot, healing), record(4, scroll, false)}, {.heldSlot = 4}, 4, -1},
        {"not what the server is using", {record(4, mana)}, {.heldSlot = 4, .drunkGroup = 7}, -1, -1},
        {"nor its group", {record(4, mana)}, {.heldSlot = 1, .drunkGroup = 0}, -1, -1},
        {"locks", {record(1, mana), record(2, cry)}, {.itemsLocked = true, .skillsLocked = true}, -1, -1},
        {"nothing that is not there", {record(1, tonic), record(2, 0)}, {}, -1, -1}};
    for (const auto& each : cases) {
        const auto [item, skill] = chooseAutomaticUse(each.slots, each.state);
        EXPECT_EQ(item ? int(item->SlotIndex) : -1, each.item) << each.what;
        EXPECT_EQ(skill ? int(skill->SlotIndex) : -1, each.skill) << each.what;
    }

    // Both slots are automatic and both items are owned, so it is the lock on one and the
    // unique-item entry for the other that leave nothing to choose.
    const auto store = InventoryStore::instance();
    store->GetItem(mana)->LockType = 1;
    store->UniqueItemInfos.emplace_back(makeRec<UniqueItemInfo>())->unique_item_gsn = healing;
    EXPECT_FALSE(chooseAutomaticUse({record(41, mana), record(42, healing)}, {}).item);
}

TEST_F(QuickSlots, ARefusedItemLeavesTheOthersTheirTurnWithoutAWord) {
    for (uint32_t item : {healing, mana}) give(item, 5);
    tire();
    // The row forbids mana in the hero's stage. Slot 1 would win by its number, but the choice
    // moves on to healing in slot 3 and shows no message, since nobody asked for the item by hand.
    const TestRows areas(StageLowData::StageAreaInfoList, R"([{"TID_ui": 1, "StageTID_ui": )" +
                                                              std::to_string(meadow) +
                                                              R"(, "LimitedUseItemID_j": [901000002]}])");
    const auto item = chooseAutomaticUse({record(1, mana), record(3, healing)}, {}).item;
    EXPECT_EQ(item, (QuickSlotData{3, healing}));
    EXPECT_EQ(refusal(), "");
}

TEST_F(QuickSlots, ABuffBreaksNoTeleportOff) {
    learn(cry);
    bool hasTravelled = false;
    // The teleport takes three seconds and the four below outlast it. An automatic cry in between
    // would show up as a journey that never ends.
    me.cast(eCastingType::eCastingType_QuestTeleport, 3, [&] { hasTravelled = true; });
    put(1, cry, true);
    pass(4);
    EXPECT_TRUE(hasTravelled);
}

TEST_F(QuickSlots, TheImpatientPayForTheWayHomeOnce) {
    give(scroll, 3);
    put(0, scroll);
    pass(0.5f);
    // The second tap comes 0.15 seconds after the first, while the journey home is still to come.
    // Of three scrolls two are left, so the second tap cost nothing.
    for (int i = 0; i < 2; ++i) {
        touchDown(0, fingerOn(0));
        touchUp(0, fingerOn(0));
        pass(0.15f);
    }
    pass(2);
    EXPECT_EQ(me.stage->tid, village);
    EXPECT_EQ(me.count(scroll), 2u);
}

TEST_F(QuickSlots, AHeldScrollIsUsedOnceUnlessItIsRefused) {
    give(scroll, 5);
    put(0, scroll);
    pass(0.5f);
    // The first request is refused and the finger stays down, so the hold asks again. The second
    // request succeeds and ends it: two were sent, and one of five scrolls is gone.
    refuse<ReqUseItem>();
    touchDown(0, fingerOn(0));
    pass(2);
    touchUp(0, fingerOn(0));
    EXPECT_EQ(countSent<ReqUseItem>(), 2u);
    EXPECT_EQ(me.count(scroll), 4u);
}

TEST_F(QuickSlots, WhoeverIsWellDrinksNoPotionFromAnySlot) {
    for (uint32_t item : {healing, mana}) give(item, 5);
    const Records<QuickSlotInfo> healings = {record(3, healing)}, manas = {record(3, mana)};
    EXPECT_FALSE(chooseAutomaticUse(healings, {}).item);
    EXPECT_FALSE(chooseAutomaticUse(manas, {}).item);
    // A held slot counts as the player's own wish, so full health does not stand in its way.
    EXPECT_TRUE(chooseAutomaticUse(healings, {.heldSlot = 3}).item);
    tire();
    EXPECT_TRUE(chooseAutomaticUse(healings, {}).item);
    EXPECT_TRUE(chooseAutomaticUse(manas, {}).item);
}

TEST_F(QuickSlots, ThePotionIsDrunkAtLowHealthUnlessSwitchedOff) {
    give(healing, 5);
    UIQuickSlotMgr::Slot_PotionChange(healing);
    pass(2);
    EXPECT_EQ(UIQuickSlotMgr::SelectHpPotionTid(), healing);
    set(Setting::HPPotionAutoUseOnOff, 1);
    // Six tenths is low enough for a drink, as the end of the test shows, so here it is the
    // setting that prevents it: 1 means off and 0 means on.
    me.hp = me.maxHp * 6 / 10;
    pass(1);
    EXPECT_EQ(me.count(healing), 5u);
    set(Setting::HPPotionAutoUseOnOff, 0);
    // The same lock keeps mana from being chosen in ChoosesOneItemAndOneSkill, but the chosen
    // health potion is drunk in spite of it.
    InventoryStore::instance()->GetItem(healing)->LockType = 1;  // against selling
    pass(4);
    EXPECT_EQ(me.count(healing), 4u);
}

TEST_F(QuickSlots, ThePotionThatIsDrunkTooEarlyIsRefusedWithoutAWord) {
    give(healing, 5);
    put(potionSlot, healing, true);
    play->lag = 0.3f;
    // The first request meets a cooldown on the server. The client tries again by itself, which
    // makes two requests for one potion, and the player is told nothing.
    refuse<ReqUseItem>(NetError::ItemCoolTime);
    me.hp = me.maxHp / 2;
    until([&] { return me.count(healing) == 4; });
    EXPECT_EQ(countSent<ReqUseItem>(), 2u);
    EXPECT_EQ(refusal(), "");
}

TEST_F(QuickSlots, IsFilledUsedAndEmptiedBesideTheInventory) {
    give(mana, 3);
    filling.SetShowingPanel(eShowingPanel::Inventory);
    // With the inventory showing and a thing waiting here, a tap on a slot fills it instead of
    // using it.
    filling.QuickSlotItemData = {true, mana, eQuickSlotType_Item};
    fire(ShowingPanelUpdateEvent);
    EXPECT_TRUE(slot(2)->SelectObject->activeSelf());
    tap(slot(2)->object());
    EXPECT_TRUE(shows(slot(2), "3"));
    ASSERT_EQ(me.saved.listQuickSlotInfo.size(), 1u);

    // Beside the inventory the first tap on a filled slot brings up its delete button and spends
    // nothing; the second one uses the item, from 3 down to 2.
    tap(slot(2)->object());
    EXPECT_TRUE(slot(2)->DeleteQuickSlotButton->activeSelf());
    EXPECT_EQ(me.count(mana), 3u);
    tap(slot(2)->object());
    EXPECT_EQ(me.count(mana), 2u);
    EXPECT_EQ(slot(2)->CoolTimeLabel->text(), "4");

    tap(slot(2)->object());
    tap(slot(2)->DeleteQuickSlotButton);
    EXPECT_FALSE(slot(2)->EnableObject->activeSelf());
    EXPECT_FALSE(slot(2)->DeleteQuickSlotButton->activeSelf());
    EXPECT_TRUE(me.saved.listQuickSlotInfo.empty());
}

TEST_F(QuickSlots, OneWhoseItemIsUsedUpOutlivesALogin) {
    give(mana, 1);
    // The item is given and taken again, so at login the saved slot names something of which none
    // is left. The slot has to survive this, since the item may be bought again.
    me.saved.listQuickSlotInfo = {record(0, mana)};
    me.take(mana, 1);
    logIn();
    fire(UIQuickSlotUpdateEvent);
    pass(0.5f);
    EXPECT_EQ(SlotContent::in(0).gsn, mana);
}

TEST_F(QuickSlots, OneWhosePieceIsInTheStorageIsEmpty) {
    const auto sword = InventoryStore::instance()->EquipmentInfos.emplace_back(makeRec<EquipmentInfo>());
    sword->Gsn = 77, sword->Tid = 902100003, sword->Position = PiecePosition::Stored;
    const auto info = record(0, 77);
    // record() would have made number 77 an item. As equipment it is looked up among the pieces,
    // and a stored one can't be put on, so the tap sends nothing.
    info->ItemType = uint32_t(eQuickSlotType_Equipment);
    SkillStore::instance()->AddQuickSlotData(info);
    fire(UIQuickSlotUpdateEvent);
    frames(2);
    tap(slot(0)->object());
    EXPECT_EQ(countSent<ReqEquipment>(), 0u);
}

TEST_F(QuickSlots, ASwipeSwitchesAThingInAllItsSlots) {
    learn(cry);
    // Both slots hold the same skill. The swipe is made on slot 0, and slot 23 has to follow.
    put(0, cry), put(23, cry);
    frames(2);
    // A move of 15 is too short to count as a swipe; one of 40 switches the skill to automatic,
    // which is why it is then used without a tap.
    drag(slot(0)->object(), {0, 15});
    EXPECT_EQ(countSent<ReqChangeQuickSlot>(), 0u);
    drag(slot(0)->object(), {0, 40});
    until([&] { return countSent<ReqUseSkill>() == 1; });
    pass(0.3f);
    EXPECT_TRUE(slot(0)->AutoSprite->activeSelf());
    EXPECT_TRUE(*quickSlot(23)->AutoType);
}

TEST_F(QuickSlots, AChangeThatIsNeverAnsweredHoldsUpNoLaterOne) {
    // The unanswered request ends in a reconnect, which needs a login that is answered.
    serveLogin();
    drop<ReqChangeQuickSlot>();
    UIQuickSlotMgr::Slot_PotionChange(healing);
    pass(60);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    until([] { return !UILogic::IsReconnectTrying(); });
    UIQuickSlotMgr::Slot_PotionChange(mana);
    pass(0.5f);
    EXPECT_EQ(UIQuickSlotMgr::SelectHpPotionTid(), mana);
}

TEST_F(QuickSlots, PagesAreNumberedAcrossThePanelsAndRemembered) {
    tap(panel(1)->PageItemList[2].Button);
    EXPECT_EQ(panel(1)->SlotItemList[0]->SlotIndex(), 25u);
    EXPECT_EQ(panel(1)->TutorialGetSlot(4, 4)->SlotIndex(), 49u);
    EXPECT_FALSE(panel(1)->TutorialGetSlot(5, 0));
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    frames(1);
    // The panel is back on the page that the button chose: its first slot is 25, so the fifth is
    // 29. The look at slot 49 in between was not remembered.
    EXPECT_EQ(panel(1)->SlotItemList[4]->SlotIndex(), 29u);
}

TEST_F(QuickSlots, RedrawsTidyEachSlotOnce) {
    give(mana, 3);
    InventoryStore::instance()->GetItem(mana)->LockType = 1;
    // The twenty redraws take a second, and several fall into the 0.3 seconds before an answer.
    // None of them may ask again for a slot whose request is under way.
    delay<ReqChangeQuickSlot>(0.3);
    put(0, healing), put(1, mana, true);
    for (int redraw = 0; redraw < 20; ++redraw) {
        fire(UIQuickSlotUpdateEvent);
        pass(0.05f);
    }
    // One request empties slot 0, whose healing the hero never had, and one switches off the
    // automatic use of the locked mana in slot 1.
    EXPECT_EQ(countSent<ReqChangeQuickSlot>(), 2u);
    EXPECT_FALSE(SlotContent::in(0));
    EXPECT_FALSE(*quickSlot(1)->AutoType);

    drag(slot(1)->object(), {0, 40});
    frames(1);
    EXPECT_EQ(refusal(), "Unlock the item first.");
    EXPECT_EQ(countSent<ReqChangeQuickSlot>(), 2u);
}

TEST_F(QuickSlots, EveryQuickPotionThatBeginsEnds) {
    give(tonic, 99);
    // Death comes last because nothing revives the hero for another round.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"release", [&] { touchUp(0, fingerOn(0)); }},
        {"another hold", [] { UIQuickSlotMgr::instance()->SetPressSlotIndex(3); }},
        {"no focus", [] { UIQuickSlotMgr::instance()->onFocus(false); }},
        {"hidden HUD", HUDPanel::OnReconnectRefreshHudPanelEvents},
        {"another page", [] { panel()->TutorialGetSlot(1, 0); }},
        {"emptied", [] { UIQuickSlotMgr::Slot_Delete(0); }},
        {"inventory", [&] { filling.SetShowingPanel(eShowingPanel::Inventory); }},
        {"death", [&] { practice::hurt(me, me, me.hp); }}};
    size_t holds = 0;
    for (const auto& [what, end] : ends) {
        // Undoes what the round before may have left behind: an open inventory, an emptied slot or
        // another page.
        filling.SetShowingPanel(eShowingPanel::None);
        put(0, tonic);
        panel()->TutorialGetSlot(0, 0);
        touchDown(0, fingerOn(0));
        pass(0.35f);
        // The counts run on over the rounds, so each round must add exactly one start here and one
        // end below.
        ASSERT_EQ(countSent<ReqUseQuickPotionStart>(), ++holds) << what;
        end();
        pass(0.7f);
        EXPECT_EQ(countSent<ReqUseQuickPotionEnd>(), holds) << what;
        // Except for the release itself, the endings leave the finger down, and it has to be
        // lifted before the next hold.
        touchUp(0, fingerOn(0));
        frames(1);
    }
    EXPECT_EQ(countSent<ReqUseItem>(), 0u) << "the end of a hold is no tap";
    EXPECT_LT(me.count(tonic), 99u);
}

}  // namespace
}  // namespace halvard
