/*
 * Tests keypads, item lists, stat choices and money displays against small tables written in the
 * tests. Table rows and inventory entries are set up first, since the panels read them when they
 * open or are initialised. The tests then tap through the real buttons and compare the label texts
 * joined into one string. Callbacks write to the string shared with the fixture, so it also shows
 * the order of answers.
 */
#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/StatInfoLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/spare/widgets/UICommonGoldSellPanel.h"
#include "client/spare/widgets/UIGoldIMoneyItem.h"
#include "client/ui/collections/UICommonStatSelectPanel.h"
#include "client/ui/hud/UICommonAllGoodsPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/widgets/popups/UICommonGetItemListPanel.h"
#include "client/widgets/popups/UICommonItemPopup.h"
#include "client/widgets/popups/UIDeletePanel.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

// Screens with a keypad and with the goods of the HUD.
struct KeypadPage : UIBasePanel {
    Ref<UICommonCalculatorPanel> Keypad;
    FIELDS(KeypadPage, Keypad)
};
struct GoodsPage : UIBasePanel {
    Ref<UICommonAllGoodsPopup> Goods;
    FIELDS(GoodsPage, Goods)
};
SCREEN(KeypadPage, "Test/KeypadPage")
SCREEN(GoodsPage, "Test/GoodsPage")

