/*
 * Plays the quest tab of the guild window against a practice server and checks who may donate, who
 * may claim and what each side then sees. The tests build a guild, write progress straight into
 * the server's quest answer with advance(), open a quest view through the real buttons with
 * openQuests(), and compare widgets with server data. Progress has to be in place before the view
 * is opened, and ranks and memberships before logIn(), because the client works from what it was
 * last sent. Time moves when pass() is called, so requests that are held back for a while are part
 * of what is tested.
 */
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/ui/guild/quests/UIGuildGroup_Quest.h"
#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"
#include "client/ui/guild/quests/UIGuildQuestGroup_Growth.h"
#include "client/ui/guild/quests/UIGuildQuestGroup_Mission.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/quests/UIQuestDonationPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

constexpr uint32_t kHall = 30001, kWolfWatch = 40311, kOre = 902100061;
using QuestTab = UIGuildGroup_Quest::eSubTabs;

struct GuildQuests : GuildPlay {
    template <class View>
    Ref<View> openQuests(QuestTab tab) {
        // The enum value serves as index both for the toggle button and for the group it shows, so
        // the two arrays must keep the same order. The same holds for the sub tabs below.
        constexpr auto place = size_t(UIGuildPanel::eSubGroup::Quest);
        const auto panel = open<UIGuildPanel>();
        pass(0.1f);
        tap(panel->ToggleTabs->ToggleDatas[place].Button);
        const auto quests = cast<UIGuildGroup_Quest>(panel->SubGroups[place]);
        // GroupMission gets no tap, as the quest group is taken to open on it.
        if (tab != QuestTab::GroupMission) tap(quests->SubTabs->ToggleDatas[size_t(tab)].Button);
        return cast<View>(quests->SubGroups[size_t(tab)]);
    }
    // As if a member had done it
    void advance(practice::Guild& guild, practice::Character& member, uint32_t quest, uint32_t progress) {
        // The request comes first so that the server has built the answer that is edited below;
        // the record is then used without a null check, so the quest must be in that list.
        me.client->receive(ReqGetGuildQestInfo());
        auto& quests = guild.extra<ResGetGuildQestInfo>();
        const auto record = findBy(quests.listGuildQuestInfo, &GuildQuestInfo::quest_id, quest);
        // The guild's total and the member's share grow by the same amount, which keeps the
        // percentages consistent. Each call appends a new share, so a second call for the same
        // member and quest would leave two entries.
        record->quest_progress_1 += progress;
        const auto share = quests.listGuildQuestMemberInfo.emplace_back(makeRec<GuildQuestMemberInfo>());
        share->unit_gsn = member.cuid(), share->quest_id = quest, share->quest_type = record->quest_type;
        share->quest_progress_1 = progress;
        pass(3);  // until the client asks again
    }
    static Ref<UIGuildQuestGroup_MissionItem> mission(const Ref<UIGuildQuestGroup_Mission>& missions) {
        return missions->object()->allInChildren<UIGuildQuestGroup_MissionItem>()[0];
    }
};

TEST_F(GuildQuests, MembersDonateAndALeaderClaimsForAll) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    advance(oak, bea, kHall, 30);
    // The donation later takes 20 of these 25 and leaves 5, which shows that AllButton stops at
    // what the quest still needs and does not empty the bag.
    give(kOre, 25);
    const auto growth = openQuests<UIGuildQuestGroup_Growth>(QuestTab::GuildGrowth);
    EXPECT_TRUE(shows(growth, "A roof of our own"));
    EXPECT_TRUE(growth->AutoMoveButton->activeSelf());
    const auto aims = growth->TargetList->GetItemList<UIGuildQuestGroup_GrowthTargetItem>();
    ASSERT_EQ(aims.size(), 2u);
    // Bea's 30 have met the first aim, so it takes no donation and the quest helper must already
    // point to the ore of the second.
    EXPECT_FALSE(aims[0]->DonationButton->activeSelf());
    EXPECT_EQ(UIQuestHelper::GetCurrentQuestObjectInfo(kHall)->Item, kOre)
        << "the way leads past what is done";
    tap(aims[1]->DonationButton);
    const auto donation = findOne<UIQuestDonationPanel>();
    tap(donation->Item->object());
    tap(donation->CalculatorPanel->AllButton);
    tap(donation->CalculatorPanel->ConfirmButton);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(kOre), 5u);
    EXPECT_FALSE(growth->AutoMoveButton->activeSelf());

    // A plain copy of the number, so the claim below can't change it along with the guild's
    // record.
    const uint64_t before = oak.info().ullExp;
    tap(growth->RewardGetButton);
    EXPECT_FALSE(growth->RewardGetButton->activeSelf());
    EXPECT_EQ(oak.info().ullExp, before + 60);
    // Bea did not claim anything herself; her part has to reach her by mail.
    EXPECT_FALSE(bea.saved.listUnitMailInfo.empty());
}

