/*
 * Follows goods through the guild storage: won as loot, taken in, kept in slots, then offered,
 * deleted or shared out, with the proceeds of sales settled at the end. win() and offer() bring
 * the storage into a state quickly by requests, while openStorage() opens the view under test and
 * remembers the storage group for the tab captions. Gold in the storage belongs to the guild and
 * is apart from what a member carries. Several tests let another member act while the player's
 * screen is out of date, and expect a refusal that also brings the screen up to date. Amounts are
 * checked to the unit, since fees and rounding are part of the rules.
 */
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/guild/GuildStock.h"
#include "client/game/rules/guild/GuildStorage.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/mail.h"
#include "client/services/Waiting.h"
#include "client/ui/guild/storage/UIGuildDivisonPanel.h"
#include "client/ui/guild/storage/UIGuildGroup_Storage.h"
#include "client/ui/guild/storage/UIGuildStorageBuyPanel.h"
#include "client/ui/guild/storage/UIGuildStorageContributionPanel.h"
#include "client/ui/guild/storage/UIGuildStorageDivisonCalculatorPanel.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Calculator.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Inven.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Sell.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_WaitingReceive.h"
#include "client/ui/guild/storage/UIGuildStorageSellCalculatorPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/widgets/popups/UIDeletePanel.h"
#include "engine/ui/Sprite.h"
#include "practice/server/features/GuildStorage.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

constexpr uint32_t kPotion = 901000001, kSword = 902100002;
using StorageTab = UIGuildGroup_Storage::eSubTabs;
using enum eItemType;

struct GuildStorage : GuildPlay {
    static constexpr uint32_t kBoss = 14005;

    // Into the storage, as the player's guild would get it from a monster.
    void win(practice::Guild& guild, const std::vector<practice::GuildGood>& goods) {
        practice::leaveLoot(guild, kBoss, goods, {{&me, 30}});
        // The client must hear of the loot first, because its ids are read from the client's list
        // below.
        pass(0.1f);
        std::vector<uint64_t> all;
        // Takes in everything that is waiting, including loot from earlier calls, with a single
        // request.
        for (const auto& loot : UIGuildHelper::lootToReceive())
            all.push_back(loot->guild_storage_acquire_gsn);
        me.client->receive(ReqGuildStorageAcquireReceive{.Gsn = all});
        pass(0.1f);
    }
    template <class View>
    Ref<View> openStorage(StorageTab tab = StorageTab::Inven) {
        constexpr auto place = size_t(UIGuildPanel::eSubGroup::Storage);
        const auto panel = open<UIGuildPanel>();
        pass(0.1f);
        tap(panel->ToggleTabs->ToggleDatas[place].Button);
        // Kept for captionOf() and for later changes of tab, so openStorage() has to run before
        // either.
        storage = cast<UIGuildGroup_Storage>(panel->SubGroups[place]);
        if (tab != StorageTab::Inven) tap(storage->SubTabs->ToggleDatas[size_t(tab)].Button);
        return cast<View>(storage->SubGroups[size_t(tab)]);
    }
    static Ref<UIGuildStorageGroup_InvenItem> slotOf(const Ref<UIGuildStorageGroup_Inven>& stock,
                                                     uint32_t item) {
        for (const auto& slot : stock->object()->allInChildren<UIGuildStorageGroup_InvenItem>())
            if (slot->ItemIcon->object()->activeSelf() && slot->ItemIcon->ItemTid == item) return slot;
        // Null means that the good is not on show, which tests use to see that it has gone. A
        // hidden icon doesn't count, whatever ItemTid it holds. choose() and the other callers
        // that go on to use the slot need it to be there.
        return nullptr;
    }
    void choose(const Ref<UIGuildStorageGroup_Inven>& stock, uint32_t item) {
        tap(slotOf(stock, item)->ItemIcon->object());
    }
    void offer(uint32_t item, uint64_t count, uint64_t price) {
        // The price is for the whole lot and not for each piece: three potions at 1000 cost the
        // buyer 1000.
        me.client->receive(ReqGuildStorageItemSell{
            .ItemType = 2, .ItemTid = item, .ullItemCount = count, .ullCostItemCnt = price});
        pass(0.1f);
    }
    static uint64_t lastOffer() {
        // New offers are at the back of the client's list, so this holds right after offer(),
        // which waits for the answer. The list must not be empty.
        return GuildStorageStore::instance()->listGuildStorageSellInfo.back()->guild_storage_sell_gsn;
    }
    std::string captionOf(StorageTab tab) const {
        return storage->SubTabs->ToggleDatas[size_t(tab)].Button->inChildren<Label>(true)->text();
    }

