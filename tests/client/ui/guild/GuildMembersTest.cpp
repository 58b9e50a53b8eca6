/*
 * Checks what members of a guild may do to each other by rank and legion, and whether the member
 * panels follow when ranks, levels or members change. The player works the real panels, while the
 * others act through their own clients on the practice server. Several tests log in again after
 * changing the guild on the server, since lead() has logged in before those changes were made.
 * Others leave a panel open on purpose, to see it keep up with a change made by someone else.
 */
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/units.h"
#include "client/ui/guild/members/LegionTabs.h"
#include "client/ui/guild/members/UIGuildGroup_Manager.h"
#include "client/ui/guild/members/UIGuildJoinPanel.h"
#include "client/ui/guild/members/UIGuildLegionAppointPanel.h"
#include "client/ui/guild/members/UIGuildLegionMangerPanel.h"
#include "client/ui/guild/members/UIGuildManagerPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

struct GuildMembers : GuildPlay {
    // Toggle buttons and subgroups share one order, so the same number opens the tab and finds its
    // content.
    Ref<UIGuildGroup_Manager> openMembers() {
        constexpr auto tab = size_t(UIGuildPanel::eSubGroup::Manager);
        const auto panel = open<UIGuildPanel>();
        tap(panel->ToggleTabs->ToggleDatas[tab].Button);
        return cast<UIGuildGroup_Manager>(panel->SubGroups[tab]);
    }
    // Opens a new panel for the member each time; the value of the deed is the index of its
    // button.
    void choose(uint64_t member, GuildDeed deed) {
        tap(open<UIGuildManagerPanel>({member})->Buttons[size_t(deed)]->object());
    }
    // Searches the grid again at each call, so that a test sees the place as it is after a redraw.
    // Columns and places both count from 0.
    static Ref<SceneObject> placeOf(const Ref<UIGuildLegionMangerPanel>& panel, size_t column, size_t place) {
        return panel->Items[column]
            ->Grid->object()
            ->allInChildren<UIGuildLegionMangerItemObject>()[place]
            ->object();
    }
};

TEST_F(GuildMembers, EachRankHasItsRights) {
    practice::Guild& oak = lead();
    oak.gainExp(200);
    const struct {
        Rank mine;
        Legion myLegion;
        Rank his;
        Legion hisLegion;
        // One character for each deed, in the order of the enum. The first two rows differ only in
        // the legion of the soldier: sharing the master's own legion adds the sixth right. A
        // commander has that right too, but over a soldier of another legion he has none at all.
        const char* rights;  // by GuildDeed
    } cases[] = {{Rank::Master, Legion::Legion1, Rank::Soldier, Legion::Legion2, "111000"},
                 {Rank::Master, Legion::Legion1, Rank::Soldier, Legion::Legion1, "111001"},
                 {Rank::Master, Legion::Legion1, Rank::Commander, Legion::Legion2, "111100"},
                 {Rank::Master, Legion::Legion1, Rank::NoAssign, Legion::Reserve, "111010"},
                 {Rank::Commander, Legion::Legion3, Rank::Soldier, Legion::Legion3, "010001"},
                 {Rank::Commander, Legion::Legion3, Rank::NoAssign, Legion::Reserve, "000010"},
                 {Rank::Commander, Legion::Legion3, Rank::Soldier, Legion::Legion2, "000000"},
                 {Rank::Soldier, Legion::Legion2, Rank::Soldier, Legion::Legion2, "000000"}};
    // mayDo() is only given the other member, so the player's side of each case is set in the
    // store's own record.
    const auto mine = UIGuildHelper::ownMember();
    for (const auto& one : cases) {
        mine->guild_position = uint32_t(one.mine), mine->guild_legion = uint32_t(one.myLegion);
        GuildMemberInfo other;
        other.guild_position = uint32_t(one.his), other.guild_legion = uint32_t(one.hisLegion);
        std::string rights;
        for (int deed = 0; deed < 6; ++deed)
            rights += UIGuildHelper::mayDo(GuildDeed(deed), other) ? '1' : '0';
        EXPECT_EQ(rights, one.rights)
            << int(one.mine) << " to " << int(one.his) << " in " << int(one.hisLegion);
    }
}

