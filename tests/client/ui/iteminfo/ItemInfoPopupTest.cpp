/*
 * Tests the item details popup and the panels around it: comparing, deleting, locking, sockets,
 * drop links, rewards, buying slots and number keypads. The fixture keeps the character's things
 * in owned and the open details in popup; a test adds a record, shows it, pushes a button and
 * looks at the last request sent. Tests play the server themselves by handing replies to receive,
 * so they can look at the client both before and after an answer. Toasts are read through refusal,
 * events and callbacks through heard or called.
 */
#include "client/services/Waiting.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"

#include "client/data/FieldStages.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/stats.h"
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"
#include "client/ui/iteminfo/ItemInfoBody.h"
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"
#include "client/ui/iteminfo/ItemInfoPopupItem.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/CountPanels.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/world/skills/BuffController.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {

struct ItemInfoTest : OwnerTest {
    enum : uint32_t { gold = 101010001, potion = 901000001, claymore = 902100003, emberfang = 902100004 };
    enum : uint32_t { jerkin = 902100011, emberRing = 902100021, ruby = 902100031, rune = 902100041 };

    ItemInfoTest() {
        me->LastStageId = baltStage;
        // Sets the class on the unit and on the character alike, so that the two agree from the
        // start.
        player->MyUnitInfo->Cid = me->CharacterTid = eCharacterClassType::WARRIOR;
        // Sets all the flag bits, so that no content counts as closed.
        UIContentsDefineSetting::AddServerContentsOpenFlag(~0u);
    }

    // Numbers run 1, 2, 3 as the list grows and stay unique as long as nothing is removed. The
    // result is the stored record itself, so a test can lock or change it later.
    Rec<EquipmentInfo> own(uint32_t tid) {
        return owned->EquipmentInfos.emplace_back(piece(owned->EquipmentInfos.size() + 1, tid));
    }
    // The item table decides where the tid is worn, so it needs a row there. The position only
    // tells places of one kind apart, such as rings at 0, 1 and 2.
    Rec<EquipmentInfo> worn(uint32_t tid, uint32_t position = 0) {
        auto made = own(tid);
        made->Slot = position;
        wear(place(made->Gsn, LowDataMgr::GetEquipInfo(tid)->EquipSlotType, position));
        return made;
    }
    // Leaves popup empty if the item is refused. It also turns empty once the popup closes, which
    // tests use to check the closing.
    void show(const ItemObject& item, bool isOwnSlot = true) {
        popup = open<ItemInfoPopup>({item, isOwnSlot});
    }
    void push(ItemButton button) { tap(popup->MainInfo->button(button)); }

    // The numbers of the buttons that can be pressed, and the caption of the fourth.
    std::string offered(const ItemObject& item, bool isOwnSlot = true) {
        show(item, isOwnSlot);
        std::string numbers;
        // Positions count from 0, so Use is number 3. Its caption is read even when it can't be
        // pressed, as in "012 Swap".
        for (size_t i = 0; i < itemButtonCount; ++i)
            if (takesClicks(*popup->MainInfo->ButtonList[i])) numbers += std::to_string(i);
        return numbers + " " + popup->MainInfo->button(ItemButton::Use)->inChildren<Label>()->text();
    }

    Ref<ItemInfoPopup> popup;
};

TEST_F(ItemInfoTest, OffersWhatCanBeDoneWithTheItem) {
    const auto sword = own(emberfang);
    // The steps build on one another. Nothing is worn yet, so button 2 is missing.
    EXPECT_EQ(offered(sword), "0134567 Equip");
    // Puts the claymore on for the rest of the test. Button 2 is missing for the worn piece
    // itself, but the other sword now gets it, along with the caption Swap.
    EXPECT_EQ(offered(worn(claymore)), "0134567 Unequip");
    EXPECT_EQ(offered(sword), "01234567 Swap");
    EXPECT_EQ(offered(sword, false), "012 Swap");
    EXPECT_EQ(offered(LowDataMgr::GetEquipInfo(emberfang)), "012 Equip");
    EXPECT_EQ(offered(owned->ItemInfos.emplace_back(stack(potion, 1))), "0137 Use");
    EXPECT_EQ(offered(owned->RuneInfos.emplace_back(piece<RuneInfo>(1, rune))), "0137 Appraise");
    StageStore::instance()->isInfinityTowerPlaying = true;
    // In the tower only 3 and 7 remain, even for an item in its own slot.
    EXPECT_EQ(offered(sword), "37 Swap");
    StageStore::instance()->isInfinityTowerPlaying = false;
    // The lock and the wrong class together take away 3, 4, 5 and 7.
    sword->LockType = 1, player->MyUnitInfo->Cid = eCharacterClassType::ARCHER;
    EXPECT_EQ(offered(sword), "0126 Swap");
    // This tid is none of the fixture's items, and no popup opens for it.
    show(own(404));
    EXPECT_FALSE(popup);
}