    // Empty until openStorage() has run.
    Ref<UIGuildGroup_Storage> storage;
};

TEST_F(GuildStorage, SlotsAreFilteredSortedAndAsManyAsThereCanBe) {
    practice::Guild& oak = lead();
    win(oak, {{eItemType_Item, kPotion, 5},
              {eItemType_Rune, 902100041},
              {eItemType_Equipment, kSword},
              {eItemType_Item, kGold, 100}});
    // Set on the server, so the client learns of it at the login that follows.
    oak.info().guild_storage_slot_cnt = 5;
    logIn();
    openStorage<UIGuildStorageGroup_Inven>();
    using State = StockSlot::State;
    const auto slots = UIGuildHelper::stockSlots(StockFilter::Equip);
    // Counts by the state member of each slot. With the sword as the one match, the 300 slots add
    // up as 1 + 3 that the filter leaves out + 41 empty + 255 locked. The first three kinds make
    // 45 usable slots: the 5 set above and 40 that every count starts from.
    const auto count = [&](State state) { return std::ranges::count(slots, state, &StockSlot::state); };
    EXPECT_EQ(slots.size(), 300u);
    EXPECT_EQ(slots[0].ItemTid, kSword);
    EXPECT_EQ(count(State::NoTarget), 3);
    EXPECT_EQ(count(State::Empty), 41);
    EXPECT_EQ(count(State::Lock), 255);
    // Gold was won last and still leads the list, so the order comes from sorting and not from
    // arrival.
    EXPECT_EQ(UIGuildHelper::stockSlots(StockFilter::All)[0].ItemTid, kGold) << "money comes first";
}

TEST_F(GuildStorage, TheMasterOffersSomeOfAGoodAndAMemberBuysThem) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    win(oak, {{eItemType_Item, kPotion, 5}, {eItemType_Equipment, kSword}});
    const auto stock = openStorage<UIGuildStorageGroup_Inven>();
    choose(stock, kPotion);
    tap(stock->SellButton);
    const auto popup = findOne<UIGuildStorageSellCalculatorPanel>();
    // The calculator is shared by two tabs: the first sets how many, the second sets the price.
    // The count starts at 1, so two taps make 3.
    tap(popup->ToggleTab->ToggleDatas[0].Button);
    tap(popup->Calculator->AddButton);
    tap(popup->Calculator->AddButton);
    tap(popup->ToggleTab->ToggleDatas[1].Button);
    // Three gold for three potions is below what is allowed; the popup stays open so that the
    // price can be changed.
    popup->Calculator->DataUpdate(3);
    tap(popup->Calculator->ConfirmButton);
    EXPECT_EQ(refusal(), "Your price is too low.");
    popup->Calculator->DataUpdate(100);
    // 100 / 3 is shown rounded down, while the buyer still pays the full 100.
    EXPECT_EQ(popup->PerMoneyIcon->ItemCnt, 33u);
    tap(popup->Calculator->ConfirmButton);
    // The reference turns false once the popup is gone.
    EXPECT_FALSE(popup);
    EXPECT_EQ(slotOf(stock, kPotion)->ItemIcon->ItemCnt, 2u);
    EXPECT_EQ(captionOf(StorageTab::Sell), "For sale 1");

    bea.gain(kGold, 100);
    bea.client->receive(ReqGuildStorageItemBuy{.Gsn = lastOffer()});
    // Exactly 100 gold is enough for the lot, and the three potions come to her in one purchase.
    EXPECT_EQ(bea.count(kPotion), 3u);
}

