// The guild, from finding one to running it.

#include "client/net/protocol/guild.h"
#include "client/game/requests/GuildRaidRequests.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/HUDPanel.h"
#include "client/spare/ui/guild/UIGuildLinkPanel.h"
#include "client/ui/guild/joining/UIGuildCreatePanel.h"
#include "client/ui/guild/joining/UIGuildMarkPanel.h"
#include "client/ui/guild/members/UIGuildJoinPanel.h"
#include "client/ui/guild/members/UIGuildLegionAppointPanel.h"
#include "client/ui/guild/members/UIGuildLegionMangerPanel.h"
#include "client/ui/guild/members/UIGuildManagerPanel.h"
#include "client/ui/guild/quests/UIGuildGroup_Quest.h"
#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"
#include "client/ui/guild/quests/UIGuildQuestGroup_Mission.h"
#include "client/ui/guild/storage/UIGuildDivisonPanel.h"
#include "client/ui/guild/storage/UIGuildGroup_Storage.h"
#include "client/ui/guild/storage/UIGuildStorageBuyPanel.h"
#include "client/ui/guild/storage/UIGuildStorageContributionPanel.h"
#include "client/ui/guild/storage/UIGuildStorageDivisonCalculatorPanel.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Inven.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Sell.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_WaitingReceive.h"
#include "client/ui/guild/storage/UIGuildStorageSellCalculatorPanel.h"
#include "client/ui/guild/window/UIGuildAlertPanel.h"
#include "client/ui/guild/window/UIGuildAttendRewardPanel.h"
#include "client/ui/guild/window/UIGuildBenefitPanel.h"
#include "client/ui/guild/window/UIGuildDonationPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Finger.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"