TEST_F(GuildQuests, OnlyLeadersClaimMissions) {
    practice::Guild& elm = found("Elm");
    practice::Character& bea = join(elm, "Bea", Rank::Master);
    practice::admit(elm, me);
    logIn();
    // Together these make 15, so Bea's share is 10 / 15 = 66.67% and the player's 5 / 15 = 33.33%.
    advance(elm, bea, kWolfWatch, 10);
    advance(elm, me, kWolfWatch, 5);
    const auto missions = openQuests<UIGuildQuestGroup_Mission>(QuestTab::GroupMission);
    EXPECT_FALSE(mission(missions)->GetButton->activeSelf());
    EXPECT_TRUE(shows(missions, "1 Commander | Bea | 66.67%"));
    tap(mission(missions)->DetailButton);
    const auto shares = findOne<UIGuildQuestContributionPanel>();
    EXPECT_TRUE(shows(shares, "66.67%") && shows(shares, "33.33%"));
    tap(shares->CloseButton);

    findOne<UIGuildPanel>()->Close();
    // The rank is changed in the server's record alone, so the client has to log in again before
    // its window can offer the claim.
    elm.member(me.cuid())->guild_position = uint32_t(Rank::Commander);
    logIn();
    pass(3);
    const auto again = openQuests<UIGuildQuestGroup_Mission>(QuestTab::GroupMission);
    tap(mission(again)->GetButton);
    EXPECT_TRUE(mission(again)->CompleteSprite->activeSelf());
}

TEST_F(GuildQuests, ACompleteMissionIsOfferedUntilAnotherLeaderHasClaimedIt) {
    practice::Guild& elm = found("Elm");
    practice::Character& bea = join(elm, "Bea", Rank::Master);
    practice::admit(elm, me);
    elm.member(me.cuid())->guild_position = uint32_t(Rank::Commander);
    logIn();
    advance(elm, bea, kWolfWatch, 15);
    const auto missions = openQuests<UIGuildQuestGroup_Mission>(QuestTab::GroupMission);
    // advance() changes the counters but announces nothing, so the notice is sent by hand while
    // the view is open; the button must appear without reopening it.
    me.send(NotiGuildQuestComplete{.QuestTid = kWolfWatch});  // its aims are reached
    pass(0.1f);
    EXPECT_TRUE(mission(missions)->GetButton->activeSelf());
    // Another leader claims on the server, and the player's open view has to follow from what the
    // server sends on.
    bea.client->receive(ReqGuildQuestComplete{.QuestTid = kWolfWatch});
    pass(0.1f);
    EXPECT_FALSE(mission(missions)->GetButton->activeSelf());
    EXPECT_TRUE(mission(missions)->CompleteSprite->activeSelf());
}

TEST_F(GuildQuests, TheFirstLookIsNeverSpared) {
    lead();
    const auto panel = open<UIGuildPanel>();
    pass(0.1f);
    const auto press = [&](UIGuildPanel::eSubGroup tab) {
        tap(panel->ToggleTabs->ToggleDatas[size_t(tab)].Button);
    };
    // No time passes between the presses from here on. Visiting another tab first must not use up
    // the quest tab's first request, while a quick return to it is answered from what is held.
    press(UIGuildPanel::eSubGroup::Storage);
    press(UIGuildPanel::eSubGroup::Quest);
    EXPECT_TRUE(lastSent<ReqGetGuildQestInfo>());
    press(UIGuildPanel::eSubGroup::Main);
    // Without this, lastSent() would still find the request of the first visit.
    sent.clear();
    press(UIGuildPanel::eSubGroup::Quest);
    EXPECT_FALSE(lastSent<ReqGetGuildQestInfo>()) << "the second one is";
}

}  // namespace
}  // namespace halvard
