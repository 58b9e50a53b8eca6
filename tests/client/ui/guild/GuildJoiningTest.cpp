/*
 * Checks how a player without a guild comes to one, by applying, joining at once, searching or
 * founding, and how a guild's marks and link are handled. Most tests work the real panels with
 * taps and typed text, then compare the rows, the messages, the last request or the guild on the
 * practice server. Guilds on offer are founded and given a master before UIGuildCreatePanel opens,
 * because it asks for its recommendations on opening. A panel's Ref turns false once the panel is
 * gone, which is how the tests see it close.
 */
#include "client/data/GuildLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/rules/guild/GuildMarks.h"
#include "client/net/protocol/inventory.h"
#include "client/spare/ui/guild/UIGuildLinkPanel.h"
#include "client/ui/guild/GuildSearchBox.h"
#include "client/ui/guild/joining/UIGuildCreatePanel.h"
#include "client/ui/guild/joining/UIGuildMarkPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

using EntryType = UIGuildCreateItem::eItemType;
using eTabType = UIGuildCreatePanel::eTabType;

struct GuildJoining : GuildPlay {
    // Collects the rows anew at each call, since tabs, searches and late answers change what the
    // grid holds; rows from an earlier call shouldn't be kept.
    static std::vector<Ref<UIGuildCreateItem>> listed(const Ref<UIGuildCreatePanel>& panel) {
        return panel->Grid->object()->allInChildren<UIGuildCreateItem>();
    }
    void showTab(const Ref<UIGuildCreatePanel>& panel, eTabType tab) {
        tap(panel->ToggleTab->ToggleDatas[size_t(tab)].Button);
    }
    static Ref<SceneObject> action(const Ref<UIGuildCreateItem>& row, EntryType type) {
        return row->Buttons[size_t(type)];
    }
};

TEST_F(GuildJoining, ApplicationsCanBeWithdrawnAndAreAccepted) {
    // Join type 1 makes applicants wait for an answer; with the default of 0 the row offers to
    // join at once.
    practice::Guild& elm = found("Elm", 1);
    practice::Character& bea = join(elm, "Bea", Rank::Master);
    const auto panel = open<UIGuildCreatePanel>();
    pass(0.1f);
    ASSERT_EQ(listed(panel).size(), 1u);
    // The first application is withdrawn with the Standby button and the second is left waiting,
    // which also shows that a withdrawn one can be sent again.
    for (int attempt = 0; attempt < 2; ++attempt) {
        showTab(panel, eTabType::RecommendGuild);
        tap(action(listed(panel)[0], EntryType::JoinSend));
        EXPECT_EQ(toast(), "You've applied to Elm.");
        showTab(panel, eTabType::JoinManagement);
        if (attempt == 0) tap(action(listed(panel)[0], EntryType::Standby));
    }
    // The founding panel is opened on top, so that Bea's acceptance finds both panels open and has
    // to close both.
    tap(panel->CreateButton);
    const auto founding = findOne<UIGuildMarkPanel>();
    bea.client->receive(ReqGuildRequireAccept{.ullTargetCuid = me.cuid()});
    pass(0.1f);
    EXPECT_EQ(*GuildStore::instance()->m_GuildInfo->GuildName, "Elm");
    EXPECT_FALSE(panel || founding) << "they are for players without a guild";
}

TEST_F(GuildJoining, AnOpenGuildIsJoinedAtOnce) {
    join(found("Elm"), "Bea", Rank::Master);
    const auto panel = open<UIGuildCreatePanel>();
    pass(0.1f);
    tap(action(listed(panel)[0], EntryType::Imeediate));
    // refusal() reads a welcome here, not a rejection.
    EXPECT_EQ(refusal(), "Welcome to your new guild!");
    EXPECT_TRUE(findOne<UIGuildPanel>());
}

TEST_F(GuildJoining, GuildsAreMeantByTheirWholeSerials) {
    // Needs 33 bits: cut to 32 it would be 7, and the request would withdraw the wrong
    // application.
    constexpr uint64_t far = 0x1'0000'0007;
    // The application is saved before the login, so that the client receives it when signing in.
    const auto application = me.saved.listGuildRequireInfo.emplace_back(makeRec<GuildRequireInfo>());
    application->guild_gsn = far;
    logIn();
    const auto panel = open<UIGuildCreatePanel>();
    showTab(panel, eTabType::JoinManagement);
    tap(action(listed(panel).at(0), EntryType::Standby));
    EXPECT_EQ(*lastSent<ReqGuildRequireCancel>()->ullGuildGsn, far);
}

