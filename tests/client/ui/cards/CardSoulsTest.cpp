/*
 * Checks the soul tab, where a held card gives its soul to a slot of the current preset. The
 * constructor sets up three cards and opens the tab, and wear() puts on the soul of a given row.
 * Each test then compares the server's state with the widgets and with the stats that NetData
 * holds for the souls. The buttons go by the server's clock, so that clock is moved on between
 * presses.
 */
#include "client/game/requests/PresetRequests.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/ui/cards/CardGroup_Soul.h"
#include "client/ui/cards/CardSoulWidgets.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "tests/client/ui/cards/CardTest.h"

namespace halvard {
namespace {

constexpr uint32_t kWolf = 39001, kWarden = 39006, kBoar = 39002;  // souls 1, 1 and 2

struct CardSouls : CardTest {
    CardSouls() {
        own({{kWolf, 1}, {kWarden, 1}, {kBoar, 1}});
        const auto panel = open<UIPolymorphPanel>();
        panel->ShowTab(CardPanel::eTab::Soul);
        frames(1);
        group = panel->object()->inChildren<CardGroup_Soul>();
    }

    uint32_t worn(uint32_t slot) const { return wornCard(shapes, slot); }
    // Looked up anew each time, as the rows change with the sub tab.
    std::vector<Ref<CardSoulItem>> rows() const { return group->object()->allInChildren<CardSoulItem>(); }
    void wear(size_t row) {
        tap(rows().at(row)->ChangeButton);
        pass(1);
        afterASecond();
    }
    // The buttons take one press a second, by the clock of the server.
    static void afterASecond() {
        NetData::instance()->SetServerTime(UILogic::serverTime() + TimeSpan::fromSeconds(2));
    }

    Ref<CardGroup_Soul> group;
};

TEST_F(CardSouls, OfHeldCardsFitTheirSlot) {
    ASSERT_EQ(rows().size(), 3u);
    EXPECT_TRUE(shows(rows()[0], "Soul of the grave warden"));  // the higher grade
    // The first slot lists two souls of held cards, and then, greyed out, one whose card is
    // missing.
    EXPECT_TRUE(shows(rows()[2], "[888888]Soul of the lava troll[-]"));
    tap(rows()[2]->ChangeButton);
    EXPECT_EQ(refusal(), "You do not have this card.");

    wear(0);
    EXPECT_EQ(worn(1), kWarden);
    EXPECT_FALSE(NetData::instance()->PolymorphSoulStatusDic.empty());
    EXPECT_TRUE(shows(group->Slots[0], "Soul of the grave warden"));
    tap(rows()[0]->ChangeButton);
    EXPECT_EQ(refusal(), "This soul is in its slot already.");
    // A slot that is taken needs no clearing first: the new soul replaces the old one.
    wear(1);
    EXPECT_EQ(worn(1), kWolf);

    group->SoulSubTabs->OnEventClickToggle(1);
    frames(1);
    wear(0);
    EXPECT_EQ(worn(2), kBoar);
    // Clears the first slot alone, and the soul in the second must stay.
    tap(group->Slots[0]->ClearButton);
    until([&] { return worn(1) == 0; });
    EXPECT_EQ(worn(2), kBoar);
    EXPECT_FALSE(group->Slots[0]->ClearButton->activeSelf());
}

TEST_F(CardSouls, BelongToThePreset) {
    wear(0);
    MClient::ChangePresetIdx(1, {});
    // The other preset has no souls, so both the slot and the stats must be empty until the first
    // preset is back.
    until([&] { return worn(1) == 0; });
    EXPECT_FALSE(group->Slots[0]->Soul->activeSelf());
    EXPECT_TRUE(NetData::instance()->PolymorphSoulStatusDic.empty());
    MClient::ChangePresetIdx(0, {});
    until([&] { return worn(1) != 0; });
    // The stats may come a little after the souls, so they get time to arrive.
    pass(0.5f);
    EXPECT_FALSE(NetData::instance()->PolymorphSoulStatusDic.empty());
}

TEST_F(CardSouls, LeaveAllSlotsAtOnce) {
    tap(group->AllReleaseButton);
    EXPECT_EQ(refusal(), "All slots are empty already.");
    // The refused tap was a press as well, and wear() would otherwise follow it within the same
    // second.
    afterASecond();
    wear(0);
    group->SoulSubTabs->OnEventClickToggle(1);
    frames(1);
    wear(0);
    tap(group->AllReleaseButton);
    until([&] { return worn(1) == 0 && worn(2) == 0; });
    EXPECT_EQ(toast(), "All slots are empty now.");
}

TEST_F(CardSouls, WhatTheServerKeepsIsNotToldToBeOut) {
    wear(0);
    // The soul stays in its slot after the refusal, so the message that all slots are empty would
    // be untrue.
    refuse<ReqPolymorphSoulUnEquip>();
    tap(group->AllReleaseButton);
    pass(1);
    EXPECT_NE(worn(1), 0u);
    EXPECT_NE(toast(), "All slots are empty now.");
}

}  // namespace
}  // namespace halvard