namespace {

struct ItemPopups : ScreenTest {
    Action<uint64_t> saysNumber() {
        return [this](uint64_t number) { called += std::to_string(number) + " "; };
    }
};

TEST_F(ItemPopups, KeypadKeepsTheLimits) {
    auto keypad = open<KeypadPage>()->Keypad;
    // The callbacks have to be in place before the data, because setting the data already reports
    // a change.
    keypad->SetFunc(says("changed"), says("yes"), says("no"));
    // The start value, 5000, lies above the upper limit of 999.
    keypad->SetData(5000, 0, 999);
    EXPECT_EQ(called, "changed ");
    // The steps build on each other. A digit is appended, so 17 and 0 make 170, while the buttons
    // with an amount add it, so 17 and 100 make 117. Appending 4 to 117 would give 1174, which is
    // cut to 999. Below, 0 minus 1 stays at 0.
    const struct {
        Ref<SceneObject> button;
        std::string_view value;
    } steps[] = {
        {keypad->ClearButton, "0"},    {keypad->MinusButton, "0"},         {keypad->AddButtonLists[7], "7"},
        {keypad->AddButton10, "17"},   {keypad->AddButtonLists[0], "170"}, {keypad->BackSpaceButton, "17"},
        {keypad->AddButton100, "117"}, {keypad->AddButtonLists[4], "999"}, {keypad->AddButton1000, "999"},
        {keypad->MinusButton, "998"},  {keypad->AllButton, "999"}};
    for (const auto& step : steps) {
        tap(step.button);
        EXPECT_EQ(keypad->CurrentValueLabel->text(), step.value) << step.button->name();
    }
    // Drops the changes reported during the steps.
    called.clear();
    tap(keypad->ConfirmButton);
    // Confirming leaves the keypad on its page, so it can still be closed and then gives the
    // second answer.
    tap(keypad->CloseButton);
    EXPECT_EQ(called, "yes no ");
}

TEST_F(ItemPopups, KeypadTakesAnyLimitAlsoWhileHidden) {
    auto hidden = SceneObject::create("Hidden", UIMgr::RootOf(UIMgr::UIType::Default));
    hidden->setActive(false);
    // Cloned under an inactive parent, the keypad gets its data before it has been active. The
    // value must survive the activation that follows.
    auto keypad = clone(templateOf("UICommonCalculatorPanel"), hidden)->get<UICommonCalculatorPanel>();
    // Five below the largest number, a plain addition of 1000 would overflow, and so would a digit
    // appended to the limit. Each button has to stop at the limit instead.
    keypad->SetData(INT64_MAX - 5, 0, INT64_MAX);
    hidden->setActive(true);
    for (const auto& button : {keypad->AddButton1000, keypad->AddButton, keypad->AddButtonLists[9]}) {
        tap(button);
        EXPECT_EQ(keypad->GetValue(), INT64_MAX) << button->name();
    }
}

TEST_F(ItemPopups, DeletesAsManyAsChosen) {
    // The number starts at 1 and may reach 20. The digit 7 is appended to it, which gives 17.
    auto panel = open<UIDeletePanel>({UIItemIcon::Data{}, 20, saysNumber()});
    EXPECT_EQ(panel->CurrentValueLabel->text(), "1");
    tap(panel->AddButtonLists[7]);
    tap(panel->DeleteButton);
    EXPECT_EQ(called, "17 ");
    // The panel is still there after Delete, so it is cancelled before the next one opens.
    tap(panel->CancelButton);

    // With nothing to delete the number is 0, and Delete must not call back: the text stays at 17.
    panel = open<UIDeletePanel>({UIItemIcon::Data{}, 0, saysNumber()});
    EXPECT_EQ(panel->CurrentValueLabel->text(), "0");
    tap(panel->DeleteButton);
    EXPECT_EQ(called, "17 ");
}

TEST_F(ItemPopups, ListsWhatABoxMayGive) {
    // ProductDetailInfo_b decides how the numbers of a box are read: 1 points to products, 2 to
    // drop groups. Boxes 4, 5 and 99 lead to no contents at all, for lack of numbers, of a kind or
    // of the item itself.
    TestRows items(ItemLowData::ItemInfoInfoList, R"([
        {"TID_ui": 1, "ProductDetailInfo_b": 1, "CallFunctionID_j": [11, 12, 13]},
        {"TID_ui": 2, "ProductDetailInfo_b": 2, "CallFunctionID_j": [22, 21]},
        {"TID_ui": 3, "ProductDetailInfo_b": 2, "SubCallFunctionID_j": [5, 21]},
        {"TID_ui": 4, "ProductDetailInfo_b": 2},
        {"TID_ui": 5, "ItemType_ui": 10207}])");
    // Product 12 has no row, so box 1 lists two entries instead of three.
    TestRows products(ShopLowData::ProductListInfoList, R"([
        {"TID_ui": 11, "TableType_b": 2, "ItemID_ui": 5, "ItemCount_ul": 10000},
        {"TID_ui": 13, "TableType_b": 1, "ItemID_ui": 5, "ItemCount_ul": 10000}])");
    // Group 21 leads to two results, 31 and 33. Box 2 names 22 before 21 and therefore gives 2,
    // then 1 and 3, although the results below are stored in another order.
    TestRows groups(GachaLowData::ResultDropGroupInfoList, R"([
        {"TID_ui": 1, "ResultDropGroupID_ui": 21, "GachaDropResult_ui": 31},
        {"TID_ui": 2, "ResultDropGroupID_ui": 22, "GachaDropResult_ui": 32},
        {"TID_ui": 3, "ResultDropGroupID_ui": 21, "GachaDropResult_ui": 33}])");
    TestRows results(GachaLowData::GachaDropResultInfoList, R"([
        {"TID_ui": 1, "ResultGroupID_ui": 33, "RewardGachaType_b": 2, "RewardID_ui": 1, "RewardCount_ul": 3},
        {"TID_ui": 2, "ResultGroupID_ui": 31, "RewardGachaType_b": 2, "RewardID_ui": 1, "RewardCount_ul": 1},
        {"TID_ui": 3, "ResultGroupID_ui": 32, "RewardGachaType_b": 2, "RewardID_ui": 1, "RewardCount_ul": 2}])");
    TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 1007, "ConfigValue_l": 100}])");

    // Box 3 names group 5, which does not exist, and still lists the counts 1 and 3 of group 21.
    // Read as a gacha, box 1 has no numbers to use: its panel opens, but empty. That differs from
    // a panel that closes, which the loop writes as a word.
    const struct {
        uint32_t item;
        bool isGacha;
        std::string counts;
    } cases[] = {{1, false, "100 1×10K "}, {2, false, "2 1 3 "}, {3, false, "1 3 "},
                 {3, true, "1 3 "},        {1, true, ""},        {4, false, "closed"},
                 {5, false, "closed"},     {99, false, "closed"}};
    for (const auto& test : cases) {
        auto panel = open<UICommonGetItemListPanel>({test.item, test.isGacha});
        std::string counts = panel ? "" : "closed";
        if (panel)
            for (const auto& row : panel->object()->allInChildren<UICommonGetItemListItem>())
                counts += row->ItemIcon->ItemCountLabel->text() + " ";
        EXPECT_EQ(counts, test.counts) << test.item;
        if (panel) tap(panel->CloseButton);
    }
}