TEST_F(ItemInfoTest, LiesInFrontOfTheResultOfWhichItTells) {
    open<EquipmentEnchantResult_Item>();
    show(LowDataMgr::GetEquipInfo(claymore), false);
    // The last widget drawn lies in front, and it has to belong to the popup.
    EXPECT_TRUE(shown(*UIMgr::Root()).back().widget->object()->inParents<ItemInfoPopup>());
}

TEST_F(ItemInfoTest, ComparisonEndsWithAnotherItem) {
    worn(claymore);
    show(own(emberfang));
    push(ItemButton::Compare);
    EXPECT_TRUE(shows(popup, "Knight's claymore") && shows(popup, "Weapon equipped"));
    expectNoFaults();
    // The comparison belonged to the emberfang and must not stay beside the jerkin.
    show(own(jerkin));
    EXPECT_FALSE(shows(popup, "Knight's claymore"));
}

TEST_F(ItemInfoTest, RingTakesThePlaceOfTheComparedOne) {
    worn(emberRing);
    worn(emberRing, 1);
    const auto third = worn(emberRing, 2), spare = own(emberRing);
    show(spare);
    push(ItemButton::Compare);
    // The comparison starts with position 0, so two steps lead to position 2, where the third ring
    // is.
    for (int i = 0; i < 2; ++i) tap(popup->SubPopupInfo->NextSlot);
    // A swap takes two requests. The old ring has to come off first, and the new one isn't asked
    // for until the reply is there.
    push(ItemButton::Use);
    EXPECT_EQ(lastSent<ReqUnEquipment>()->EquipGsn, third->Gsn);
    EXPECT_FALSE(lastSent<ReqEquipment>());
    // The reply reports position 2 as empty. This closes the comparison and sends the second
    // request, for that same position.
    receive(record<ResUnEquipment>(
        [&](auto& reply) { reply.RemovePresetinfo = place(0, ringSlot, 2), reply.RemoveGsn = third->Gsn; }));
    EXPECT_FALSE(popup->isComparePanelOpen());
    EXPECT_EQ(lastSent<ReqEquipment>()->EquipGsn, spare->Gsn);
    receive(record<ResEquipment>([&](auto& reply) { reply.AddPresetinfo = place(spare->Gsn, ringSlot, 2); }));
    EXPECT_FALSE(popup);
}

TEST_F(ItemInfoTest, DeletesFiveOfTwentyPotions) {
    show(owned->ItemInfos.emplace_back(stack(potion, 20)));
    push(ItemButton::Delete);
    // The keypad starts at 20. Two deletions make it 2 and then 0, and the key 5 makes it 5.
    const auto count = findOne<SelectCntPanel>();
    for (const auto& key :
         {count->DeleteButton, count->DeleteButton, count->AddButtonLists[5], count->ConfirmButton})
        tap(key);
    confirm();
    EXPECT_EQ(lastSent<ReqDeleteItem>()->ullItemCnt, 5u);
    EXPECT_TRUE(UIMgr::IsShowIndicator());  // a second confirmation would delete again
    // The popup closes although only five of the twenty are gone.
    receive(record<ResDeleteItem>([](auto& reply) { reply.ItemId = potion, reply.ullItemCnt = 5; }));
    EXPECT_EQ(refusal(), "Deleted.");
    EXPECT_FALSE(popup);
}

TEST_F(ItemInfoTest, DeletesWhatWasAskedAboutIfItStillMayGo) {
    const auto asked = own(jerkin), other = own(claymore);
    // Lets something happen between the question and its confirmation, since the item has to be
    // judged again at the moment of the answer. The result is empty if no request was sent.
    const auto deletedAfter = [&](auto meanwhile) {
        show(asked);
        push(ItemButton::Delete);
        const auto question = findOne<UIPopupQuestion>();
        meanwhile();
        raiseClick(question->ConfirmButton);
        return lastSent<ReqDeleteEquipment>();
    };
    EXPECT_FALSE(deletedAfter([&] { asked->LockType = 1; }));
    asked->LockType = 0;
    // Being worn stops the deletion just as the lock does. The piece is then taken off again, so
    // neither reason is left for the last case.
    EXPECT_FALSE(deletedAfter([&] { wear(place(asked->Gsn, 4, 0, 2)); }));
    wear(place(0, 4, 0, 2));
    // The popup has moved on to the other item, but the number sent is still that of the one asked
    // about.
    EXPECT_EQ(deletedAfter([&] { popup->OnAddInfo(other); })->Gsn, asked->Gsn);
}

