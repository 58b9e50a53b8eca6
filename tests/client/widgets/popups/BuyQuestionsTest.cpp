/*
 * Checks the popups that ask before something is bought or sold, and the one that lists mileage.
 * The fixture supplies two currencies as item rows and puts 100 coins into the inventory.
 * Callbacks append words to a shared string, which shows who was called, in what order, and
 * whether the price could be paid.
 */
#include "client/widgets/popups/BuyQuestions.h"

#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/ui/cards/MileagePopups.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UITwoMoneyPanel.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

constexpr uint32_t coin = 5, gem = 6;

struct BuyQuestions : ScreenTest {
    TestRows items{ItemLowData::ItemInfoInfoList, R"([
        {"TID_ui": 5, "SellPriceItem_ui": 6}, {"TID_ui": 6, "SellPriceItem_ui": 5}])"};

    BuyQuestions() { hold(100); }
    // Replaces the whole inventory by one stack of coins, so no gems or earlier coins remain.
    static void hold(uint64_t count) {
        auto coins = makeRec<ItemInfo>();
        coins->Tid = coin;
        coins->Cnt = count;
        InventoryStore::instance()->ItemInfos = {coins};
    }
    Action<bool> answers() {
        return [this](bool canPay) { called += canPay ? "paid " : "poor "; };
    }
};

TEST_F(BuyQuestions, WhatIsHeldCountsWhenThePlayerAgrees) {
    const struct {
        uint64_t price, held;
        std::string_view answer;
    } cases[] = {{100, 100, "paid "}, {100, 99, "poor "}, {0, 0, "paid "}};
    // Each popup opens with 100 coins held, and the amount changes before the tap. For a price of
    // 100 and 99 left the answer is poor, so the check has to happen on confirming. A price of 0
    // hides the icon and can be paid with nothing.
    for (const auto& test : cases) {
        called.clear();
        hold(100);
        auto popup = open<BuyPopupPanel2>({"Buy it?", coin, test.price, answers()});
        EXPECT_EQ(popup->MoneyIcon->object()->activeSelf(), test.price > 0);
        hold(test.held);
        tap(popup->ConfirmButton);
        EXPECT_FALSE(popup);
        EXPECT_EQ(called, test.answer);
    }
    // Cancelling calls nobody: the text is still that of the last case.
    tap(open<BuyPopupPanel2>({"Buy it?", coin, 1, answers()})->CancelButton);
    EXPECT_EQ(called, "paid ");
}

TEST_F(BuyQuestions, OnlyWhoCanPayBuys) {
    // One coin is missing, so the cost is coloured and confirming has no effect.
    auto popup = open<UIBuyYesNoPopup>({"Go there?", coin, 101, says("went")});
    EXPECT_TRUE(popup->CostLabel->color != Color());
    tap(popup->ConfirmButton);
    EXPECT_EQ(called, "");

    popup = open<UIBuyYesNoPopup>({"Go there?", coin, 100});
    tap(popup->ConfirmButton);  // nobody asked to be called
    EXPECT_FALSE(popup);

    popup = open<UIBuyYesNoPopup>({"Go there?", coin, 100});
    // The action may also be supplied after opening, as long as that happens before the tap.
    popup->SetConfirmAction(says("went"));
    tap(popup->ConfirmButton);
    EXPECT_EQ(called, "went ");
}

TEST_F(BuyQuestions, SaleShowsItsCurrencies) {
    auto popup = UIMgr::Open<UITwoMoneyPanel>();
    // Currency 7 has no item row, and its amount of 3 does not appear. The 1,200 shows that
    // thousands are grouped.
    popup->OnGoldBuyShowPopup({{gem, 1200}, {7, 3}}, "Sell them?", "Yes", "No", says("sold"), says("kept"));
    std::string amounts;
    for (const auto& money : popup->BuyItemUIInfoList)
        if (money->object()->activeSelf()) amounts += money->laNum->text() + " ";
    EXPECT_EQ(amounts, "0 1,200 ");
    frames(1);
    // Closing the window counts as a refusal and runs the second callback.
    tap(popup->CloseButton);
    EXPECT_EQ(called, "kept ");
}

TEST_F(BuyQuestions, MileageIsListedForTheCardsThatAreComposed) {
    // Two rows exist, but the second sets no GetMileageType_b, and the list for Pet has one entry.
    TestRows mixes(PetLowData::PetMixInfoList, R"([
        {"TID_ui": 1, "Grade_b": 3, "GetMileageType_b": 1, "GeMileageItemID_ui": 5},
        {"TID_ui": 2, "Grade_b": 4, "GeMileageItemID_ui": 6}])");
    // Sets every bit, so that no content counts as closed during the test.
    UIContentsDefineSetting::AddServerContentsOpenFlag(~0u);
    using enum UICommonMileagePopup::eState;
    EXPECT_EQ(open<UICommonMileagePopup>({Pet})->SimpleList->GetItemList<Label>().size(), 1u);
    auto popup = open<UICommonMileagePopup>({Polymorph});
    EXPECT_TRUE(popup->SimpleList->GetItemList<Label>().empty());
    tap(popup->ShotCutShopButton);  // nothing there takes it
    EXPECT_TRUE(popup);
    // State 2 is neither of the two used above, and the popup must not stay open with it.
    EXPECT_FALSE(open<UICommonMileagePopup>({UICommonMileagePopup::eState(2)}));
}

}  // namespace
}  // namespace halvard
