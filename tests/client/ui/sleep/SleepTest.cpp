/*
 * Checks the sleep screen, which dims the game and sums up what the hero gains meanwhile. The sums
 * are tested without the screen, from a drop message and the experience at the start. The other
 * tests open the screen and let time pass, as blows, taps, level-ups and changes of the HUD act
 * differently shortly after opening, during sleep and while waking.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/rules/sleep/SleepGains.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/services/Hud.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/world/units/UnitEvents.h"
#include "engine/ui/Panel.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

constexpr uint32_t money = 101010001, pelt = 902100062;

using Sleep = PlayTest;

Rec<ItemInfo> stack(uint32_t tid, uint64_t count) {
    const auto record = makeRec<ItemInfo>();
    record->Tid = tid;
    record->Cnt = count;
    return record;
}

TEST_F(Sleep, StacksGrowAndPiecesStayApart) {
    NotiMonsterDrop drop;
    drop.listItemInfo = {stack(money, 100), stack(pelt, 2), stack(money, 50), stack(pelt, 3)};
    const auto limited = drop.listUniqueItemInfo.emplace_back(makeRec<UniqueItemInfo>());
    limited->item_id = pelt;
    limited->unique_item_gsn = 7;
    for (int i = 0; i < 2; ++i)
        drop.listEquipmentInfo.emplace_back(makeRec<EquipmentInfo>())->Tid = 902100002;
    SleepGains gains;
    gains.add(drop);
    EXPECT_EQ(gains.money, 150);
    // Four things: one pile of 2 + 3 pelts, the time-limited pelt with the same item id, and two
    // equal pieces of equipment. Money is summed apart and takes no place.
    ASSERT_EQ(gains.things.size(), 4);
    EXPECT_EQ(gains.things[2]->ItemCount, 5) << "the time-limited one is another kind of thing";
}

TEST_F(Sleep, ExperienceMayBeLost) {
    auto& exp = NetData::instance()->MainUserInfo->ullExp;
    exp = 50;
    // The experience at this moment is the start to compare with. Dropping from 50 to 40 gives a
    // negative share.
    const SleepGains gains;
    exp = 40;
    EXPECT_LT(*gains.expPercent(), 0);
    // With a single level in the table there is no next one to measure against, so the result is 0
    // and not a division by nothing.
    const TestRows top{ExpLowData::ExpInfoList, R"([{"Level_ui": 1}])"};
    EXPECT_EQ(*gains.expPercent(), 0);
}

TEST_F(Sleep, OnlyALaterBlowWakesThePlayer) {
    const auto screen = open<SleepModePanel>();
    // A blow right after falling asleep is ignored. The same event 2.1 s later closes the screen,
    // which empties the reference.
    fire(SleepModeBattleActive);
    pass(2.1f);
    EXPECT_TRUE(screen);
    fire(SleepModeBattleActive);
    pass(1);
    EXPECT_FALSE(screen);
}

TEST_F(Sleep, WhoeverTapsOnDoesNotReturnHome) {
    const auto screen = open<SleepModePanel>();
    // A tap this early may still belong to the one that opened the screen, so it does nothing, not
    // even refuse. A second later the button works, and the missing scroll is told.
    tap(screen->ReturnHomeObj);
    EXPECT_EQ(refusal(), "");
    pass(1);
    tap(screen->ReturnHomeObj);
    EXPECT_EQ(refusal(), "You have no return scroll.");
}

TEST_F(Sleep, ANewLevelWaitsForThePlayerToWake) {
    const auto screen = open<SleepModePanel>();
    me.gainExp(1000);
    // The level is gained during sleep, but its panel is held back until the screen closes.
    pass(3);
    EXPECT_FALSE(findOne<LevelUpPanel>());
    tap(screen->CloseButton);
    until([] { return bool(findOne<LevelUpPanel>()); });
}

TEST_F(Sleep, TheHudOfAnotherStageIsDarkToo) {
    gallery::mountContent();
    UIMgr::ShowHUDPanel(true);
    const auto screen = open<SleepModePanel>();
    // This is the HUD's opacity, so 0 is dark. The panel is fetched on each call because it is
    // replaced below.
    const auto darkness = [] { return UIMgr::HUDPanel()->get<Panel>()->alpha(); };
    pass(0.1f);
    EXPECT_EQ(darkness(), 0);
    UIMgr::DestroyHUDPanel();
    frames(1);
    UIMgr::ShowHUDPanel(true);
    // The new HUD starts lit and must be found and darkened while the screen is already open.
    pass(1.1f);
    EXPECT_EQ(darkness(), 0);
    screen->Close();
    frames(1);
    EXPECT_EQ(darkness(), 1);
}

TEST_F(Sleep, TheHudStaysLitWhileThePlayerWakes) {
    gallery::mountContent();
    UIMgr::ShowHUDPanel(true);
    const auto screen = open<SleepModePanel>();
    pass(0.8f);
    screen->StartClose();
    pass(0.4f);
    // The screen has to be there still, or the lit HUD would prove nothing. The waits add up to
    // 1.2 s, time enough for a new HUD to be darkened in the test before; once waking has begun
    // that must not happen.
    ASSERT_TRUE(screen);
    EXPECT_EQ(UIMgr::HUDPanel()->get<Panel>()->alpha(), 1);
}

}  // namespace
}  // namespace halvard
