/*
 * Plays through how a player finds, picks and shares targets: the search list and its filters, the
 * menu for another player, taps on units and the buttons that share a target with a party. The
 * fixture places units at known offsets from the hero, writes the scan settings, opens the list
 * and presses its search button, so that a test can compare the visible names. Positions and
 * health are changed on the practice server, and the client has to follow. Where it needs time for
 * that, a test waits with until or frames before it looks.
 */
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/quests.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/hud/targets/HUDPanel_ShareTarget.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/hud/targets/UITargetSearchSettingPanel.h"
#include "client/ui/hud/targets/UITargetSelectMenu.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Quests.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct Targets : HudFieldTest {
    // The server's character is moved before the client's unit is fetched, so the unit is met at
    // the offset. The default lies about 2.8 away, nearer than the 3, 4 and 6 that tests pass.
    Ref<Unit> bringPlayer(const std::string& name, Vec3 offset = {2, 0, -2}) {
        practice::Character& other = server.bringIn(name, me.tid, meadow);
        other.position = me.position + offset;
        return appeared(other);
    }

    // What the list shows, from the first row on.
    std::string listed(const Ref<UITargetSearchPanel>& list) {
        // The panel can hold rows that aren't running. Skipping them leaves the names on display,
        // and an empty result gives an empty text.
        std::string names;
        for (const auto& row : list->TargetSearchItems)
            if (row->running()) names += row->NameLabel->text() + "\n";
        return names;
    }
    // The settings are written first, since the search works from them. The list stays open
    // afterwards, so a test can fetch it with findOne.
    std::string scan(int32_t mode, int32_t monsters, int32_t players) {
        set(Setting::ScanTarget, mode);
        set(Setting::ScanMonster, monsters);
        set(Setting::ScanPlayer, players);
        const auto list = open<UITargetSearchPanel>();
        tap(list->SearchButton);
        return listed(list);
    }
};

TEST_F(Targets, TheListFollowsTheFilters) {
    // The four stand about 4.2, 6, 9 and 12 away, so by distance the order is boar, wolf,
    // skeleton, troll.
    bring(boar, {3, 0, -3});
    const auto attacker = bring(wolf, {0, 0, -6});
    bring(skeleton, {0, 0, -9});
    bring(troll, {0, 0, -12});
    // Having the hero as its target brings the wolf under filter 1 and, by priority, ahead of the
    // boar that stands nearer.
    attacker->targets.TargetUnitSuid = hero()->Suid;
    enum { ByDistance, ByPriority, Neither };
    const struct {
        int32_t mode, monsters;
        const char* names;
    } cases[] = {{ByDistance, 1, "Grey wolf\n"},
                 {ByDistance, 4, "Skeleton\nOld troll\n"},
                 {ByDistance, 8, "Wild boar\nGrey wolf\n"},
                 {ByDistance, 1 | 8 | 16, "Wild boar\nGrey wolf\nOld troll\n"},
                 {ByPriority, 1 | 8 | 16, "Grey wolf\nWild boar\nOld troll\n"},
                 {ByDistance, 0, ""},
                 {Neither, 63, ""}};
    // Filters add up: with 1 | 8 | 16 the wolf matches both 1 and 8 yet is listed once, and 16
    // adds the troll. No filter, or a mode that is neither of the two, finds nothing.
    for (const auto& test : cases) EXPECT_EQ(scan(test.mode, test.monsters, 0), test.names) << test.monsters;
}

TEST_F(Targets, QuestsNameTheirMonsters) {
    bring(boar, {3, 0, -3});
    bring(wolf, {0, 0, -6});
    constexpr uint32_t mainLine = 1, subLine = 2;
    const auto quests = QuestStore::instance();
    quests->QuestNormalInfos = {practice::questLine(mainLine, 2)};
    EXPECT_EQ(scan(0, 2, 0), "Grey wolf\n");
    // The date on the main line takes its wolf off the list, and the sub line brings in the boar
    // instead.
    quests->QuestNormalInfos = {practice::questLine(mainLine, 2, 0, "2024-03-05 12:00:00"),
                                practice::questLine(subLine, 2)};
    EXPECT_EQ(scan(0, 2, 0), "Wild boar\n");
    // The same quests and the same filter find nothing by priority.
    EXPECT_EQ(scan(1, 2, 0), "");
}