TEST_F(ItemPopups, LongContentsScrollAndATouchBesideCloses) {
    std::string rows;
    // Doubled braces stand for plain ones in the format. The first row has no comma before it, and
    // the count equals the row number, so the label 200 identifies the last row.
    for (int i = 1; i <= 200; ++i)
        rows += formatText("{0}{{\"TID_ui\": {1}, \"ResultGroupID_ui\": 1, \"RewardCount_ul\": {1}}}",
                           i > 1 ? "," : "", i);
    TestRows results(GachaLowData::GachaDropResultInfoList, "[" + rows + "]");
    TestRows groups(GachaLowData::ResultDropGroupInfoList,
                    R"([{"TID_ui": 1, "ResultDropGroupID_ui": 1, "GachaDropResult_ui": 1}])");
    TestRows items(ItemLowData::ItemInfoInfoList, R"([{"TID_ui": 1, "SubCallFunctionID_j": [0, 1]}])");

    auto panel = open<UICommonGetItemListPanel>({1, true});
    // The drag is far longer than needed to reach the end, and the frames after it let the list
    // come to rest.
    drag(panel->ItemGrid->object()->child(0), {0, 20000});
    frames(100);
    EXPECT_TRUE(shows(panel, "200"));

    for (Vec2 place : {Vec2(640, 565), Vec2(100, 360)}) {  // on the title, then beside the window
        // Checked before each touch: the one on the title must leave the panel open for the one
        // beside the window, which closes it.
        EXPECT_TRUE(panel);
        touchDown(0, place);
        touchUp(0, place);
    }
    EXPECT_FALSE(panel);
}

TEST_F(ItemPopups, NoticeWithItems) {
    auto popup =
        open<UICommonItemPopup>({"Rewards", "", std::vector<UIItemIcon::Data>{{1, 5, 0, 2}, {2, 1, 7, 1}}});
    EXPECT_FALSE(popup->DescLabel->object()->activeSelf());
    std::string texts;
    for (const auto& icon : popup->SimpleList->GetItemList<UIItemIcon>())
        texts += icon->ItemCountLabel->text() + icon->EnchantLabel->text() + " ";
    // A count of 1 and an enchant level of 0 are left blank. The first icon thus gives 5 alone and
    // the second +7 alone.
    EXPECT_EQ(texts, "5 +7 ");
    tap(popup->CloseObject);
    EXPECT_FALSE(popup);
}

TEST_F(ItemPopups, StatsAreListedInTheirOrder) {
    // Type 13 has order 2 and type 11 has order 5, so 13 comes first. Type 12 has no order and is
    // not offered. The row on top reports 0 instead of a stat.
    TestRows stats(StatInfoLowData::CharacterStatInfoInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 11, "CollectionStatOrder_ui": 5}, {"TID_ui": 2, "StatType_ui": 12},
        {"TID_ui": 3, "StatType_ui": 13, "CollectionStatOrder_ui": 2}])");
    Action<uint32_t> choose = [this](uint32_t stat) { called += std::to_string(stat) + " "; };
    // A tap chooses and closes, so the panel is opened anew for each row. Type 11 was passed as
    // the current choice and is marked in the last row.
    for (size_t i : {0, 1, 2}) {
        auto panel = open<UICommonStatSelectPanel>({11u, choose});
        auto rows = panel->SimpleList->GetItemList<UICommonStatSelectItem>();
        EXPECT_EQ(rows.size(), 3u);
        EXPECT_EQ(rows[i]->SelectObject->activeSelf(), i == 2);
        tap(rows[i]->ClickObject);
        EXPECT_FALSE(panel);
    }
    EXPECT_EQ(called, "0 13 11 ");
}