TEST_F(GuildStorage, TheChoiceFollowsTheGood) {
    practice::Guild& oak = lead();
    win(oak, {{eItemType_Equipment, kSword}, {eItemType_Item, kPotion, 5}, {eItemType_Item, kGold, 100}});
    const auto stock = openStorage<UIGuildStorageGroup_Inven>();
    const auto isMarked = [&](uint32_t item) {
        return slotOf(stock, item)->ItemIcon->SelectSprite->object()->activeSelf();
    };
    // Money can be shared out but not sold, so the choice decides which of the two buttons shows.
    choose(stock, kGold);
    EXPECT_TRUE(stock->DivisionButton->activeSelf());
    EXPECT_FALSE(stock->SellButton->activeSelf());
    choose(stock, kPotion);
    // The new equipment pushes the potion one slot further on. A choice kept by position would now
    // mark a different good.
    win(oak, {{eItemType_Equipment, 902100003}});  // comes before it
    EXPECT_TRUE(isMarked(kPotion));

    tap(stock->SelectItemDeleteButton);
    const auto popup = findOne<UIDeletePanel>();
    // Deletes the whole stack of 5, so the slot itself goes and the choice must end with it.
    tap(popup->AllButton);
    tap(popup->DeleteButton);
    EXPECT_FALSE(popup);
    EXPECT_FALSE(slotOf(stock, kPotion));
    EXPECT_FALSE(stock->SellButton->activeSelf()) << "no neighbour is chosen in its place";

    choose(stock, kSword);
    // The sword stays visible under this filter and can still be tapped, but the tap must not
    // choose it.
    tap(stock->InvenTabToggle->ToggleDatas[size_t(StockFilter::Soul)].Button);
    choose(stock, kSword);
    EXPECT_FALSE(isMarked(kSword)) << "the filter leaves it out";
}

TEST_F(GuildStorage, TheStorageItselfPaysForItsSlots) {
    practice::Guild& oak = lead();
    win(oak, {{eItemType_Item, kGold, 1200}});
    const auto stock = openStorage<UIGuildStorageGroup_Inven>();
    const auto lockedSlot = [&] {
        for (const auto& slot : stock->object()->allInChildren<UIGuildStorageGroup_InvenItem>())
            if (slot->LockObject->activeSelf()) return slot->object();
        // Gives a null pointer of the same type as the other return, which a lambda without a
        // stated return type needs.
        return Ref<SceneObject>().operator->();
    };
    tap(lockedSlot());
    const auto popup = findOne<AddSlotPanel>();
    // One more than the single slot the popup starts with. Two slots take the total from 40 to 42
    // and cost 1000 of the guild's 1200 gold, so 500 each.
    tap(popup->AddButton);
    tap(popup->BuyButton);
    EXPECT_EQ(stock->SlotCountLabel->text(), "1/42");
    EXPECT_EQ(UIGuildHelper::balanceOf(kGold), 200u);
    // Looked up again, because the slot found before is unlocked by now. One more costs 500, and
    // 200 are left.
    tap(lockedSlot());
    tap(findOne<AddSlotPanel>()->BuyButton);
    EXPECT_EQ(refusal(), "You can't afford that.");
}

TEST_F(GuildStorage, MembersPayInTheCurrencyOfTheOffer) {
    practice::Guild& elm = found("Elm");
    practice::Character& bea = join(elm, "Bea", Rank::Master);
    practice::admit(elm, me);
    practice::leaveLoot(elm, kBoss, {{eItemType_Item, kPotion, 5}}, {});
    // The player hasn't logged in yet and the client holds no loot, so the id is read from the
    // server's own answer.
    bea.client->receive(ReqGuildStorageAcquireReceive{.Gsn = {*elm.extra<ResGuildStorageGetTotalList>()
                                                                   .listGuildStorageAcquireInfo[0]
                                                                   ->guild_storage_acquire_gsn}});
    bea.client->receive(
        ReqGuildStorageItemSell{.ItemType = 2, .ItemTid = kPotion, .ullItemCount = 2, .ullCostItemCnt = 10});
    constexpr uint32_t ore = 902100061;
    // The currency is changed on the server before the login, so the client receives the offer
    // with the ore as its price.
    elm.extra<ResGuildStorageGetSellList>().listGuildStorageSellInfo[0]->purchase_item_id = ore;
    logIn();
    // Plenty of gold must not help: the first purchase fails although 1000 is far more than the
    // price of 10.
    give(kGold, 1000);
    openStorage<UIGuildStorageGroup_Sell>(StorageTab::Sell);
    tap(findOne<UIGuildStorageGroup_SellItem>()->ItemIcon->object());
    const auto popup = findOne<UIGuildStorageBuyPanel>();
    // A plain member may buy but not withdraw the offer.
    EXPECT_FALSE(popup->CancelSellButton->activeSelf());
    tap(popup->BuyButton);
    EXPECT_EQ(toast(), "You can't afford that.");
    give(ore, 10);
    tap(popup->BuyButton);
    EXPECT_FALSE(popup);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(kPotion), 2u);
    EXPECT_EQ(captionOf(StorageTab::Sell), "For sale 0");
}