TEST_F(GuildJoining, ALateAnswerFillsOnlyTheTabThatAsked) {
    for (const char* name : {"Elm", "Ash", "Yew"}) join(found(name), std::string("Of") + name, Rank::Master);
    // The answer is held back for a second, long enough to change tabs; it then arrives within the
    // 1.2 seconds below and must not fill the other tab.
    delay<ReqGuildGetRecommendation>(1);
    const auto panel = open<UIGuildCreatePanel>();
    panel->ToggleTab->OnEventClickToggle(int32_t(eTabType::JoinManagement));  // the indicator takes touches
    pass(1.2f);
    EXPECT_TRUE(listed(panel).empty());
    EXPECT_TRUE(panel->EmptyLabel->activeSelf());

    showTab(panel, eTabType::GuildRank);
    EXPECT_EQ(listed(panel).size(), 3u);
    // Of Elm, Ash and Yew only Yew contains a "w". Searching for the same text again is refused
    // while its result is listed.
    type(panel->Search->SearchInput->object(), "w");
    tap(panel->Search->SearchButton);
    EXPECT_EQ(listed(panel).size(), 1u);
    tap(panel->Search->SearchButton);
    EXPECT_EQ(refusal(), "Enter a different name.");
}

TEST_F(GuildJoining, ANameIsSearchedAgainOnceItsGuildsAreGone) {
    for (const char* name : {"Elm", "Ash"}) join(found(name), std::string("Of") + name, Rank::Master);
    const auto panel = open<UIGuildCreatePanel>();
    type(panel->Search->SearchInput->object(), "Elm");
    // The first search fails and leaves both guilds listed. It must not count as done, or the same
    // name would be refused in the loop. The refresh at the end of each round brings both guilds
    // back and frees the name once more.
    refuse<ReqGuildSearch>();
    tap(panel->Search->SearchButton);
    for (int time = 0; time < 2; ++time) {
        EXPECT_EQ(listed(panel).size(), 2u);
        tap(panel->Search->SearchButton);
        EXPECT_EQ(listed(panel).size(), 1u);
        tap(panel->RefreshButton);
    }
}

TEST_F(GuildJoining, AGuildIsFoundedWithAnOpenMarkAndAName) {
    constexpr uint32_t wolf = 40007;  // for the second level
    // Three attempts on one panel: the first lacks only the money, the second fails on the
    // apostrophe in the description, the third succeeds. The name is typed once and has to survive
    // both refusals.
    const auto panel = open<UIGuildMarkPanel>({UIGuildMarkPanel::ePanelType::Create});
    type(panel->GuildNameInput->object(), "Oak");
    tap(panel->CreateGuildButton);
    EXPECT_EQ(refusal(), "You can't afford that.");

    give(practice::kMoney, 5000);
    panel->GuildDescInput->setValue("It's ours");
    tap(panel->CreateGuildButton);
    EXPECT_EQ(refusal(), "Quotes, slashes and backslashes aren't allowed.");
    panel->GuildDescInput->setValue("Ours");
    tap(panel->CreateGuildButton);
    const practice::Guild* oak = practice::guildOf(me);
    ASSERT_TRUE(oak);
    // The player never picks a mark, so the one the panel proposes must already be open to a new
    // guild.
    EXPECT_NE(*oak->info().MarkIconId, wolf);
    EXPECT_TRUE(findOne<UIGuildPanel>());
    EXPECT_FALSE(panel);
}

TEST_F(GuildJoining, AnItemOpensAMark) {
    constexpr uint32_t hallKey = 904000001, key = 40010;
    lead();
    give(hallKey);
    const auto mark = LowDataMgr::GetGuildMarkInfo(key);
    EXPECT_FALSE(UIGuildHelper::isMarkOpen(*mark));
    me.client->receive(ReqUseItem{.ItemId = hallKey, .UseCount = 1});
    pass(0.1f);
    EXPECT_TRUE(UIGuildHelper::isMarkOpen(*mark));
    // A fresh login shows that the opened mark is kept by the server and not just by the running
    // client.
    logIn();
    EXPECT_TRUE(UIGuildHelper::isMarkOpen(*mark));
}

TEST_F(GuildJoining, OnlyLinksOfTheMessengerAreSaved) {
    practice::Guild& oak = lead();
    // Tells whether the link was accepted, which shows in the panel closing; a refused link leaves
    // it open.
    const auto save = [&](const std::string& before, const char* link) {
        const auto panel = open<UIGuildLinkPanel>({before});
        panel->URLInput->setValue(link);
        tap(panel->ConfirmButton);
        return !panel;
    };
    EXPECT_FALSE(save("", "https://elsewhere.com/oak"));
    // Upper and lower case make no difference to whether a link is accepted, but it is saved just
    // as it was typed.
    EXPECT_TRUE(save("", "HTTPS://Groups.example.com/Oak"));
    EXPECT_EQ(*oak.info().line_url, "HTTPS://Groups.example.com/Oak");
    EXPECT_TRUE(save("x", ""));
    EXPECT_EQ(*oak.info().line_url, " ");
}

}  // namespace
}  // namespace halvard
