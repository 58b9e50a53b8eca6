/*
 * Plays parties and guild raids from both sides: the hero acts through the panels, while the other
 * characters send their requests straight to the practice server. What the server reports then has
 * to show in the party list, the popups and the raid panel. Much depends on timing, so the tests
 * let seconds pass between an invitation, its answer and events that cross it. RaidPanel builds on
 * the party fixture and hands the client a raid reply filled in by hand, without founding a raid
 * on the server.
 */
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/services/Popups.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/ui/hud/frame/HudPartyButtons.h"
#include "client/ui/hud/party/HUDPanel_Party.h"
#include "client/ui/hud/party/UIAttackPartyPanel.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/ui/hud/party/UIPartySettingPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Controls.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct PartyPanels : HudFieldTest {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER, meadow);
    const Ref<HUDPanel_Party> list = part<HUDPanel_Party>();

    // Sends the request as the host's own client would, with no panel involved, so the hero can be
    // either host or guest.
    static void invite(practice::Character& host, const std::string& guest) {
        host.client->receive(ReqInvitationCreateParty{.strTargetNickName = guest});
    }
    // The hero invites and Bea accepts, so he is the one who leads. The second that passes lets
    // the news reach the list.
    void gather() {
        invite(me, "Bea");
        bea.client->receive(ReqInvitationCreatePartyAccept());
        pass(1);
    }
    // Puts the visible rows into one string with a star after the leader, as in "Aldric* Bea ".
    // Order, leadership and membership can thus be checked in one comparison.
    std::string names() const {
        std::string all;
        for (const auto& item : list->PartyItems)
            if (item->object()->activeInHierarchy())
                all += item->NameLabel->text() + (item->LeaderSprite->activeSelf() ? "* " : " ");
        return all;
    }
    void answer(bool yes) {
        // The question opens in answer to a tap, so it gets a frame to appear before it is looked
        // up.
        frames(1);
        const auto question = UIMgr::GetUI<UIPopupQuestion>();
        tap(yes ? question->ConfirmButton : question->CancelButton);
    }
    // The end is counted from the server's present time, so a negative number of seconds makes a
    // buff that is already over.
    static Rec<BuffInfo> buff(uint32_t tid, uint32_t serial, double seconds = 60) {
        const auto info = makeRec<BuffInfo>();
        info->ActiveType = true;
        info->BuffTid = tid, info->BuffBuid = serial;
        info->BuffEndDT = practice::Server::date(seconds);
        return info;
    }
};

TEST_F(PartyPanels, TheLastInvitationCountsAndHasItsWholeTime) {
    practice::Character& cid = server.bringIn("Cid", eCharacterClassType::PALADIN, meadow);
    invite(bea, me.name);
    pass(20);
    invite(cid, me.name);
    pass(20);
    // This is 40 seconds after Bea's invitation but only 20 after Cid's. Counted from the first,
    // the popup would be gone, as the 31 seconds further down show.
    const auto popup = findOne<UIPartyNoticePopup>();
    EXPECT_TRUE(shows(popup, "Cid invites you to a party."));
    tap(popup->ConfirmButton);
    pass(0.5f);
    EXPECT_EQ(names(), "Cid* Aldric ");
    // A mere member cannot invite, so the button is for the leader alone.
    EXPECT_FALSE(list->PartyAddButton->activeSelf());

    tap(list->PartyExitButton);
    answer(true);
    EXPECT_EQ(names(), "");
    invite(bea, me.name);
    pass(31);
    EXPECT_FALSE(findOne<UIPartyNoticePopup>());
    // An invitation that runs out closes quietly, without a refusal being sent in the guest's
    // name.
    EXPECT_FALSE(lastSent<ReqInvitationCreatePartyRefusal>());
}

TEST_F(PartyPanels, AnInvitationCanBeAnsweredBeforeAnOlderQuestion) {
    askPlayer("Sell it?", {});
    invite(bea, me.name);
    pass(0.2f);
    const auto popup = findOne<UIPartyNoticePopup>();
    // Only 0.2 seconds after the popup came up the tap is ignored. Half a second later the same
    // popup takes one.
    tap(popup->CancelButton);  // which hits what has just come over something else
    pass(0.5f);
    ASSERT_TRUE(popup);
    tap(popup->ConfirmButton);
    pass(0.5f);
    EXPECT_EQ(names(), "Bea* Aldric ");
}