TEST_F(Targets, PlayersAreListedByTheListsOfTheirEnemies) {
    const auto rival = bringPlayer("Bea"), member = bringPlayer("Cid", {0, 0, -6});
    // A team other than the hero's makes both of them enemies. Bea is then looked up by name, Cid
    // by guild.
    rival->TeamID = member->TeamID = hero()->TeamID + 1;
    member->MyUnitInfo->GuildName = "Ravens";
    const auto alert = makeRec<AlertUserInfo>();
    alert->NickName = "Bea";
    FriendStore::instance()->AlertUserInfos = {alert};
    const auto ravens = makeRec<GuildAlertInfo>();
    ravens->GuildName = "Ravens";
    GuildStore::instance()->GuildAlertInfos = {ravens};
    EXPECT_EQ(scan(0, 0, 16), "Bea\nCid\n");
    // The guild's entry outranks the personal one, so Cid leads at 6 away although Bea stands at
    // 2.8.
    EXPECT_EQ(scan(1, 0, 2 | 4), "Cid\nBea\n");
    EXPECT_TRUE(findOne<UITargetSearchPanel>()->TargetSearchItems[0]->Warning_Guild->activeSelf());
    // The stores refer to these same records, so they needn't be filled again. State 1 makes an
    // entry count as gone, and both players drop out.
    alert->StateType = ravens->state_type = 1;
    EXPECT_EQ(scan(1, 0, 2 | 4), "");
}

TEST_F(Targets, ARowBelongsToItsUnit) {
    const auto prey = bring(boar, {3, 0, -3}), other = bring(wolf, {0, 0, -6});
    scan(0, 8, 0);
    const auto list = findOne<UITargetSearchPanel>();
    const auto rows = list->TargetSearchItems;
    // The wolf's plate shows the number of its row, counted from 1.
    EXPECT_TRUE(shows(other->marks.plate(), "2"));
    // The first tap only selects, so there is no attack target yet. The second tap on the same row
    // attacks.
    tap(rows[1]->object());
    EXPECT_EQ(hero()->targets.TargetUnit(), other);
    EXPECT_TRUE(rows[1]->SelectSprite->activeSelf() && !rows[0]->SelectSprite->activeSelf());
    EXPECT_FALSE(hero()->targets.AttackTargetUnit());
    tap(rows[1]->object());
    EXPECT_EQ(hero()->targets.AttackTargetUnit(), other);

    // The blow falls on the server, and the open list has to lose the boar without another search.
    practice::hurt(me, onServer(prey), 1000);
    until([&] { return listed(list) == "Grey wolf\n"; });
    tap(list->DeleteButton);
    EXPECT_TRUE(list->NoneSearchTarget->activeSelf());
}

TEST_F(Targets, OnlyTheCloseButtonsKeepTheFilters) {
    UIContentsDefineSetting::AddServerContentsOpenFlag(0);
    set(Setting::ScanMonster, 32 | 2);
    auto panel = open<UITargetSearchSettingPanel>();
    // Takes panel by reference, so it looks into the panel opened last, also after the
    // reassignment below.
    const auto boxes = [&](const char* name) { return panel->Tab_ScanExceptMonster->child(name); };
    EXPECT_FALSE(boxes("CheckBoxHolything")->activeSelf());
    tap(boxes("CheckBoxQuest"));
    // Leaving this way drops the change: the quest box stands for 2, and the setting is still 32 |
    // 2.
    tap(panel->PreferencesButton);
    EXPECT_EQ(get(Setting::ScanMonster), 32 | 2);

    panel = open<UITargetSearchSettingPanel>();
    tap(boxes("CheckBoxQuest"));
    tap(boxes("CheckBoxBoss"));
    tap(panel->Tab_ScanTargetSelect->child("ButtonPriority"));
    tap(panel->CloseButton2);
    // The quest box took 2 away and the boss box added 16, while 32 was left alone.
    EXPECT_EQ(get(Setting::ScanMonster), 32 | 16);
    EXPECT_EQ(get(Setting::ScanTarget), 1);
    EXPECT_FALSE(panel);
}