TEST_F(ItemInfoTest, LockWaitsTwoSeconds) {
    const auto sword = own(claymore);
    show(sword);
    const auto picture = popup->MainInfo->MainItemGroup->object();
    tap(picture);
    receive(record<ResItemLock>([&](auto& reply) {
        reply._eItemType = eItemType::eItemType_Equipment, reply.ullItemGsn = sword->Gsn,
        reply.uiItemTableTID = claymore;
    }));
    EXPECT_EQ(refusal(), "Item locked.");
    EXPECT_EQ(popup->MainInfo->LockSprite->spriteName, "icon_lock");
    // Comes right after the lock, so no request goes out.
    tap(picture);
    EXPECT_FALSE(lastSent<ReqItemUnlock>());
    // Moves the time offset on by 3 seconds, past the wait of two, without the test having to
    // sleep.
    NetData::instance()->DiffTimeSpan = NetData::instance()->DiffTimeSpan + TimeSpan::fromSeconds(3);
    tap(picture);
    EXPECT_TRUE(lastSent<ReqItemUnlock>());
}

TEST_F(ItemInfoTest, JewelShowsInItsOwnSocket) {
    const auto sword = own(emberfang);
    const auto jewel = owned->JewelInfos.emplace_back(piece<JewelInfo>(9, ruby));
    // Sockets count from 0 here and from 1 in the titles. Jewel 9 sits in socket 1, so the first
    // group is empty and the ruby belongs in the second, not in the first one free.
    sword->listEquipmentJewelInfo = {
        record<EquipmentJewelInfo>([](auto& socket) { socket.EquipSlot = 1, socket.EquipJewelGsn = 9; })};
    show(sword);
    // Looks for the line that shows its sockets, so the test doesn't depend on where it stands.
    for (const auto& line : popup->MainInfo->ItemInfoPopupItemList)
        if (line->SoketInfo->activeInHierarchy()) tap(line->SoketDetailButton);
    const auto& sockets = popup->MainInfo->JewelGroup->JewelGroups;
    EXPECT_EQ(sockets[0].TitleLabel->text(), "Socket 1 is empty");
    EXPECT_EQ(sockets[1].TitleLabel->text(), "[F7C056]Ruby of wrath");
}

TEST_F(ItemInfoTest, LinkListsTheMonstersThatDropIt) {
    show(LowDataMgr::GetEquipInfo(emberfang), false);
    // Only labels that take clicks lead on to the list of drops.
    for (const auto& line : popup->MainInfo->ItemInfoPopupItemList)
        if (takesClicks(*line->SubLabel->object())) tap(line->SubLabel->object());
    const auto drops = findOne<ItemInfoLinkPanel>();
    EXPECT_TRUE(shows(drops, "Old troll") && shows(drops, "[b4b4b4]Depth of Bones[-]"));
}

TEST_F(ItemInfoTest, BuffBansOnlyTheItemTypesThatItNames) {
    const auto stackOfPotions = owned->ItemInfos.emplace_back(stack(potion, 1));
    player->buffController = std::make_shared<BuffController>(*player);
    // The buff names one type per round: 30101 stops the potion, and 30102 lets it through. The
    // buff alone therefore forbids nothing.
    for (const auto& [bannedType, isUsed] : {std::pair("30101", false), {"30102", true}}) {
        TestRows bans(SkillLowData::BuffInfoList,
                      std::string(R"([{"TID_ui": 1, "BuffFunction_ui": 40502, "BuffFunctionValue_j": [)") +
                          bannedType + "]}]");
        player->buffController->Buffs = {
            {.m_BuffInfo = record<BuffInfo>([](auto& buff) { buff.BuffTid = 1; }),
             .m_BuffTableInfo = SkillLowData::BuffInfoList.find(1)}};
        show(stackOfPotions);
        push(ItemButton::Use);
        EXPECT_EQ(bool(lastSent<ReqUseItem>()), isUsed) << refusal();
        // The buff refers to a row of bans, which ends with this round, so it is dropped while the
        // row still exists.
        player->buffController->Buffs.clear();
    }
}

