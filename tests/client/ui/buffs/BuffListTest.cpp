/*
 * Checks the lists of running buffs, both the functions that gather them and the popup that shows
 * them. Tests put buff records into the hero's controller with bless(), give tables a few rows of
 * their own through TestRows, and set the server's clock by hand, because the end of a buff is a
 * time on that clock. They then read the entries straight from passingBuffs() and lastingBuffs(),
 * or open the popup and look at its rows.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stats.h"
#include "client/ui/buffs/PopupBuffDetailPanel.h"
#include "client/ui/buffs/PopupBuffPanel.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/skills/BuffController.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct BuffList : HudFieldTest {
    static constexpr uint32_t cry = 19202;

    // The end is stored as an absolute server time in text form, so a negative number of seconds
    // makes a buff that is over when it is set. The controller keeps this very record: what a test
    // changes in the returned one shows up in the lists.
    Rec<BuffInfo> bless(uint32_t buff, uint32_t id, double seconds = 60) {
        const auto record = makeRec<BuffInfo>();
        record->ActiveType = true;
        record->BuffTid = buff;
        record->BuffBuid = id;
        record->BuffEndDT = (now() + TimeSpan::fromSeconds(seconds)).text();
        hero()->buffController->SetBuff(record);
        return record;
    }
    static DateTime now() { return NetData::instance()->ServerTime(); }
    // Moves the server's clock and runs no frames, so a test that looks at the popup calls pass()
    // afterwards to let the rows catch up.
    static void wait(double seconds) {
        NetData::instance()->SetServerTime(now() + TimeSpan::fromSeconds(seconds));
    }
    static std::vector<std::string> names(const std::vector<BuffItemInfo>& entries) {
        std::vector<std::string> names;
        for (const auto& entry : entries) names.push_back(entry.Name);
        return names;
    }
    static std::vector<Ref<PopupBuffItem>> rows() {
        return findOne<PopupBuffPanel>()->BuffGrid->GetItemList<PopupBuffItem>();
    }
};

TEST_F(BuffList, BonusHoursEndWithTheirDayOrTheirEvent) {
    // An entry ends at the daily hour or with its event, whichever comes first. At noon on 4 May,
    // row 1 ends at 22:00 that day though its event runs until the 9th. Row 2 ends at 20:00, when
    // its event does. Row 3 has 0 as its hour, which sets no daily end, so the event's own end
    // counts.
    const TestRows hours(HotTimeEventScheduleLowData::HotTimeEventScheduleInfoList, R"([
        {"TID_ui": 1, "ApplyEndDate_c": "2030-05-09 00:00:00", "ApplyEndTime_ui": 220000},
        {"TID_ui": 2, "ApplyEndDate_c": "2030-05-04 20:00:00", "ApplyEndTime_ui": 220000},
        {"TID_ui": 3, "ApplyEndDate_c": "2030-05-09 00:00:00", "ApplyEndTime_ui": 0}])");
    NetData::instance()->SetServerTime(DateTime(2030, 5, 4, 12));
    // Number 99 has no row and must be left out without harm. The rest come back as 1, 2, 3
    // although they are listed as 3, 2, 1.
    EventStore::instance()->HotTimeEventList = {3, 99, 2, 1};
    std::vector<std::string> ends;
    // Without a hero there are no buffs to gather, so these entries come from the events alone.
    for (const auto& entry : passingBuffs(nullptr)) ends.push_back(entry.BuffTime.text());
    EXPECT_EQ(ends, (std::vector<std::string>{"2030-05-04 22:00:00", "2030-05-04 20:00:00",
                                              "2030-05-09 00:00:00"}));
}

TEST_F(BuffList, WhatRanOutOnTheWayToAnotherMapIsOver) {
    const TestRows buffs(SkillLowData::BuffInfoList,
                         R"([{"TID_ui": 1, "BuffGroup_ui": 1, "DurationType_b": 1},
        {"TID_ui": 2, "BuffGroup_ui": 2, "DurationType_b": 1}, {"TID_ui": 3, "BuffGroup_ui": 3}])");
    // Buffs 1 and 3 both ended a second ago. Row 3 has no DurationType, though, so its end must be
    // disregarded.
    bless(1, 1, -1);
    bless(2, 2);
    bless(3, 3, -1);  // lasts
    // The end of loading is what clears out the expired buffs. Buff 1 goes, and 2 and 3 stay.
    receive(ResLoadingComplete());
    EXPECT_EQ(hero()->buffController->Buffs.size(), 2u);
}

TEST_F(BuffList, HarmComesFirstAndEachBuffIsOnItsTab) {
    const TestRows buffs(SkillLowData::BuffInfoList, R"([
        {"TID_ui": 1, "BuffGroup_ui": 1, "Name_ui": 1001, "DurationType_b": 1, "BuffListDisplayType_b": 1},
        {"TID_ui": 2, "BuffGroup_ui": 2, "Name_ui": 1002, "DurationType_b": 1, "BuffListDisplayType_b": 1,
         "ActionType_ui": 1024},
        {"TID_ui": 3, "BuffGroup_ui": 3, "Name_ui": 1003, "DurationType_b": 1, "BuffListDisplayType_b": 1,
         "ActionType_ui": 16384},
        {"TID_ui": 4, "BuffGroup_ui": 4, "Name_ui": 1004, "BuffListDisplayType_b": 1},
        {"TID_ui": 5, "BuffGroup_ui": 5, "Name_ui": 1005, "DurationType_b": 1},
        {"TID_ui": 320010101, "BuffGroup_ui": 6, "Name_ui": 1000, "BuffListDisplayType_b": 1}])");
    // The ids run from 9 down to 5 while the table numbers go up, so an order by the one can be
    // told from an order by the other.
    for (uint32_t tid : {1, 2, 3, 4, 5}) bless(tid, 10 - tid);
    // This one has no DurationType, like buff 4, and is still expected among the passing buffs.
    bless(320010101, 20);
    EXPECT_EQ(names(passingBuffs(hero())),
              (std::vector<std::string>{"Archer", "All classes", "Warrior", "Paladin"}));
    // Buff 4 lasts because it has no DurationType. Buff 5 has no BuffListDisplayType and appears
    // in neither list.
    EXPECT_EQ(names(lastingBuffs(hero())), (std::vector<std::string>{"Warlock"}));

    give(340010001, 7);
    open<PopupBuffPanel>({hero()});
    // The second row is the buff added last. It shows how many of the item given above are left,
    // where other rows show a time.
    EXPECT_EQ(rows()[1]->BuffTimeLabel->text(), "7 left");
}

TEST_F(BuffList, ABuffTellsWhatItChanges) {
    constexpr uint32_t attack = 7;
    const TestRows buffs(SkillLowData::BuffInfoList, R"([
        {"TID_ui": 1, "BuffGroup_ui": 1, "DurationType_b": 1, "BuffListDisplayType_b": 1, "BuffFunctionValue_j": [1],
         "ConditionBuffAbilityLocaleOnBuffTID_ui": 2, "BuffAbilityLocale_ui": 1001},
        {"TID_ui": 2, "BuffGroup_ui": 2}])");
    const TestRows values(SkillLowData::BuffStatValueInfoList,
                          R"([{"TID_ui": 1, "StatType_ui": 7, "StatValue_i": 3}])");
    // Gathers the list anew at each call, so a change to the record needs no refresh before it is
    // read.
    const auto contents = [&] { return passingBuffs(hero()).at(0).BuffContents; };
    // The expected text goes through the game's own formatter, so the test depends on the numbers
    // and not on colour codes.
    const auto plus = [](int32_t value) {
        return UIFormula::GetSkillContinuanceTextValueColor(
            UIFormula::GetDefaultStatInfoTextInfo(attack, value), eGetSkillContinuanceType::BuffPanel);
    };
    const auto record = bless(1, 1);
    EXPECT_EQ(contents(), plus(3));
    // From here the record brings a value of its own for the same stat. It replaces the 3 of the
    // table and is not added to it: the text tells 5, not 8.
    const auto told = record->StatModifyInfo.emplace_back(makeRec<StatValueInfo>());
    told->StatType = attack;
    told->StatValue = 5;
    EXPECT_EQ(contents(), plus(5)) << "the server knows better than the table";
    // Row 1 names buff 2 as the condition for its extra text. Once buff 2 runs, text 1001 follows
    // on a new line, and buff 2 gets no say in the stats.
    bless(2, 2);
    EXPECT_EQ(contents(), plus(5) + "\nPaladin") << "another buff adds to it";
}

TEST_F(BuffList, ACollectionTellsAllItsStats) {
    // Three stats must become one entry of three lines, hence the two line breaks counted below.
    NetData::instance()->PetPointStatusDic = {{22, 5.f}, {7, 2.f}, {37, 1.f}};
    const auto entries = lastingBuffs(nullptr);
    ASSERT_EQ(entries.size(), 1u);
    EXPECT_EQ(entries[0].Name, "Puppet points");
    EXPECT_EQ(std::ranges::count(entries[0].BuffContents, '\n'), 2);
}

TEST_F(BuffList, ABuffRunsOutOnceAndClosesItsDetails) {
    bless(cry, 1);
    open<PopupBuffPanel>({hero()});
    pass(0.2f);
    const auto row = rows().at(0);
    EXPECT_EQ(row->BuffTimeLabel->color, theme::plain);
    tap(row->DetailButton);
    EXPECT_TRUE(shows(findOne<PopupBuffDetailPanel>(), "Battle Cry"));
    // The buff was given 60 seconds, so about five remain, and the time must turn to the warning
    // colour.
    wait(55);
    pass(0.2f);
    EXPECT_EQ(row->BuffTimeLabel->color, theme::bad);

    int told = 0;
    // Kept under a name because RemoveEvent() has to be given the same action that was registered.
    const Action<> count = [&] { ++told; };
    EventListner::instance().RegisterListner(BuffUpdateEvent, count);
    // Now 61 seconds have gone by. The frames run for more than a second after that, which would
    // show if the update were raised again and again.
    wait(6);
    pass(1.2f);
    EXPECT_FALSE(findOne<PopupBuffDetailPanel>());
    EXPECT_EQ(row->BuffTimeLabel->text(), "-") << "until the server takes it away";
    EXPECT_EQ(told, 1);
    // The action refers to a local counter and the listener registry outlives the test, so leaving
    // it registered would let a later event write to a dead variable.
    EventListner::instance().RemoveEvent(BuffUpdateEvent, count);
}

}  // namespace
}  // namespace halvard