TEST_F(Targets, AnotherPlayerIsInvitedWatchedAndBlocked) {
    const auto other = bringPlayer("[u]Bea");
    const auto menu = part<UITargetSelectMenu>();
    HUDPanel::OnEnableTargetSelect(true, other);
    frames(1);
    // All six characters count, so the brackets are part of the name and aren't read as markup.
    EXPECT_EQ(menu->NicknameLabel->characterCount(), 6);
    tap(menu->PartyUserInviteButton);
    EXPECT_EQ(*lastSent<ReqInvitationCreateParty>()->strTargetNickName, "[u]Bea");

    const auto friends = FriendStore::instance();
    const auto request = makeRec<FriendReadyInfo>();
    request->NickName = "[u]Bea";
    // A request waiting from the same player stops both buttons below, each with its own refusal.
    friends->AddFriendReadyInfo(request);
    tap(menu->FriendUserInviteButton);
    EXPECT_EQ(refusal(), "You can't befriend this player.");
    tap(menu->BlockUserRegistButton);
    EXPECT_EQ(refusal(), "Answer the friend request first.");

    tap(menu->WhisperTargetUserButton);
    EXPECT_TRUE(findOne<ChattingPanel>());

    // At 31 away the menu has to close by itself once the client has followed the move.
    onServer(other).position = me.position + Vec3(0, 0, -31);
    until([&] { return !menu->running(); });
    EXPECT_TRUE(isShown("Anchor_T/MoneyGroup"));
}

TEST_F(Targets, ATapOnOnesOwnTeamWalksThereAndLeavesTheMenuOpen) {
    // Both stand in one line from the hero, Cid one step farther, so the tap has to pick the
    // nearer.
    const auto near = bringPlayer("Bea", {0, 0, -3}), behind = bringPlayer("Cid", {0, 0, -4});
    near->TeamID = behind->TeamID = hero()->TeamID;
    tapUnit(near);
    EXPECT_TRUE(part<UITargetSelectMenu>()->NicknameLabel->text().find("Bea") != std::string::npos);
    until([&] { return away(hero(), near->position()) < 2; });
    EXPECT_TRUE(part<UITargetSelectMenu>()->running());
}

TEST_F(Targets, TheLeaderSharesAndTheOthersAttack) {
    const auto foe = bring(wolf, {0, 0, -8});
    const auto buttons = part<HUDPanel_ShareTarget>();
    const auto& side = buttons->Sides[0];
    EXPECT_FALSE(side.Button->activeSelf());

    NotiCreateParty founded;
    founded.Partyinfo = makeRec<PartyInfo>();
    // Makes the hero the leader, who may share. Without a target the button still sends nothing.
    founded.Partyinfo->ullPartyMasterCuid = me.cuid();
    receive(founded);
    tap(side.Button);
    EXPECT_EQ(countSent<ReqTargetShare>(), 0u);
    controller->SetTarget(foe, false, false);
    frames(1);
    EXPECT_TRUE(shows(buttons, "Grey wolf"));
    tap(side.Button);
    EXPECT_EQ(lastSent<ReqTargetShare>()->uiSuid, foe->Suid);

    // Another cuid as master turns the hero into a member. The target is reset so that the wolf's
    // name can come back only through the shared one.
    founded.Partyinfo->ullPartyMasterCuid = me.cuid() + 1;
    receive(founded);
    controller->ResetTarget(true);
    EXPECT_FALSE(shows(buttons, "Grey wolf"));
    receive(NotiTargetShare{.uiSuid = foe->Suid, .uiStageID = meadow});
    EXPECT_TRUE(shows(buttons, "Grey wolf") && side.Effect->activeSelf());
    // For a member the same button attacks the shared unit, and that ends the effect.
    tap(side.Button);
    EXPECT_EQ(hero()->targets.AttackTargetUnit(), foe);
    EXPECT_FALSE(side.Effect->activeSelf());
}

// As it does after a logout.
TEST_F(Targets, QuittingMayDestroyTheirManagerFirst) {
    const auto buttons = part<HUDPanel_ShareTarget>();
    engine.quit();
    // With the manager gone first, the buttons have to manage without it while they are destroyed.
    // Nothing is compared: getting through both steps is the test.
    destroyNow(ShareTargetMgr::instance()->object());
    destroyNow(buttons->object());
}

}  // namespace
}  // namespace halvard
