/*
 * Takes the salvage screens from the choice of pieces to the request and its result. A test fills
 * the bag first and then calls enter(), which logs in and slides the screen in, because the screen
 * shows what the client got at login. Pieces are chosen by their slots or by the box of a grade,
 * and the choice decides the costs. The start button then refuses, asks or sends, and lastSent()
 * shows which request went out, if any did.
 */
#include "client/game/rules/items/ItemCalls.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/runes.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/ui/making/DecompositionResultPanel.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/PlaceGlow.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/world/effects/EffectMgr.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct Decomposing : BagTest {
    static constexpr uint32_t splinters = 903600021, dust = 202019041, awakenedSword = 903600001;

    Decomposing() { gallery::mountContent(EffectMgr::EFFECT_ASSETBUNDLE_NAME); }

    template <class Screen = DecompositionPanel_New>
    Ref<Screen> enter() {
        logIn();
        // Without this the client would not know the load of the bag, which has to drop after
        // salvaging.
        me.tellWeight();
        return slideIn<Screen>();
    }
    static Keys chosen(const DecompositionScreen& screen) {
        Keys keys;
        // Empty slots are left out, and the keys keep the order of their places, so they can be
        // compared with a list.
        for (const auto& slot : screen.Chosen->Slots)
            if (slot->key()) keys.push_back(slot->key());
        return keys;
    }
    static bool isFramed(const DecompositionScreen& screen, size_t place) {
        return screen.Chosen->Slots[place]->object()->inChildren<PlaceGlow>()->BorderLine->activeSelf();
    }
    void tick(const DecompositionScreen& screen, size_t grade) {
        // Grades count from 1 and the boxes from 0. A second tap on the same box takes its pieces
        // out again.
        tap(screen.ItemGraceCheckBoxList[grade - 1]);
    }
};