TEST_F(GuildStorage, AnOfferThatIsJustBoughtCannotBeWithdrawn) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    win(oak, {{eItemType_Item, kPotion, 2}});
    offer(kPotion, 2, 10);
    openStorage<UIGuildStorageGroup_Sell>(StorageTab::Sell);
    pass(3);
    tap(findOne<UIGuildStorageGroup_SellItem>()->ItemIcon->object());
    const auto popup = findOne<UIGuildStorageBuyPanel>();
    // The popup is already open when Bea buys, and no time passes before the tap, so the player's
    // screen still shows an offer that no longer exists.
    bea.gain(kGold, 10);
    bea.client->receive(ReqGuildStorageItemBuy{.Gsn = lastOffer()});
    tap(popup->CancelSellButton);
    EXPECT_FALSE(refusal().empty());
    EXPECT_FALSE(popup);
    EXPECT_EQ(captionOf(StorageTab::Sell), "For sale 0");
}

TEST_F(GuildStorage, OffersThatDidNotComeAreAskedForAgain) {
    lead();
    // Has to be set before the storage opens, as the list is asked for at that point.
    refuse<ReqGuildStorageGetSellList>();
    openStorage<UIGuildStorageGroup_Inven>();
    // Takes the message away; what matters is that the failed list is not mistaken for an empty
    // one and is requested again on the tab.
    refusal();
    sent.clear();
    tap(storage->SubTabs->ToggleDatas[size_t(StorageTab::Sell)].Button);
    EXPECT_TRUE(lastSent<ReqGuildStorageGetSellList>());
}

TEST_F(GuildStorage, AllSalesAreSettledInOneRun) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    win(oak, {{eItemType_Item, kPotion, 9}});
    bea.gain(kGold, 5000);
    for (const uint64_t price : {1000, 10, 30}) {
        offer(kPotion, 3, price);
        bea.client->receive(ReqGuildStorageItemBuy{.Gsn = lastOffer()});
    }
    const auto sales = openStorage<UIGuildStorageGroup_Calculator>(StorageTab::Calculator);
    // Each sale loses 5%, rounded by itself: 1000 gives 950, 10 gives 9.5 and so 10, 30 gives 28.5
    // and so 28. Halves go to the even number. Taking 5% off the sum of 1040 at once would give
    // the same 988 but hide how the single sales are rounded.
    EXPECT_EQ(sales->CalculatorMoney->ItemCnt, 950u + 10 + 28);
    EXPECT_TRUE(shows(sales, "Bea"));

    // The sale at 1000 is refused. The run must carry on with the other two, which bring 10 + 28 =
    // 38, and leave the refused one as "Sold 1".
    refuse<ReqGuildStorageItemSellAddfare>();  // of the first one
    click(sales->CalculatorButtton);
    pass(0.2f);
    refusal();
    EXPECT_TRUE(UIMgr::IsShowIndicator()) << "it goes on";
    pass(1);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_EQ(UIGuildHelper::balanceOf(kGold), 38u);
    EXPECT_EQ(captionOf(StorageTab::Calculator), "Sold 1");

    // Now no answer comes at all, so the run hangs and the indicator would stay on if closing the
    // window did not end it.
    drop<ReqGuildStorageItemSellAddfare>();
    click(sales->CalculatorButtton);
    pass(0.1f);
    findOne<UIGuildPanel>()->Close();
    pass(0.1f);
    EXPECT_FALSE(UIMgr::IsShowIndicator()) << "it goes with the window";
}