TEST_F(ItemInfoTest, RewardsComeInTheirOrderAndOnlyIfThereAreAny) {
    hear(UIItemPopupPanelClose);
    const auto reply = makeRec<ResQuestComplete>();
    reply->AddRuneInfo = {piece<RuneInfo>(1, rune)};
    // State 1 marks the rune as gone. That leaves nothing to show, and the panel doesn't open.
    reply->AddRuneInfo[0]->StateType = 1;
    EXPECT_FALSE(open<UIItemPopupPanel>({reply, 0, 0, 1}));
    // Clears what has been noted so far, so the last check sees only the closing at the end.
    heard();

    show(own(claymore));
    reply->AddEquipmentInfo = {piece(1, claymore)}, reply->AddItemInfo = {stack(gold, 5'000'000'000)};
    const auto rewards = open<UIItemPopupPanel>({reply, 0, 50, 1});
    // Opening the rewards closes the item details.
    EXPECT_FALSE(popup);
    const auto rows = rewards->Items->GetItemList<UIItemPopupItem>();
    // The rune is still left out. The 50 passed in comes first, then the stack, then the
    // equipment, although the equipment was filled in before the stack. The stack's count would
    // not fit into 32 bits.
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0]->ItemIcon->ItemCnt, 50u);
    EXPECT_EQ(rows[1]->ItemIcon->ItemCnt, 5'000'000'000u);
    EXPECT_EQ(rows[2]->ItemIcon->ItemTid, claymore);
    tap(rewards->CloseButton);
    EXPECT_EQ(heard(), "UIItemPopupPanelClose ");
}

TEST_F(ItemInfoTest, SlotsStayWithinTheirLimitsAndWhatCanBePaid) {
    const Action<uint32_t> buy = [&](uint32_t slots) { called += std::to_string(slots); };
    // With 0 slots left to buy the panel doesn't open. This also leaves the toast that the first
    // check below reads.
    EXPECT_FALSE(open<AddSlotPanel>({"", gold, 200, 0, buy}));
    const auto purse = owned->ItemInfos.emplace_back(stack(gold, 5'000'000'000));
    const auto panel = open<AddSlotPanel>({"", gold, 3'000'000'000u, 11, buy});
    // From 1 this reaches 11, exactly the limit, so the last toast is still the one from the panel
    // that didn't open.
    tap(panel->Add10Button);
    EXPECT_EQ(refusal(), "There are no more slots to buy.") << "reaching the limit exactly adds no toast";
    // Wanting more while at the limit does bring a toast.
    tap(panel->MaxButton);
    EXPECT_EQ(refusal(), "That's the maximum.");
    // Held down long enough to run from 11 to 1, where it stops.
    press(panel->MinusButton, 200);
    EXPECT_EQ(panel->CurrentValueLabel->text(), "1");
    frames(6);
    tap(panel->AddButton);
    // Two slots cost 6'000'000'000, and the purse holds 5'000'000'000. Cut to 32 bits the price
    // would be 1'705'032'704 and seem affordable, so the product needs 64 bits.
    tap(panel->BuyButton);
    EXPECT_EQ(refusal(), "You can't afford that.");
    // Exactly the price is enough, and the purchase closes the panel.
    purse->Cnt = 6'000'000'000;
    tap(panel->BuyButton);
    EXPECT_EQ(called, "2");
    EXPECT_FALSE(panel);
}

TEST_F(ItemInfoTest, KeypadsKeepTheirLimits) {
    // Returns the value shown after each key, followed by what the callback was told. The cast is
    // reached only for '<', so a keypad of another type works as long as its keys contain none.
    const auto shownAfter = [&](const Ref<CountPanel>& panel, std::string_view keys) {
        std::string shown;
        for (char key : keys) {
            tap(key == '<' ? cast<SelectCntPanel>(panel)->DeleteButton
                           : panel->AddButtonLists[size_t(key - '0')]);
            shown += panel->CurrentValueLabel->text() + " ";
        }
        tap(panel->ConfirmButton);
        return shown + heard();
    };
    const Action<uint64_t> answer = [&](uint64_t count) { called += "=" + std::to_string(count); };
    // A 5 after 20 would make 205, above the limit, so 20 stays. Deleting gives 2 and then 0, and
    // confirming 0 calls nobody.
    EXPECT_EQ(shownAfter(open<SelectCntPanel>({0, 20, answer}), "5<<"), "20 2 0 ");
    // Deleting turns 20 into 2, which is below the minimum and is raised to 5.
    EXPECT_EQ(shownAfter(open<SelectCntPanel>({5, 20, answer}), "<"), "5 =5");
    // Starts above 32 bits and loses one digit.
    EXPECT_EQ(shownAfter(open<SelectCntPanel>({1, 5'000'000'000, answer}), "<"), "500000000 =500000000");
    // Here 0 is raised to 1, and 7 takes its place. The 3 would make 73 and is cut to 50; at that
    // limit the 4 starts a new number.
    EXPECT_EQ(shownAfter(open<ItemDeletePanel>({50, answer}), "0734"), "1 7 50 4 =4");
}

}  // namespace halvard