TEST_F(PartyPanels, WhoFoundsAPartyIsAskedIntoNoOther) {
    invite(bea, me.name);
    pass(0.5f);
    ASSERT_TRUE(findOne<UIPartyNoticePopup>());
    // Bea's invitation is still open when she accepts the hero's, and being in a party of his own
    // must close it.
    gather();
    EXPECT_EQ(names(), "Aldric* Bea ");
    EXPECT_FALSE(findOne<UIPartyNoticePopup>());
}

TEST_F(PartyPanels, AnInvitationLeadsToWhoeverHasSentIt) {
    practice::Character &cid = server.bringIn("Cid", eCharacterClassType::PALADIN, meadow),
                        &dora = server.bringIn("Dora", eCharacterClassType::PALADIN, meadow);
    invite(bea, "Cid");
    cid.client->receive(ReqInvitationCreatePartyAccept());
    bea.client->receive(ReqInvitationParty{.strTargetNickName = me.name});
    pass(1);
    // The acceptance takes a second. In the meantime Dora invites as well and Cid leaves Bea's
    // party.
    delay<ReqInvitationPartyAccpet>(1);
    tap(findOne<UIPartyNoticePopup>()->ConfirmButton);
    invite(dora, me.name);
    cid.client->receive(ReqLeaveParty());
    pass(0.5f);
    // Half a second in, the hero still belongs to no party, so Dora's popup may stand. A second
    // later he has joined Bea and it must be gone.
    EXPECT_TRUE(findOne<UIPartyNoticePopup>());
    pass(1);
    EXPECT_EQ(names(), "Bea* Aldric ");
    EXPECT_FALSE(findOne<UIPartyNoticePopup>());
}

TEST_F(PartyPanels, NobodyIsLedToWhoeverHasLeftTheParty) {
    practice::Character& cid = server.bringIn("Cid", eCharacterClassType::PALADIN, meadow);
    invite(bea, "Cid");
    cid.client->receive(ReqInvitationCreatePartyAccept());
    bea.client->receive(ReqInvitationParty{.strTargetNickName = me.name});
    // Bea leaves after inviting, so the invitation now points to someone who is no longer in the
    // party.
    bea.client->receive(ReqLeaveParty());
    pass(1);
    tap(findOne<UIPartyNoticePopup>()->ConfirmButton);
    EXPECT_FALSE(refusal().empty());
    EXPECT_EQ(names(), "");
}

TEST_F(PartyPanels, OnlyThePartyThatWasAskedAboutIsLeft) {
    practice::Character& cid = server.bringIn("Cid", eCharacterClassType::PALADIN, meadow);
    gather();
    // The question whether to leave is opened here but answered only at the end, when the hero is
    // in Cid's party. The late yes must not take him out of that one.
    tap(list->PartyExitButton);
    bea.client->receive(ReqLeaveParty());
    pass(0.5f);
    invite(cid, me.name);
    pass(1);
    tap(findOne<UIPartyNoticePopup>()->ConfirmButton);
    answer(true);
    pass(0.5f);
    EXPECT_EQ(names(), "Cid* Aldric ");
}

TEST_F(PartyPanels, AFightEndsWhenTheFoeJoins) {
    // Health enough for both to outlast the fight, since a death would end it for the wrong
    // reason.
    me.hp = me.maxHp = bea.hp = bea.maxHp = 50000;
    bea.position = me.position + Vec3(0, 0, -3);
    const auto foe = appeared(bea);
    for (int tap = 0; tap < 2; ++tap) controller->SetTarget(foe, false, false);
    untilState(UnitState::Attack);
    gather();
    until([] { return hero()->CurrentState() == UnitState::Idle && !hero()->targets.AttackTargetUnit(); });
    // The hero must not take the fight up again by himself after it has stopped.
    pass(4);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
}