TEST_F(ItemPopups, ListOfStatsIsDraggedByItsButtons) {
    std::string rows = R"({"TID_ui": 99})";
    for (int i = 1; i <= 60; ++i)
        rows += formatText(",{{\"TID_ui\": {0}, \"CollectionStatOrder_ui\": {0}}}", i);
    TestRows stats(StatInfoLowData::CharacterStatInfoInfoList, "[" + rows + "]");
    auto panel = open<UICommonStatSelectPanel>({0u});
    auto items = panel->SimpleList->GetItemList<UICommonStatSelectItem>();
    // The drag begins on a button, yet must scroll and not choose. If it chose, the panel would be
    // gone before the last row is tapped.
    drag(items.front()->ClickObject, {0, 2000});
    tap(items.back()->ClickObject);
    EXPECT_FALSE(panel);

    panel = open<UICommonStatSelectPanel>({0u});
    tap(panel->object()->child("CloseButton"));
    EXPECT_FALSE(panel);
}

TEST_F(ItemPopups, GoldIsSplitAndEndsAtTheRight) {
    auto popup = UIMgr::Open<UICommonGoldSellPanel>();
    auto money = popup->GoldItem;
    // Taken before the first amount is set, while the copper part is still where the layout put
    // it.
    const Vec3 right = money->CopperObject->localPosition();
    // A hundred copper make one silver and a hundred silver one gold. Zeros at the end are
    // dropped, so 10000 reads 1, but a zero between two parts stays, as in 100 0 5 for 1000005.
    // Nothing and less than nothing both read 0.
    const struct {
        int64_t amount;
        std::string texts;
    } cases[] = {{1000005, "100 0 5 "}, {10000, "1 "}, {10100, "1 1 "}, {105, "1 5 "},
                 {200, "2 "},           {0, "0 "},     {-5, "0 "}};
    for (const auto& test : cases) {
        popup->OnGoldBuyShowPopup(uint64_t(test.amount), "Pay?", "Yes", "No", says("paid"), says("kept"));
        std::string texts;
        Vec3 last(0);
        for (const auto& label : {money->GoldLabel, money->SilverLabel, money->CopperLabel}) {
            // The part that holds label and icon is what gets hidden, so the parent is asked.
            // Going from gold to copper leaves the rightmost visible part in the variable, which
            // must stand where copper stood.
            if (!label->object()->parent()->activeSelf()) continue;
            texts += label->text() + " ";
            last = label->object()->parent()->localPosition();
        }
        EXPECT_EQ(texts, test.texts);
        EXPECT_TRUE(last == right);
    }
    frames(1);
    tap(popup->ConfirmButton);
    EXPECT_EQ(called, "paid ");
}

TEST_F(ItemPopups, GoodsShowGoldAndWhatIsOwned) {
    const std::string gold = std::to_string(GlobalValue::G_GOLDITEM_TID);
    TestRows items(ItemLowData::ItemInfoInfoList,
                   R"([{"TID_ui": 5}, {"TID_ui": 6}, {"TID_ui": )" + gold + "}]");
    TestRows config(ConfigLowData::ConfigInfoList,
                    R"([{"TID_ui": 21000006, "ConfigArrangementValue_j": [5, 6]}])");
    // The record is shared with the inventory, so changing the count through this reference later
    // changes what the store holds.
    auto owned = makeRec<ItemInfo>();
    owned->Tid = 6;
    owned->Cnt = 1500;
    InventoryStore::instance()->ItemInfos = {owned};
    auto goods = open<GoodsPage>()->Goods;
    auto counts = [&] {
        std::string texts;
        for (const auto& row : goods->GoodsGrid->GetItemList<UICommonAllGoodsItem>())
            texts += row->ItemCountLabel->text() + " ";
        return texts;
    };
    goods->OnInit();
    // Three items are known, but two rows appear, one with nothing and one with the 1,500 of item
    // 6.
    EXPECT_EQ(counts(), "0 1,500 ");
    owned->Cnt = 20;
    // The event makes the rows read the inventory again.
    fire(MoneyUpdate);
    EXPECT_EQ(counts(), "0 20 ");
    tap(goods->CloseButton);
    // Closing hides the part and keeps it on the page.
    EXPECT_FALSE(goods->object()->activeSelf());
}

}  // namespace
}  // namespace halvard
