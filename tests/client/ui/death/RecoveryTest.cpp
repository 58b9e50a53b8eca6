/*
 * Writes losses of experience and equipment into the server's saved lists, logs in and buys them
 * back through the recovery panel and its popup, then compares the server's records with what the
 * client holds. Losses must be written before begin() or logIn(), since the login brings them to
 * the client. The last tests let a wolf kill the character instead, so that the losses come from
 * the fight itself.
 */
#include "client/game/rules/death/Recovery.h"

#include "client/game/store/DeathStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/death.h"
#include "client/ui/death/UIRecoverPanel.h"
#include "client/ui/death/UIRecoverPopup.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/server/Combat.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct Recovering : BagTest {
    using enum RecoveryOffer::eSelectState;
    static constexpr uint32_t moonstone = 903400010, emberfang = 902100004;

    void loseExp(uint32_t slot, uint64_t exp, double age) {
        // `age` counts the seconds since the death, so a larger one is an older loss.
        const auto loss = me.saved.listRestoreExpInfo.emplace_back(makeRec<RestoreExpInfo>());
        loss->SlotId = slot, loss->ullLossExp = exp, loss->DeathDT = practice::Server::date(-age);
    }
    ItemKey losePiece(uint32_t slot, double age) {
        const ItemKey lost = piece(emberfang, 1);
        // The piece just made is the last of the list. Position 2 takes it out of the inventory
        // without deleting its record, which the restoring needs.
        me.saved.listEquipmentInfo.back()->Position = 2;
        const auto loss = me.saved.listRestoreEquipInfo.emplace_back(makeRec<RestoreEquipInfo>());
        loss->SlotId = slot, loss->EquipmentGsn = uint32_t(lost.number);
        loss->DeathDT = practice::Server::date(-age);
        return lost;
    }
    void begin() {
        logIn();
        panel = open<UIRecoverPanel>();
        pass(0.3f);
    }
    void choose(size_t row) { tap(panel->SimpleList->GetItemList<UIRecoverItem>()[row]->object()); }
    // The button merely opens the question; its confirmation sends the request, and the four
    // frames let the answer come back.
    void buyBack(const Ref<SceneObject>& button) {
        tap(button);
        tap(findOne<UIRecoverPopup>()->ConfirmButton);
        frames(4);
    }

    Ref<UIRecoverPanel> panel;
};

