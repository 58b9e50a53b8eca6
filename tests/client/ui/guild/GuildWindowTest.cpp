/*
 * Covers the guild window outside quests, raids and storage: the main page with its texts,
 * attendance and donations, the hostile guilds and the ranking. Each test sets up the guild on the
 * practice server, opens a panel and works its real input fields and buttons. Results are then
 * read from the widgets and, where something was saved, from the server's guild too. References to
 * panels turn false when their screens are destroyed, which is used to see that they have closed.
 */
#include "client/game/store/InventoryStore.h"
#include "client/ui/guild/GuildSearchBox.h"
#include "client/ui/guild/members/UIGuildGroup_Manager.h"
#include "client/ui/guild/window/GuildTextBox.h"
#include "client/ui/guild/window/UIGuildAlertPanel.h"
#include "client/ui/guild/window/UIGuildDonationPanel.h"
#include "client/ui/guild/window/UIGuildGroup_Main.h"
#include "client/ui/guild/window/UIGuildGroup_Rank.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

using eSubGroup = UIGuildPanel::eSubGroup;

struct GuildWindow : GuildPlay {
    Ref<UIGuildGroup_Main> openMain() {
        // No tab is tapped, as the window is taken to open on its main page.
        return cast<UIGuildGroup_Main>(open<UIGuildPanel>()->SubGroups[size_t(eSubGroup::Main)]);
    }
};

TEST_F(GuildWindow, WhatIsHeldShowsWithoutAnAnswer) {
    lead();
    // The answer to the window's own request is dropped, so the name can come only from what the
    // client already held.
    drop<ReqGetGuildInfo>();
    EXPECT_TRUE(shows(openMain(), "Oak"));
}

TEST_F(GuildWindow, TypedTextsSurviveChangesOfTheGuild) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    const auto main = openMain();
    type(main->Introduction->Input->object(), "Be kind.");
    type(main->Notice->Input->object(), "Today at [ff0000]eight[-]");
    // Attendance changes the guild and makes the client refresh the page; text that isn't saved
    // yet must not be overwritten by that.
    bea.client->receive(ReqGuildAttendance{.GuildGsn = oak.gsn()});
    pass(0.1f);
    EXPECT_EQ(main->Introduction->Input->value(), "Be kind.");

    tap(main->Notice->SaveButton);
    // Saving one box must leave the other alone: the introduction stays empty on the server and
    // unsaved in its field. The colour marks must arrive as typed.
    EXPECT_EQ(*oak.info().GuildNoticeMsg, "Today at [ff0000]eight[-]");
    EXPECT_EQ(*oak.info().Introduce, "");
    EXPECT_EQ(main->Introduction->Input->value(), "Be kind.");

    oak.info().GuildNoticeMsg = "Tomorrow";  // by another device
    // The notice has been saved and is no longer being edited, so this time the field has to take
    // the server's text.
    me.send(NotiGuildInfoModify{.Guildinfo = oak.data.Guildinfo});
    pass(0.1f);
    EXPECT_EQ(main->Notice->Input->value(), "Tomorrow");
}

TEST_F(GuildWindow, OnlyTheMasterRunsTheGuild) {
    practice::Guild& oak = found("Oak");
    join(oak, "Bea", Rank::Master);
    practice::admit(oak, me);
    logIn();
    const auto main = openMain();
    EXPECT_FALSE(main->DissolutionButton->activeSelf());
    EXPECT_FALSE(main->Notice->SaveButton->activeSelf());
    // This button stays in view for members, so the rank is checked when it is tapped.
    tap(main->AlertManagerButton);
    EXPECT_EQ(refusal(), "Only the guild master can do this.");

    tap(main->DonationButton->object());
    const auto donations = findOne<UIGuildDonationPanel>();
    // Two screens are open when the player leaves, and both must close.
    me.client->receive(ReqGuildWithdraw());
    pass(0.1f);
    EXPECT_FALSE(main || donations) << "its screens go with the guild";
}

TEST_F(GuildWindow, CheckingInAndDonatingEachBringSomething) {
    constexpr uint32_t potion = 901000001;
    practice::Guild& oak = lead();
    // Enough for the first donation but not for the second, which is tried first to show that a
    // refusal neither costs anything nor counts.
    give(practice::kMoney, 150);
    const auto main = openMain();
    tap(main->AttendButton->object());
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), 2);
    EXPECT_FALSE(main->AttendButton->usable());
    EXPECT_EQ(main->AttendCount->text(), "1 so far");
    pass(2);

    const auto panel = open<UIGuildDonationPanel>();
    const auto donations = panel->Donations->GetItemList<UIGuildDonationItem>();
    ASSERT_EQ(donations.size(), 4u);
    tap(donations[1]->DonationButton);
    EXPECT_EQ(refusal(), "You can't afford this donation.");
    tap(donations[0]->DonationButton);
    EXPECT_EQ(panel->DonationCntLabel->text(), "Donations today: 1/10");
    // The donation brings these 5; had checking in or the refused donation added experience, the
    // sum would be higher.
    EXPECT_EQ(*oak.info().ullExp, 5u);
    EXPECT_EQ(main->GuildExpLabel->text(), "5 / 50");
}

TEST_F(GuildWindow, LiftedAlertsLeaveRoomForNewOnes) {
    practice::Guild& oak = lead();
    // Each of the five keeps a record with its alert lifted. Such records must not count towards
    // the limit, or Foe could not be added.
    for (int i = 0; i < 5; ++i) practice::setHostile(oak, found("Old" + std::to_string(i)), false);
    // Founded before the list below is declared, because that local named found hides the helper
    // of the same name.
    const uint64_t foe = found("Foe").gsn();
    logIn();
    const auto panel = open<UIGuildAlertPanel>();
    type(panel->Search->SearchInput->object(), "Foe");
    tap(panel->Search->SearchButton);
    const auto found = panel->object()->allInChildren<UIGuildAlertItem>();
    ASSERT_EQ(found.size(), 1u);
    tap(found[0]->AddButton);
    EXPECT_TRUE(UIGuildHelper::IsAlertGuild(foe));
    EXPECT_TRUE(found[0]->AlertMark->activeSelf());
}

TEST_F(GuildWindow, TheRankingComesBackAfterASearch) {
    lead();
    // With the player's own guild this makes three in the ranking.
    for (const char* name : {"Elm", "Ash"}) found(name).gainExp(10);
    const auto panel = open<UIGuildPanel>();
    const auto rank = cast<UIGuildGroup_Rank>(panel->SubGroups[size_t(eSubGroup::Rank)]);
    const auto listed = [&] { return rank->Grid->object()->allInChildren<UIGuildGroup_RankItem>().size(); };
    tap(panel->ToggleTabs->ToggleDatas[size_t(eSubGroup::Rank)].Button);
    EXPECT_EQ(listed(), 3u);
    type(rank->Search->SearchInput->object(), "Elm");
    tap(rank->Search->SearchButton);
    EXPECT_EQ(listed(), 1u);
    // Back to the full list without opening the tab again.
    tap(rank->Search->InitializeButton);
    EXPECT_EQ(listed(), 3u);
    tap(rank->Search->SearchButton);
    EXPECT_EQ(refusal(), "") << "the field is empty";
    // The button is withheld for a while after use and has returned once the three seconds are
    // over.
    EXPECT_FALSE(rank->Search->InitializeButton->activeSelf());
    pass(3);
    EXPECT_TRUE(rank->Search->InitializeButton->activeSelf());
}

}  // namespace
}  // namespace halvard