TEST_F(PartyPanels, RowsFollowTheMembers) {
    gather();
    EXPECT_EQ(names(), "Aldric* Bea ");
    EXPECT_TRUE(list->PartyAddButton->activeSelf());
    // Nobody needs to teleport to himself, so the hero's own row lacks the button.
    EXPECT_FALSE(list->PartyItems[0]->TeleportButton->activeSelf());
    me.hp = me.maxHp / 2, bea.hp = bea.maxHp / 4;
    pass(2);
    // The bars may be off by 0.06, as health can change during the two seconds.
    EXPECT_NEAR(list->PartyItems[0]->HpSlider->value(), 0.5f, 0.06f);
    EXPECT_NEAR(list->PartyItems[1]->HpSlider->value(), 0.25f, 0.06f);

    // The party breaks up while the HUD is hidden, so the list has to catch up when it is shown
    // again.
    UIMgr::ShowHUDPanel(false);
    bea.client->receive(ReqLeaveParty());
    pass(1);
    UIMgr::ShowHUDPanel(true);
    EXPECT_FALSE(list->GroupObject->activeSelf());
}

TEST_F(PartyPanels, BuffsOfOthersShowInAPartyAndInARaid) {
    const auto icons = [&](size_t row) {
        return list->PartyItems[row]->BuffSimpleList->GetItemList<HudBuffIcon>().size();
    };
    constexpr uint32_t ward = 19102, cry = 19202, passive = 19103;
    // Four buffs leave one icon, that of the cry. The passive one is not shown, and the second
    // ward, which ended a second ago, takes the place of the first, although that had a minute
    // left.
    bea.buffs = {buff(ward, 1), buff(cry, 2), buff(passive, 3), buff(ward, 4, -1)};
    gather();
    list->HpBuffToggle->OnEventClickToggle(int32_t(ePartyStatus::Buff));
    EXPECT_EQ(icons(1), 1u) << "the ward was given again, and that one is over";
    EXPECT_TRUE(list->PartyItems[0]->BuffNoneObject->activeSelf());
    bea.buffs = {};
    pass(1);
    EXPECT_EQ(icons(1), 0u);

    ResGuildRaiderEnter reply;
    const auto raid = reply.sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    const auto party = raid->sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
    for (const practice::Character* member : {&me, &bea}) {
        party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = member->cuid();
        // In a raid the buffs come in a list of their own beside the players, so both are filled
        // in the same order.
        party->PartyPlayerBuffInfoList.emplace_back(makeRec<PartyPlayerBuffInfo>())->BuffInfoList = {
            buff(cry, 5)};
    }
    receive(reply);
    EXPECT_EQ(icons(1), 1u);
}

TEST_F(PartyPanels, ATeleportCostsMoneyAndTime) {
    gather();
    give(practice::kMoney, 150);
    bea.position = me.position + Vec3(0, 0, -9);
    const auto teleport = list->PartyItems[1]->TeleportButton;
    // Only the first request is refused, so the second round of the loop goes through.
    refuse<ReqPartyMemberTeleport>();
    for (int attempt : {1, 2}) {
        tap(teleport);
        const auto popup = findOne<UITeleportCostPopup>();
        ASSERT_TRUE(popup) << attempt << ": a refused one costs neither";
        tap(popup->ConfirmButton);
        pass(0.5f);
    }
    // Out of 150 a single teleport has been paid, at 100. Had the refused one cost as much, there
    // would not have been enough for the second.
    EXPECT_EQ(me.count(practice::kMoney), 50u);
    until([&] { return away(hero(), bea.position) < 3; });
    tap(teleport);
    // The waiting time is checked before the popup opens, so the hero is told at once.
    EXPECT_FALSE(findOne<UITeleportCostPopup>());
    EXPECT_EQ(toast(), "You can teleport to others again in 4 min.");
}