TEST_F(Recovering, CashPriceFallsWithTheTimeThatIsLeft) {
    EXPECT_EQ(cashPriceOf(100, 1, 90), 189u);
    // With no time left the bare base price remains. The next case goes far beyond 32 bits
    // although its base still fits, so the sum has to be reckoned in 64 bits.
    EXPECT_EQ(cashPriceOf(100, 1, 0), 100u);
    EXPECT_GT(cashPriceOf(4'000'000'000, 100, 100), 400'000'000'000u);
}

TEST_F(Recovering, IsFreeOnceThenForGoldAndLaterForCash) {
    stack(gold, 1000), stack(moonstone, 1000);
    // The amounts differ so that the total tells which loss came back: from 1 it goes to 11, 31
    // and 71.
    loseExp(1, 10, 5), loseExp(2, 20, 5), loseExp(3, 40, 3600);
    begin();
    choose(0);
    buyBack(panel->FreeButton);
    const uint64_t before = 1;  // of a new character
    EXPECT_EQ(me.user().ullExp, before + 10);
    EXPECT_EQ(NetData::instance()->MainUserInfo->ullExp, before + 10);
    // A restored loss leaves the list, so row 0 is now the next one.
    choose(0);
    buyBack(panel->FlorinButton);
    EXPECT_EQ(me.user().ullExp, before + 30);
    EXPECT_EQ(me.count(gold), 950u);
    choose(0);
    buyBack(panel->CashButton);
    EXPECT_EQ(me.user().ullExp, before + 70);
    // The cash price depends on the time that is left, so the test asks for a bound and not for an
    // exact sum.
    EXPECT_LT(me.count(moonstone), 990u);
    EXPECT_TRUE(openLosses(eLossType::Exp).empty());
}

TEST_F(Recovering, BringsBackThePieceThatWasConfirmedOrNone) {
    stack(gold, 10'000);
    const ItemKey lost = losePiece(1, 5);
    begin();
    panel->ToggleTab->OnEventClickToggle(int32_t(eLossType::Item));
    tap(panel->SimpleList->GetItemList<UIRecoverItem>()[0]->ItemIcon->object());
    tap(panel->FlorinButton);
    // The question was asked about a death 5 seconds ago. A new date makes the same slot another
    // loss, and the confirmation must then send nothing.
    DeathStore::instance()->RestoreEquipInfos[0]->DeathDT = practice::Server::date(-1);
    tap(findOne<UIRecoverPopup>()->ConfirmButton);
    EXPECT_FALSE(lastSent<ReqRestoreEquipment>()) << "another death has taken the slot";
    choose(0);
    buyBack(panel->FlorinButton);
    EXPECT_TRUE(isInInventory(*recordIn<EquipmentInfo>(lost.find())));
}

TEST_F(Recovering, AQuestionEndsWithItsPage) {
    stack(gold, 1000);
    loseExp(1, 10, 5);
    begin();
    for (const bool buysSlots : {false, true}) {
        // Row 3 is the first behind the three slots and opens the slot purchase by itself; row 0
        // needs a tap on an offer before a question appears.
        choose(buysSlots ? 3 : 0);
        if (!buysSlots) tap(panel->FreeButton);
        EXPECT_TRUE(findOne<UIRecoverPopup>() || findOne<AddSlotPanel>());
        panel->Close();
        EXPECT_FALSE(findOne<UIRecoverPopup>() || findOne<AddSlotPanel>());
        panel = open<UIRecoverPanel>();
        pass(0.3f);
    }
}

TEST_F(Recovering, OnlyOpenLossesCount) {
    // A loss stays open for a day of 86'400 seconds; this one is five seconds past it.
    loseExp(1, 10, 86'400 + 5);
    me.saved.listRestoreExpInfo.emplace_back(makeRec<RestoreExpInfo>())->ullLossExp = 7;  // without a date
    losePiece(1, 5);
    // Undoes the 2 that losePiece has set: the loss record remains, but its piece no longer counts
    // as lost.
    me.saved.listEquipmentInfo.back()->Position = 0;
    logIn();
    EXPECT_TRUE(openLosses(eLossType::Exp).empty());
    EXPECT_TRUE(openLosses(eLossType::Item).empty());
}

TEST_F(Recovering, SlotsCanBeBought) {
    stack(gold, 2000);
    begin();
    EXPECT_TRUE(shows(panel, "Experience 0/3"));
    choose(3);
    tap(findOne<AddSlotPanel>()->BuyButton);
    frames(4);
    EXPECT_EQ(toast(), "Slots added.");
    EXPECT_TRUE(shows(panel, "Experience 0/4"));
}

TEST_F(Recovering, DeathsCostExperience) {
    me.user().ullExp = 300;
    enter();
    auto& wolf = spawn(14001);
    // A blow of the full hp kills at once; 300 falls to 280.
    practice::hurt(wolf, me, me.hp);
    frames(4);
    EXPECT_EQ(openLosses(eLossType::Exp).size(), 1u);
    EXPECT_EQ(me.user().ullExp, 280u);
}

TEST_F(Recovering, JewelsOfAPieceThatIsLostForGoodAreFreeAgain) {
    const ItemKey gem = jewel(ruby), oldest = losePiece(1, 300);
    const auto held = me.saved.listJewelInfo.back();
    held->EquipmentGsn = uint32_t(oldest.number);
    // With the oldest in slot 1 these two fill the three slots, so the next piece that is lost has
    // to push the oldest out.
    for (uint32_t slot : {2, 3}) losePiece(slot, 100);
    piece(emberfang);
    enter();
    auto& wolf = spawn(14001);
    // A death need not cost a piece, so the wolf gets up to 30 tries. `held` is the server's own
    // record and shows when the jewel has come free.
    for (int death = 0; death < 30 && held->EquipmentGsn != 0u; ++death) {
        me.revive();
        practice::hurt(wolf, me, me.hp);
    }
    frames(4);
    EXPECT_EQ(held->EquipmentGsn, 0u);
    EXPECT_EQ(InventoryStore::instance()->GetJewelInfo(gem.number)->EquipmentGsn, 0u);
}

}  // namespace
}  // namespace halvard