TEST_F(GuildMembers, AFormerLeaderLosesWhatOnlyLeadersSee) {
    practice::Character& bea = join(lead(), "Bea");
    logIn();
    const auto window = openMembers();
    // Opened beside the guild window: handing over the guild must close the list of applicants and
    // leave the window alone.
    const auto applicants = open<UIGuildJoinPanel>();
    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = bea.cuid()});
    pass(0.1f);
    EXPECT_FALSE(applicants);
    EXPECT_TRUE(window);
}

TEST_F(GuildMembers, MembersAreMeantByTheirWholeIds) {
    // Doesn't fit into 32 bits, where it would shrink to 7 and mean somebody else.
    constexpr uint64_t far = 0x1'0000'0007;
    practice::Guild& oak = lead();
    // The stranger is only a record in the guild's data, with no character behind it. The name
    // starts with what could be read as markup, and the question has to show it literally.
    const auto stranger = oak.data.listGuildMemberInfo.emplace_back(makeRec<GuildMemberInfo>());
    stranger->unit_gsn = far, stranger->nickname = "[b]Ann", stranger->guild_position = 1,
    stranger->guild_legion = 1;
    logIn();
    choose(far, GuildDeed::GuildKick);
    EXPECT_EQ(question(), "Expel [b]Ann from the guild?");
    confirm();
    pass(0.1f);
    EXPECT_EQ(*lastSent<ReqGuildMemberKick>()->TargetCuid, far);
    EXPECT_EQ(GuildStore::instance()->GuildMemberInfos.size(), 1u);
}

TEST_F(GuildMembers, WhoIsExpelledOnHisWayToAnotherMapWearsNoMarkThere) {
    // lead() would make the player the master, who couldn't be the one expelled here. Bea is
    // therefore admitted first; for Rank::Master join() sets no rank itself and relies on what
    // admit() gives.
    practice::Guild& oak = found("Oak");
    practice::Character& bea = join(oak, "Bea", Rank::Master);
    practice::admit(oak, me);
    logIn();
    // Held across the expulsion, so the guild's name has to vanish from this very record, not just
    // from a new one.
    const auto unit = NetData::instance()->MyUnitInfo;
    EXPECT_EQ(unit->GuildName, "Oak");
    bea.client->receive(ReqGuildMemberKick{.TargetCuid = me.cuid()});
    pass(0.1f);
    EXPECT_EQ(unit->GuildName, "");
}

TEST_F(GuildMembers, ACommanderIsAppointedToAFreeLegion) {
    practice::Guild& oak = lead();
    const uint64_t bea = join(oak, "Bea").cuid(), corvin = join(oak, "Corvin").cuid();
    logIn();
    choose(bea, GuildDeed::LigionAppoint);
    EXPECT_EQ(refusal(), "There's no free legion for another commander.");
    // The experience opens one more legion. Bea takes it, as Legion2, so Corvin is refused with
    // the same words as she was before.
    oak.gainExp(60);
    logIn();
    choose(bea, GuildDeed::LigionAppoint);
    tap(findOne<UIGuildLegionAppointPanel>()->YesButton);
    EXPECT_EQ(toast(), "Bea is now a commander.");
    EXPECT_EQ(UIGuildHelper::leaderOf(Legion::Legion2)->unit_gsn, bea);
    EXPECT_FALSE(findOne<UIGuildManagerPanel>());
    choose(corvin, GuildDeed::LigionAppoint);
    EXPECT_EQ(refusal(), "There's no free legion for another commander.");
}