TEST_F(Decomposing, TurnsTwentyPiecesOfAGradeIntoMaterials) {
    stack(gold, 10'000);
    const ItemKey sword = piece(soldierSword);
    // More than the twenty places can take, so the tick has to stop by itself.
    for (int i = 0; i < 22; ++i) piece(rustySword);
    const auto screen = enter();
    tapSlot(screen->Slots, sword);
    tick(*screen, 1);
    EXPECT_EQ(chosen(*screen).size(), 20u);
    // Twenty pieces at 40 gold each.
    EXPECT_EQ(screen->Costs[0]->GetItemCount(), 800u);
    EXPECT_TRUE(isFramed(*screen, 19));
    tick(*screen, 1);
    // Only what the tick had added goes. The sword was chosen by hand and held one of the twenty
    // places before the box was touched.
    EXPECT_EQ(chosen(*screen), Keys{sword});
    EXPECT_FALSE(isFramed(*screen, 1));
    tick(*screen, 1);
    // Read just before the start, as the answer brings a new value.
    const float load = InventoryStore::instance()->InvenWeight;
    tap(screen->StartButton);
    until([] { return bool(findOne<DecompositionResultPanel>()); });
    frames(3);
    EXPECT_LT(InventoryStore::instance()->InvenWeight, load);
    EXPECT_EQ(chosen(*screen), Keys{});
    // The choice is empty again, so the box must not stay ticked.
    EXPECT_FALSE(screen->ItemGraceCheckBoxList[0]->child("CheckSprite")->activeSelf());
    EXPECT_EQ(me.count(splinters), 20u);
    // 10000 less the 800 that the screen had announced.
    EXPECT_EQ(me.count(gold), 9200u);
    const auto result = findOne<DecompositionResultPanel>();
    EXPECT_TRUE(shows(result, "+20"));
    pass(0.6f);
    tap(result->BackSprite);
    EXPECT_FALSE(result);
}

TEST_F(Decomposing, AnAnswerAfterTheScreenHasClosedDoesNothing) {
    stack(gold, 10'000);
    const ItemKey emberfang = piece(902100004);
    // The question outlives the screen that asked it. Its answer then finds the screen gone and
    // must neither use it nor send anything.
    const auto answerLate = [&](const Ref<DecompositionScreen>& screen) {
        tapSlot(screen->Slots, emberfang);
        tap(screen->StartButton);
        screen->Close();
        confirm();
        EXPECT_FALSE(lastSent<ReqEquipDecomposition>());
    };
    answerLate(enter());
    // The player is already logged in, and the piece is still in the bag as nothing was sent, so
    // the tabbed screen can be tried with the same one.
    answerLate(slideIn<DecompositionPanel>());
}

TEST_F(Decomposing, WarnsOfWhatIsValuable) {
    stack(gold, 10'000);
    const uint32_t emberfang = 902100004;
    const Keys pieces = {piece(rustySword), piece(rustySword, 1), piece(emberfang)};
    const auto screen = enter();
    for (size_t i : {1, 2}) {
        tapSlot(screen->Slots, pieces[i]);
        tap(screen->StartButton);
        EXPECT_NE(question(), "");
        tap(findOne<UIPopupQuestion>()->CancelButton);
        // Cancelling keeps the choice, so a second tap takes the piece out again. That is also why
        // nothing is chosen after the loop.
        tapSlot(screen->Slots, pieces[i]);
    }
    tap(screen->StartButton);
    EXPECT_EQ(refusal(), "Choose what to salvage first.");
    tapSlot(screen->Slots, pieces[0]);
    tap(screen->StartButton);
    // A plain piece goes without a question, straight to the request.
    EXPECT_EQ(question(), "");
    EXPECT_TRUE(lastSent<ReqEquipDecomposition>());
}

TEST_F(Decomposing, WhatMayNotBeLostLeavesTheChoice) {
    stack(gold, 10'000);
    const ItemKey first = piece(rustySword), second = piece(rustySword), jewelled = piece(rustySword);
    // The last record is that of the piece made last, the one called jewelled.
    const auto socket =
        me.saved.listEquipmentInfo.back()->listEquipmentJewelInfo.emplace_back(makeRec<EquipmentJewelInfo>());
    socket->EquipJewelGsn = jewel(ruby).number;
    const auto screen = enter();
    tick(*screen, 1);
    // The box passes over the piece with a jewel in silence; only tapping it gives a reason.
    EXPECT_EQ(chosen(*screen), (Keys{first, second}));
    tapSlot(screen->Slots, jewelled);
    EXPECT_EQ(refusal(), "Remove its jewels before you salvage it.");
    // A piece that is already chosen is not added a second time.
    screen->OnItemAddSetting(first.number);
    EXPECT_EQ(chosen(*screen).size(), 2u);

    // Locked after it was chosen. The start looks at the pieces once more, drops this one and
    // sends the other alone.
    recordIn<EquipmentInfo>(first.find())->LockType = 1;
    tap(screen->StartButton);
    EXPECT_EQ(lastSent<ReqEquipDecomposition>()->listGsns, std::vector{uint32_t(second.number)});
}

TEST_F(Decomposing, EachCurrencyHasItsOwnSum) {
    stack(gold, 100), stack(dust, 1);
    const Keys pieces = {piece(rustySword), piece(awakenedSword), piece(awakenedSword)};
    const auto screen = enter();
    for (const ItemKey& key : pieces) tapSlot(screen->Slots, key);
    // The rusty sword costs 40 gold and each awakened one a dust, so the sums are 40 and 2.
    EXPECT_EQ(screen->Costs[0]->GetItemCount(), 40u);
    EXPECT_EQ(screen->Costs[1]->GetItemCount(), 2u);
    tap(screen->StartButton);
    confirm();
    // The gold would do, 40 of 100, but one dust does not cover two. A shortage in one currency
    // stops the whole choice.
    EXPECT_EQ(refusal(), "You can't afford that.");
    EXPECT_FALSE(lastSent<ReqEquipDecomposition>());
}

TEST_F(Decomposing, TabbedScreenTakesRunesToo) {
    const ItemKey fury = rune(furyRune);
    piece(rustySword);
    const auto screen = enter<DecompositionPanel>();
    screen->ShowTab(DecompositionPanel::eMainMenuType::Rune);
    // The slots have to be those of the runes before one of them can be tapped.
    frames(2);
    tapSlot(screen->Slots, fury);
    tap(screen->StartButton);
    // Runes go out in a request of their own, but end in the same result panel as equipment.
    EXPECT_EQ(lastSent<ReqRuneDecomposition>()->listGsns, std::vector{uint32_t(fury.number)});
    until([] { return bool(findOne<DecompositionResultPanel>()); });
}

}  // namespace
}  // namespace halvard