TEST_F(PartyPanels, WalksToAMemberOfTheSameMap) {
    gather();
    bea.position = me.position + Vec3(0, 0, -8);
    pass(1);
    // The hero has to survive the troll, which stands right next to him, until he walks away.
    me.hp = me.maxHp = 5000;
    PlayerController::instance()->SetTarget(bring(troll, {0, 0, 1}), true, false);
    untilState(UnitState::Attack);
    tap(list->PartyItems[1]->MoveButton);
    until([&] { return away(hero(), bea.position) < 1; });
    pass(2);
    EXPECT_LT(away(hero(), bea.position), 1) << "the fight is over for him";
    // Changed only in the client's store, so the refusal is decided from what the client knows of
    // the member.
    PartyStore::instance()->member(bea.cuid())->StageId = village;
    tap(list->PartyItems[1]->MoveButton);
    EXPECT_EQ(refusal(), "That's on another map.");
}

TEST_F(PartyPanels, OnlyTheLeaderSetsRules) {
    gather();
    tap(list->PartySettingButton);
    const auto panel = findOne<UIPartySettingPanel>();
    // Reads the party from the store at each call, so it tells what has really been set and not
    // what the panel shows.
    const auto rule = [] { return PartyStore::instance()->m_PartyInfo->ePartyItemDistributionType; };
    using enum EPartyItemDistributionType;
    tap(panel->FreeDivision);
    pass(3);
    EXPECT_TRUE(panel->FreeSprite->object()->activeSelf());
    EXPECT_EQ(rule(), ePIDT_Free);
    tap(panel->OrderDivision);
    // Three seconds have passed since the first change and seven are left, so a rule stands for
    // ten.
    EXPECT_EQ(toast(), "You can change this again in 7s.");

    const auto rows = panel->SimpleList->GetItemList<UIPartySettingItem>();
    EXPECT_FALSE(rows[0]->KickButton->activeSelf());
    tap(rows[1]->DelegateButton);
    answer(true);
    // The waiting time is over after this, so if the next tap changes nothing, it is because the
    // hero no longer leads.
    pass(10);
    EXPECT_FALSE(rows[0]->KickButton->activeSelf() || rows[1]->KickButton->activeSelf());
    tap(panel->OrderDivision);
    EXPECT_EQ(rule(), ePIDT_Free);
    bea.client->receive(ReqSetPartyItemDistributionType{.ePartyItemDistributionType = ePIDT_Sequential});
    pass(0.5f);
    EXPECT_TRUE(panel->OrderSprite->object()->activeSelf());

    bea.client->receive(ReqPartyMemberKick{.ullCuid = me.cuid()});
    pass(0.5f);
    // Whoever is thrown out of the party has no settings left to look at.
    EXPECT_FALSE(panel);
}

// Party 1 of the raid holds the character, who leads it, Ann in the third place and one in no place at all.
struct RaidPanel : PartyPanels {
    static constexpr uint64_t ann = 901, nowhere = 902;
    const Rec<SGuildRaidPartyInfo> party = makeRec<SGuildRaidPartyInfo>();

    // Enters a member twice under the same id: in the guild's store with name, class and rank, and
    // in the party with the slot. The panel needs both to draw a place.
    void add(uint64_t cuid, const std::string& name, uint32_t slot) {
        const auto member = makeRec<GuildMemberInfo>();
        member->unit_gsn = cuid, member->nickname = name;
        member->cid = me.tid, member->guild_position = 3, member->guild_legion = 1;
        GuildStore::instance()->AddGuildMemberInfo(member);
        const auto player = party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>());
        player->Cuid = cuid, player->PartySlot = slot;
    }
    // The raid's leader is given by the caller, while Ann always leads the party. The time from
    // which leadership can be taken over lies 3 seconds ahead.
    Ref<UIAttackPartyPanel> enter(uint64_t leader) {
        GuildStore::instance()->m_GuildInfo = makeRec<GuildInfo>();
        add(me.cuid(), me.name, 0);
        add(ann, "[ff0000]Ann", 2);
        // Slot 7 is a place the party does not have, so this member must not show up in any row.
        add(nowhere, "Odd", 7);
        party->ullPartyMasterCuid = ann;
        ResGuildRaiderEnter reply;
        reply.sGuildRaidInfo = makeRec<SGuildRaidInfo>();
        reply.sGuildRaidInfo->ullGuildRaidMasterCuid = leader;
        reply.sGuildRaidInfo->strGuildRaidMasterUsurpCooltime = practice::Server::date(3);
        reply.sGuildRaidInfo->sGuildRaidPartyInfoList = {party};
        receive(reply);
        return open<UIAttackPartyPanel>();
    }
};