namespace halvard::gallery {
namespace {

using practice::Character;
using practice::Guild;
using Legion = eGuildLegion;
using Rank = eGuildPosition;

// The player's own character, who founds the guild below and sends the requests that a guild's
// master makes.
Character& founder() {
    return practice::Play::instance()->me();
}

Character& newcomer(const char* name, uint32_t classTid) {
    return practice::Play::instance()->server().bringIn(name, classTid);
}

// A guild of the third level with members in two legions and the reserve. Its screen has opened.
Routine foundGuild() {
    using namespace eCharacterClassType;
    // The reserve goes with NoAssign, and both legions have holders of a rank, so the member
    // screens have something of each kind to show. An empty comment is sent like the others.
    constexpr struct {
        const char *name, *comment;
        uint32_t classTid;
        Rank position;
        Legion legion;
    } members[] = {{"Bea", "Evenings only", ARCHER, Rank::Commander, Legion::Legion2},
                   {"Corvin", "", PALADIN, Rank::Soldier, Legion::Legion1},
                   {"Dagny", "Looking for a staff", WARLOCK, Rank::Soldier, Legion::Legion1},
                   {"Edda", "", SORCERESS, Rank::Soldier, Legion::Legion2},
                   {"Falk", "New here", WARRIOR, Rank::NoAssign, Legion::Reserve},
                   {"Gerda", "", ARCHER, Rank::NoAssign, Legion::Reserve}};
    // JoinType 0 lets the members below join at once. With 1, as showApplicants sets it later, a
    // newcomer has to apply.
    founder().client->receive(
        ReqGuildCreate{.GuildName = "Oakheart",
                       .JoinType = 0,
                       .MarkIconId = 40003,
                       .MarkBackId = 40101,
                       .IntroduceMsg = "We share what we find, and nobody walks alone."});
    // The founding must be complete when receive returns, because the result of guildOf is used
    // here without a check.
    Guild& guild = *practice::guildOf(founder());
    guild.gainExp(230);
    guild.info().GuildNoticeMsg = "The cave on Friday at eight. Bring a torch.";
    // The hostile guild has to exist on the server already, as the search result is used
    // unchecked. meetInTheVillage relies on this hostility.
    practice::setHostile(guild, *practice::findGuild(guild.server, std::string_view(practice::kHostileGuild)),
                         true);
    // The order inside the loop matters: a character joins first, and only then can there be a
    // comment, a post or a member record to fill in.
    for (const auto& [name, comment, classTid, position, legion] : members) {
        Character& member = newcomer(name, classTid);
        member.client->receive(ReqGuildJoin{.GuildGsn = guild.gsn()});
        member.client->receive(ReqGuildCommentModify{.Comment = comment});
        founder().client->receive(ReqGuildMemberAppoint{
            .TargetCuid = member.cuid(), .Position = uint32_t(position), .Legion = uint32_t(legion)});
        const auto record = guild.member(member.cuid());
        // The figures are derived from the character's id, so they differ between members yet stay
        // the same for the same id. An id of 12 gives 84 % 40 = 4 for the week and 372 % 900 = 372
        // in total.
        record->weekly_contribution = member.cuid() * 7 % 40;
        record->total_contribution = member.cuid() * 31 % 900;
    }
    // Gerda leaves last, when she has joined and been placed, so that the list also holds a member
    // who is away.
    newcomer("Gerda", ARCHER).client->logOut();
    co_await seconds(0.6f);
    // Waits until the messages caused by all these requests have gone, or they would cover the
    // screens that follow.
    co_await toastsGone();
}

// foundGuild has to run first, for it leaves the guild's panel open and findOne needs it. The
// tab's handler is called directly with the enum's number, without a click on the screen.
Routine showTab(UIGuildPanel::eSubGroup tab) {
    co_await foundGuild();
    findOne<UIGuildPanel>()->ToggleTabs->OnEventClickToggle(int32_t(tab));
    co_await seconds(0.6f);
}

Routine showMembers() {
    co_await showTab(UIGuildPanel::eSubGroup::Manager);
}
Routine showGuildRanking() {
    co_await showTab(UIGuildPanel::eSubGroup::Rank);
}

// The quests, to which everybody has contributed
template <UIGuildGroup_Quest::eSubTabs tab>
Routine showQuests() {
    co_await foundGuild();
    Guild& guild = *practice::guildOf(founder());
    // Asking for the quests first makes the server fill in the guild's list, which the lines below
    // then change in place. An empty list would leave nothing to contribute to.
    founder().client->receive(ReqGetGuildQestInfo{.GuildGsn = guild.gsn()});
    auto& quests = guild.extra<ResGetGuildQestInfo>();
    for (const auto& quest : quests.listGuildQuestInfo) {
        // Quest 40312 gets a fixed 20. The others land between 7 and 15: for 40313 the remainder
        // is 2, which makes 9.
        quest->quest_progress_1 = quest->quest_id == 40312u ? 20 : quest->quest_id % 9 + 7;
        for (const char* name : {"Bea", "Corvin", "Edda"}) {
            // The new record is already in the list when its fields are set; share is a handle to
            // it, not a separate copy.
            const auto share = quests.listGuildQuestMemberInfo.emplace_back(makeRec<GuildQuestMemberInfo>());
            share->unit_gsn = founder().server.character(name)->cuid();
            share->quest_id = quest->quest_id, share->quest_type = quest->quest_type;
            // The share depends on the member's id alone, so one member gives the same to each
            // quest. An id of 8 gives 40 % 11 = 7, and the range is 0 to 10.
            share->quest_progress_1 = uint32_t(*share->unit_gsn * 5 % 11);
        }
    }
    co_await seconds(0.3f);
    // The tab is opened after the numbers are in place. Its own sub tabs are looked up only half a
    // second later, once the group is on the screen.
    findOne<UIGuildPanel>()->ToggleTabs->OnEventClickToggle(int32_t(UIGuildPanel::eSubGroup::Quest));
    co_await seconds(0.5f);
    findOne<UIGuildGroup_Quest>()->SubTabs->OnEventClickToggle(int32_t(tab));
    co_await seconds(0.3f);
}
Routine showQuestShares() {
    co_await showQuests<UIGuildGroup_Quest::eSubTabs::GroupMission>();
    // Takes the first mission found; the shares entered by showQuests are what its detail button
    // leads to.
    click(findOne<UIGuildQuestGroup_MissionItem>()->DetailButton);
    co_await seconds(0.3f);
}

// One raid runs, one has been won, and the third is for greater guilds.
Routine showRaids() {
    co_await foundGuild();
    // Comes on top of the 230 points from foundGuild.
    practice::guildOf(founder())->gainExp(200);
    // Puts the raid straight into the client's store, without a request to the server, so it must
    // happen before the tab is opened. The two offsets decide the state: 40401 was opened at -400
    // and last cleared at -90000, long before, so it still runs. 40402 was opened at -600 and
    // cleared at -300, after the opening, so it is won.
    const auto raid = [](uint32_t tid, double opened, double cleared) {
        DungeonStore::instance()->AddGuildDungeonInfo(
            makeRec<GuildDungeonInfo>(GuildDungeonInfo{.stage_id = tid,
                                                       .raid_open_dt = practice::Server::date(opened),
                                                       .raid_clear_dt = practice::Server::date(cleared)}));
    };
    raid(40401, -400, -90000);
    raid(40402, -600, -300);
    findOne<UIGuildPanel>()->ToggleTabs->OnEventClickToggle(int32_t(UIGuildPanel::eSubGroup::Raid));
    co_await seconds(0.5f);
}

// Before the boss, with companions who have come along
Routine fightRaidBoss() {
    // Two different numbers are needed: the raid's for opening it, the stage's for the teleport
    // and for telling when the player has arrived.
    constexpr uint32_t raid = 40401, stage = 40411;
    co_await foundGuild();
    // The guild's panel would otherwise cover the fight.
    findOne<UIGuildPanel>()->Close();
    Character& me = founder();
    const uint64_t guild = practice::guildOf(me)->gsn();
    // Companions who belong to a guild already are passed over; the others join this one before
    // the invitation goes out.
    for (const Character* companion : practice::companionsOf(me.server))
        if (!practice::guildOf(*companion)) companion->client->receive(ReqGuildJoin{.GuildGsn = guild});
    me.gain(practice::kMoney, 1000);
    // The raid is created, then the guild invited, then the dungeon opened. The pauses let one
    // step take effect before the next, and the teleport waits until the dungeon has had five
    // seconds to open.
    MClient::GuildRaidCreate(guild);
    co_await seconds(0.3f);
    MClient::GuildRaidInvitation(guild);
    me.client->receive(ReqGuildDungeonOpen{.DungeonTid = raid});
    co_await seconds(5);
    me.teleport(stage, {0, 0, 12});
    // The stage pointer is tested first because the character may be between stages while the
    // teleport is under way.
    const auto isThere = [&me] { return me.stage && me.stage->tid == stage; };
    co_await until(isThere);
    // Leaves time for the companions to arrive and the fight to begin.
    co_await seconds(7);
}

// The storage, after a purchase that the guild's master has not settled yet
template <UIGuildGroup_Storage::eSubTabs tab>
Routine showStorage() {
    co_await showTab(UIGuildPanel::eSubGroup::Storage);
    // Puts two goods up for sale. The first kind, 901000001, is also the one chooseGood looks for
    // in the stock.
    founder().client->receive(ReqGuildStorageItemSell{
        .ItemType = 2, .ItemTid = 901000001, .ullItemCount = 3, .ullCostItemCnt = 60});
    founder().client->receive(ReqGuildStorageItemSell{
        .ItemType = 2, .ItemTid = 902100061, .ullItemCount = 10, .ullCostItemCnt = 400});
    // The purchase below reads the first offer from the client's own store, so the server's answer
    // has to arrive before that. With no offer in the store, index 0 would be out of range.
    co_await seconds(0.3f);
    Character& bea = *founder().server.character("Bea");
    // The buyer gets her money before she buys.
    bea.gain(practice::kMoney, 1000);
    bea.client->receive(ReqGuildStorageItemBuy{
        .Gsn = *GuildStorageStore::instance()->listGuildStorageSellInfo[0]->guild_storage_sell_gsn});
    // The storage tab is already open from showTab. It is left for the main tab and entered again,
    // so that it opens anew with the purchase made; only then is the sub tab chosen.
    findOne<UIGuildPanel>()->ToggleTabs->OnEventClickToggle(int32_t(UIGuildPanel::eSubGroup::Main));
    co_await seconds(3.1f);
    findOne<UIGuildPanel>()->ToggleTabs->OnEventClickToggle(int32_t(UIGuildPanel::eSubGroup::Storage));
    co_await seconds(0.3f);
    findOne<UIGuildGroup_Storage>()->SubTabs->OnEventClickToggle(int32_t(tab));
    co_await seconds(0.5f);
}

Routine chooseGood() {
    co_await showStorage<UIGuildGroup_Storage::eSubTabs::Inven>();
    // Looks through the slots for the kind of item and clicks the matching ones. If there is none,
    // nothing is chosen, and offerGood would press the sell button without a good.
    for (const auto& slot :
         findOne<UIGuildGroup_Storage>()->object()->allInChildren<UIGuildStorageGroup_InvenItem>())
        if (slot->ItemIcon->ItemTid == 901000001) click(slot->ItemIcon->object());
    co_await seconds(0.3f);
}
Routine offerGood() {
    co_await chooseGood();
    click(findOne<UIGuildStorageGroup_Inven>()->SellButton);
    co_await seconds(0.3f);
}
Routine buyOffer() {
    co_await showStorage<UIGuildGroup_Storage::eSubTabs::Sell>();
    // Opens the first offer on the list, whichever that is.
    click(findOne<UIGuildStorageGroup_SellItem>()->object());
    co_await seconds(0.3f);
}
Routine chooseMembers() {
    co_await showTab(UIGuildPanel::eSubGroup::Storage);
    // The panel is told what to share out by the item's number, here money. One member is then
    // clicked, which leaves a choice made but not yet confirmed.
    open<UIGuildDivisonPanel>({uint32_t(practice::kMoney)});
    co_await seconds(0.3f);
    click(findOne<UIGuildDivisonItem>()->object());
}
Routine shareOut() {
    co_await chooseMembers();
    co_await seconds(0.2f);
    // Goes on from the single choice to the whole list, then presses the button that leads to the
    // calculator. The short waits let the panel take in each click.
    click(findOne<UIGuildDivisonPanel>()->AllSelectButton);
    co_await seconds(0.2f);
    click(findOne<UIGuildDivisonPanel>()->DivisonButton);
    co_await seconds(0.3f);
}
Routine showKillShares() {
    co_await showStorage<UIGuildGroup_Storage::eSubTabs::GetRecord>();
    // Uses the first record on the list and opens who contributed to it.
    click(findOne<UIGuildStorageGroup_GetRecordItem>()->ContributionButton);
    co_await seconds(0.5f);
}

// Over the guild's own screen
template <class Screen>
Routine showPopup() {
    // Fits screens that open without arguments; those that need a member or a mode have routines
    // of their own.
    co_await foundGuild();
    open<Screen>();
    co_await seconds(0.5f);
}

// The name must belong to a character on the server, such as those from foundGuild, since the
// result is used without a check.
uint64_t memberNamed(std::string_view name) {
    return practice::Play::instance()->server().character(name)->cuid();
}

Routine showMenu() {
    co_await showMembers();
    // Falk is in the reserve without a rank, unlike Corvin, whom showAppointment uses and who is a
    // soldier of the first legion.
    open<UIGuildManagerPanel>({memberNamed("Falk")});
}

Routine showAppointment() {
    co_await showMembers();
    open<UIGuildLegionAppointPanel>({memberNamed("Corvin")});
}

Routine chooseMark() {
    // Changing a mark takes an existing guild. foundOne opens the same panel for a new one and so
    // skips this step.
    co_await foundGuild();
    open<UIGuildMarkPanel>({UIGuildMarkPanel::ePanelType::Change});
}

Routine foundOne() {
    open<UIGuildMarkPanel>({UIGuildMarkPanel::ePanelType::Create});
    co_await seconds(0.1f);
}

Routine showApplicants() {
    co_await foundGuild();
    // Set after foundGuild, whose members join without being asked. From here on the two requests
    // below stay open until the master decides.
    practice::guildOf(founder())->info().JoinType = 1;
    for (const char* name : {"Hedda", "Ivar"})
        newcomer(name, eCharacterClassType::WARRIOR)
            .client->receive(ReqGuildRequireAdd{.ullGuildGsn = practice::guildOf(founder())->gsn()});
    // Jora is the opposite case: the guild asks her, so she ends up under the invitations that
    // showInvited turns to. She must be on the server before she can be invited by name.
    newcomer("Jora", eCharacterClassType::SORCERESS);
    founder().client->receive(ReqGuildInvitation{.TargetNickName = "Jora"});
    co_await seconds(0.3f);
    open<UIGuildJoinPanel>();
    co_await seconds(0.5f);
}

Routine showInvited() {
    co_await showApplicants();
    // Index 1 is the panel's second tab; showApplicants leaves the first one showing.
    click(findOne<UIGuildJoinPanel>()->ToggleTab->ToggleDatas[1].Button);
    co_await seconds(0.5f);
}

Routine lookForGuild() {
    open<UIGuildCreatePanel>();
    co_await seconds(0.5f);
}

Routine showOwnApplications() {
    // The player has no guild in this state. The choosy guild has to exist on the server, for the
    // result is used unchecked.
    const auto& choosy = *practice::findGuild(founder().server, std::string_view(practice::kChoosyGuild));
    founder().client->receive(ReqGuildRequireAdd{.ullGuildGsn = choosy.gsn()});
    // The application goes out before the screen opens, so that it is there when the second tab is
    // clicked.
    co_await lookForGuild();
    click(findOne<UIGuildCreatePanel>()->ToggleTab->ToggleDatas[1].Button);
    co_await seconds(0.3f);
}

Routine findEnemies() {
    co_await showPopup<UIGuildAlertPanel>();
    // showPopup has opened the alert panel over the guild's screen; its second tab is chosen here.
    findOne<UIGuildAlertPanel>()->TabToggle->OnEventClickToggle(1);
}

// Members and enemies wear marks on their plates.
Routine meetInTheVillage() {
    co_await foundGuild();
    // Closed so that the village and the plates can be seen.
    findOne<UIGuildPanel>()->Close();
    // Grim is put into the hostile guild directly, without a request. foundGuild has declared that
    // guild an enemy, so he stands for the other side.
    practice::admit(*practice::findGuild(founder().server, std::string_view(practice::kHostileGuild)),
                    newcomer("Grim", eCharacterClassType::ARCHER));
    co_await seconds(1);
}

}  // namespace

// The two HUDPanel states close the guild's panel and show the world, so they are set in the
// village; the link panel at the end asks for no setting. Template routines appear here once for
// each tab or screen they are to show.
GALLERY(
    Guild, state<UIGuildCreatePanel>("", lookForGuild).in(practice::loggedIn),
    state<UIGuildCreatePanel>("applications", showOwnApplications).in(practice::loggedIn),
    state<UIGuildMarkPanel>("founding", foundOne).in(practice::loggedIn),
    state<UIGuildMarkPanel>("change", chooseMark).in(practice::loggedIn),
    state<UIGuildPanel>("", foundGuild).in(practice::loggedIn),
    state<UIGuildPanel>("members", showMembers).in(practice::loggedIn),
    state<UIGuildPanel>("ranking", showGuildRanking).in(practice::loggedIn),
    state<UIGuildPanel>("missions", showQuests<UIGuildGroup_Quest::eSubTabs::GroupMission>)
        .in(practice::loggedIn),
    state<UIGuildPanel>("growth", showQuests<UIGuildGroup_Quest::eSubTabs::GuildGrowth>)
        .in(practice::loggedIn),
    state<UIGuildQuestContributionPanel>("", showQuestShares).in(practice::loggedIn),
    state<UIGuildPanel>("raids", showRaids).in(practice::loggedIn),
    state<HUDPanel>("guild raid boss", fightRaidBoss).in(village),
    state<UIGuildPanel>("stock", chooseGood).in(practice::loggedIn),
    state<UIGuildPanel>("offers", showStorage<UIGuildGroup_Storage::eSubTabs::Sell>).in(practice::loggedIn),
    state<UIGuildPanel>("sales", showStorage<UIGuildGroup_Storage::eSubTabs::Calculator>)
        .in(practice::loggedIn),
    state<UIGuildPanel>("loot", showStorage<UIGuildGroup_Storage::eSubTabs::WaitingReceive>)
        .in(practice::loggedIn),
    state<UIGuildPanel>("kills", showStorage<UIGuildGroup_Storage::eSubTabs::GetRecord>)
        .in(practice::loggedIn),
    state<UIGuildPanel>("sale records", showStorage<UIGuildGroup_Storage::eSubTabs::SellRecord>)
        .in(practice::loggedIn),
    state<UIGuildStorageSellCalculatorPanel>("", offerGood).in(practice::loggedIn),
    state<UIGuildStorageBuyPanel>("", buyOffer).in(practice::loggedIn),
    state<UIGuildDivisonPanel>("", chooseMembers).in(practice::loggedIn),
    state<UIGuildStorageDivisonCalculatorPanel>("", shareOut).in(practice::loggedIn),
    state<UIGuildStorageContributionPanel>("", showKillShares).in(practice::loggedIn),
    state<UIGuildManagerPanel>("", showMenu).in(practice::loggedIn),
    state<UIGuildLegionAppointPanel>("", showAppointment).in(practice::loggedIn),
    state<UIGuildLegionMangerPanel>("", showPopup<UIGuildLegionMangerPanel>).in(practice::loggedIn),
    state<UIGuildJoinPanel>("applications", showApplicants).in(practice::loggedIn),
    state<UIGuildJoinPanel>("invitations", showInvited).in(practice::loggedIn),
    state<UIGuildAlertPanel>("", findEnemies).in(practice::loggedIn),
    state<UIGuildDonationPanel>("", showPopup<UIGuildDonationPanel>).in(practice::loggedIn),
    state<UIGuildAttendRewardPanel>("", showPopup<UIGuildAttendRewardPanel>).in(practice::loggedIn),
    state<UIGuildBenefitPanel>("", showPopup<UIGuildBenefitPanel>).in(practice::loggedIn),
    state<HUDPanel>("guild marks", meetInTheVillage).in(village), state<UIGuildLinkPanel>("", [] {
        open<UIGuildLinkPanel>({std::string("https://groups.example.com/oakheart")});
    }))

}  // namespace halvard::gallery