TEST_F(GuildStorage, SharesReachTheMembersByMail) {
    practice::Guild& oak = lead();
    practice::Character &bea = join(oak, "Bea"), &corvin = join(oak, "Corvin");
    win(oak, {{eItemType_Item, kGold, 1000}});
    logIn();
    choose(openStorage<UIGuildStorageGroup_Inven>(), kGold);
    tap(findOne<UIGuildStorageGroup_Inven>()->DivisionButton);
    tap(findOne<UIGuildDivisonPanel>()->AllSelectButton);
    tap(findOne<UIGuildDivisonPanel>()->DivisonButton);
    const auto popup = findOne<UIGuildStorageDivisonCalculatorPanel>();
    tap(popup->Calculator->AllButton);
    // The largest share that the 1000 gold can carry for three members. 3 x 317 = 951, the tax of
    // 5% is 47.55 and counts as 47, together 998. With 318 it would be 954 + 47 = 1001, one too
    // many. The 2 left over stay in the storage.
    EXPECT_EQ(popup->IndividualCost->ItemCnt, 317u);
    EXPECT_EQ(popup->DivideTex->ItemCnt, 47u);
    EXPECT_EQ(popup->TotalCost->ItemCnt, 998u);
    tap(popup->Calculator->ConfirmButton);
    EXPECT_EQ(toast(), "The shares have been sent by mail.");
    EXPECT_EQ(UIGuildHelper::balanceOf(kGold), 2u);
    // The player who shares out gets the part by mail like the others.
    for (const practice::Character* one : {&me, &bea, &corvin})
        EXPECT_EQ(one->saved.listUnitMailInfo.back()->ContentsCnt, 317u);
}

TEST_F(GuildStorage, WhoHasLeftMeanwhileCostsNoShare) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    win(oak, {{eItemType_Item, kGold, 1000}});
    bea.client->receive(ReqGuildWithdraw());
    // Bea's id is still in the request, as if the player had chosen her before she left. The count
    // is meant for each member, so with the player alone it costs 100 + 5 tax and leaves 895.
    me.client->receive(ReqGuildStorageProfitDistribution{
        .ItemTid = kGold, .ullItemCount = 100, .listGsn = {me.cuid(), bea.cuid()}});
    pass(0.1f);
    EXPECT_EQ(UIGuildHelper::balanceOf(kGold), 895u);
}

TEST_F(GuildStorage, LeadersTakeInWhatTheGuildHasWon) {
    practice::Guild& oak = lead();
    // Left waiting on purpose, unlike in win(), since taking it in is what is tested.
    practice::leaveLoot(oak, kBoss, {{eItemType_Item, kPotion, 5}, {eItemType_Equipment, kSword}},
                        {{&me, 30}});
    pass(0.1f);
    const auto loot = openStorage<UIGuildStorageGroup_WaitingReceive>(StorageTab::WaitingReceive);
    EXPECT_EQ(captionOf(StorageTab::WaitingReceive), "Loot 2");
    tap(findOne<UIGuildStorageGroup_WaitingReceiveItem>()->GetButton);
    EXPECT_EQ(captionOf(StorageTab::WaitingReceive), "Loot 1");

    tap(storage->SubTabs->ToggleDatas[size_t(StorageTab::GetRecord)].Button);
    pass(0.1f);
    tap(findOne<UIGuildStorageGroup_GetRecordItem>()->ContributionButton);
    pass(0.1f);
    const auto shares = findOne<UIGuildStorageContributionPanel>();
    // The player is the one contributor on record, so 30 of 30 makes the full share.
    EXPECT_TRUE(shows(shares, "100.00%"));
    tap(shares->CloseButton);

    // Changes the client's own record and not the server's. Going back to the tab draws the items
    // anew, and the button must follow the rank.
    UIGuildHelper::ownMember()->guild_position = uint32_t(Rank::Soldier);
    tap(storage->SubTabs->ToggleDatas[size_t(StorageTab::WaitingReceive)].Button);
    EXPECT_FALSE(findOne<UIGuildStorageGroup_WaitingReceiveItem>()->GetButton->activeSelf());
}

TEST_F(GuildStorage, LootThatAnotherLeaderHasTakenInGoes) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea", Rank::Commander);
    practice::leaveLoot(oak, kBoss, {{eItemType_Item, kPotion, 5}}, {});
    pass(0.1f);
    openStorage<UIGuildStorageGroup_WaitingReceive>(StorageTab::WaitingReceive);
    // Bea takes the loot in while the player's list still shows it. The tap that follows is
    // refused, and the refusal has to clear the stale entry.
    bea.client->receive(ReqGuildStorageAcquireReceive{
        .Gsn = {*UIGuildHelper::lootToReceive()[0]->guild_storage_acquire_gsn}});
    tap(findOne<UIGuildStorageGroup_WaitingReceiveItem>()->GetButton);
    EXPECT_FALSE(refusal().empty());
    EXPECT_EQ(captionOf(StorageTab::WaitingReceive), "Loot 0");
}

}  // namespace
}  // namespace halvard