TEST_F(RaidPanel, TheLeaderExchangesPlaces) {
    const auto panel = enter(me.cuid());
    const auto& places = panel->Items[0]->Items;  // Ann, who leads the party, then the character
    // All eleven characters of "[ff0000]Ann" count, so a name cannot colour itself.
    EXPECT_EQ(places[0]->NicNameLabel->characterCount(), 11);
    // Only two members have a place, so the third row is empty.
    EXPECT_FALSE(places[2]->EnableGroup->activeSelf());
    tap(places[2]->ClickObject);
    EXPECT_EQ(toast(), "Choose a member first.");
    tap(places[0]->ClickObject);
    EXPECT_TRUE(panel->KickButton->usable() && places[0]->LeaderChangeButton->activeInHierarchy());
    // Choosing an empty place after a member prepares a move, and nobody can be thrown out of an
    // empty place.
    tap(panel->Items[3]->Items[4]->ClickObject);
    EXPECT_FALSE(panel->KickButton->usable());
    tap(panel->Items[3]->Items[4]->SelectChangeButton);
    const auto move = lastSent<ReqGuildRaiderMove>();
    ASSERT_TRUE(move);
    EXPECT_EQ(move->ullFromCuid, ann);
    // The request carries Ann's slot, which is 2, and not her row, which is 0 because the panel
    // puts the party's leader first.
    EXPECT_EQ(move->uiFromGuildRaidPartyPlayerIndex, 2u);
    EXPECT_EQ(move->uiToGuildRaidPartyIndex, 3u);
    EXPECT_TRUE(places[0]->SelectObject->activeSelf()) << "a refusal leaves the choice";
}

TEST_F(RaidPanel, WhoIsInTheRaidBeforeHeAgreesToJoinFoundsNone) {
    GuildStore::instance()->m_GuildInfo = makeRec<GuildInfo>();
    tap(part<HudPartyButtons>()->AttackPartyButton);
    // The raid's news arrives while the question about founding one is still open, and the panel
    // is closed again to leave only that question.
    enter(ann)->Close();
    confirm();
    EXPECT_TRUE(findOne<UIAttackPartyPanel>());
    // The yes comes too late to found a raid, so it must lead to the one he is already in.
    EXPECT_FALSE(lastSent<ReqGuildRaidCreate>());
}

TEST_F(RaidPanel, AMemberWhoHasMovedIsNoLongerChosen) {
    const auto panel = enter(me.cuid());
    tap(panel->Items[0]->Items[0]->ClickObject);
    NotiGuildRaiderMove notice;
    notice.ullFromCuid = ann, notice.uiFromGuildRaidPartyPlayerIndex = 2;
    notice.uiToGuildRaidPartyIndex = 1, notice.ullToPartyMasterCuid = ann;
    // Ann is moved by somebody else while she is chosen. Her choice must go, or the next button
    // would act on a place she has left.
    receive(notice);
    EXPECT_EQ(panel->Items[1]->Items[0]->place().member, ann);
    EXPECT_FALSE(panel->KickButton->usable());
}

TEST_F(RaidPanel, ACommanderTakesOverOnceThatIsPossible) {
    const auto panel = enter(ann);
    EXPECT_FALSE(panel->RecruimentButton->activeSelf() || panel->KickButton->object()->activeSelf());
    EXPECT_FALSE(panel->LeaderCollectButton->activeSelf());
    tap(panel->LeaderCollectButton_Off);
    EXPECT_EQ(toast(), "Please wait a moment.");
    // Puts the server's clock 5 seconds on, past the 3 seconds set in enter(), so the test need
    // not wait. The panel then gets 1.1 seconds to notice.
    NetData::instance()->SetServerTime(NetData::instance()->ServerTime() + TimeSpan::fromSeconds(5));
    pass(1.1f);
    EXPECT_TRUE(panel->LeaderCollectButton->activeSelf());
    receive(NotiGuildRaidDestroy());
    // With the raid dissolved there is nothing left to show, so the panel closes by itself.
    EXPECT_FALSE(panel);
}

}  // namespace
}  // namespace halvard