TEST_F(GuildMembers, TabsAndButtonsFollowRankAndLevel) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    const auto odd = join(oak, "Corvin").cuid();
    oak.member(odd)->guild_legion = 6, oak.member(odd)->guild_position = 3;  // of a legion that is not open
    logIn();
    const auto members = openMembers();
    const auto tabs = [&] {
        return std::ranges::count_if(members->SubTabs->ToggleDatas,
                                     [](const auto& tab) { return tab.Button->activeInHierarchy(); });
    };
    // Corvin's legion isn't open, so his odd place must not add a tab.
    EXPECT_EQ(tabs(), 3);
    EXPECT_TRUE(members->LegionManagerButton->activeSelf());
    // No login follows: the open panel has to pick up both the new level and the loss of rank from
    // the messages that come with the handover.
    oak.gainExp(700);
    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = bea.cuid()});
    pass(0.1f);
    EXPECT_EQ(tabs(), 6);
    EXPECT_FALSE(members->LegionManagerButton->activeSelf());
    EXPECT_FALSE(members->GuildMasterChangeButton->activeSelf());

    // A member may claim the guild only from a master who has been away. Bea, now the master, is
    // signed out and her last visit dated back; after the login the button works and the player
    // leads again.
    bea.client->logOut();
    oak.master()->LastConnDT = practice::Server::date(-121);
    logIn();
    pass(1);
    tap(members->GuildMasterChangeButton);
    EXPECT_EQ(oak.info().MasterGsn, me.cuid());
}

TEST_F(GuildMembers, TheChosenOneStaysMarkedUntilItMoves) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    logIn();
    const auto panel = open<UIGuildLegionMangerPanel>();
    // Columns of the panel, not values of Legion: the first legion comes first and the reserve
    // after the others.
    constexpr size_t legion1 = 0, reserve = 5;
    const auto isMarked = [&] {
        return placeOf(panel, reserve, 0)->get<UIGuildLegionMangerItemObject>()->SelectObject->activeSelf();
    };
    tap(placeOf(panel, legion1, 0));
    EXPECT_EQ(refusal(), "The guild master can't be moved.");
    tap(placeOf(panel, reserve, 0));
    // Bea's new comment changes her record while she is chosen, and the mark has to outlast the
    // update.
    bea.client->receive(ReqGuildCommentModify{.Comment = "Hello"});
    pass(0.1f);
    EXPECT_TRUE(isMarked());
    // Place 0 of this legion belongs to the master, so place 1 is the free one. Tapping it moves
    // the chosen member there, and the place she left must not stay marked.
    tap(placeOf(panel, legion1, 1));
    EXPECT_EQ(*oak.member(bea.cuid())->guild_legion, uint32_t(Legion::Legion1));
    EXPECT_FALSE(isMarked());
}

TEST_F(GuildMembers, ApplicantsAreAnsweredAndGuestsInvited) {
    practice::Guild& oak = lead();
    // With this join type applicants wait for an answer instead of being admitted at once.
    oak.info().JoinType = 1;
    for (const char* name : {"Bea", "Corvin"})
        server.bringIn(name, eCharacterClassType::ARCHER)
            .client->receive(ReqGuildRequireAdd{.ullGuildGsn = oak.gsn()});
    pass(0.1f);
    const auto panel = open<UIGuildJoinPanel>();
    pass(0.1f);
    const auto rows = [&] { return panel->Grid->object()->allInChildren<UIGuildJoinItem>(); };
    ASSERT_EQ(rows().size(), 2u);
    // Closes Bea's application in the client's store only, and her row stays until the list is
    // next redrawn. Accepting Corvin, the second row, redraws it, and then neither may be listed.
    GuildStore::instance()->GuildRequireInfoForGuildList[0]->guildRequireInfo->state_type = 1;
    tap(rows()[1]->AcceptButton);
    EXPECT_TRUE(rows().empty()) << "the closed one is not listed";
    EXPECT_TRUE(oak.member(server.character("Corvin")->cuid()));

    // The second tab shows the invitations the guild has sent.
    tap(panel->ToggleTab->ToggleDatas[1].Button);
    server.bringIn("Dagny", eCharacterClassType::ARCHER);
    me.client->receive(ReqGuildInvitation{.TargetNickName = "Dagny"});
    pass(0.5f);
    ASSERT_EQ(rows().size(), 1u);
    // The button takes the invitation back, so it has to vanish from Dagny's saved data on the
    // server as well as from the list.
    tap(rows()[0]->WaitingButton);
    EXPECT_TRUE(rows().empty());
    EXPECT_TRUE(server.character("Dagny")->saved.listGuildInvitationInfo.empty());
}

}  // namespace
}  // namespace halvard
