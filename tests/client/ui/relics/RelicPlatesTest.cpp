/*
 * Plays with relics standing in the field. One test taps their plates and checks that the single
 * popup reports on the relic tapped last; the other lets the hero strike one down for his guild.
 * bring() gives the client's unit, and onServer() leads from it to the creature whose health is
 * changed.
 */
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/relics/WarPossessionOccupationPanel.h"
#include "practice/server/features/Guild.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {

TEST_F(HudFieldTest, ThePopupFollowsTheRelicThatWasTappedLast) {
    constexpr uint32_t spring = 49011, heart = 49012;
    const auto first = bring(spring, {-3, 0, -5}), second = bring(heart, {3, 0, -5});
    const auto tapPlate = [&](const Ref<Unit>& relic) {
        preferences().clear();  // taps count once a second
        for (const auto& plate : findAll<UnitNameUI>())
            if (plate->GetOwner() == relic->object()) tap(plate->InfoSprite);
        return findOne<WarPossessionOccupationPanel>();
    };
    EXPECT_TRUE(shows(tapPlate(first), "Spring of Dawn"));
    const auto popup = tapPlate(second);
    ASSERT_TRUE(shows(popup, "Heart of the Vale"));
    // The popup now belongs to the second relic, so a blow to the first must not set off its
    // alarm.
    onServer(first).hp /= 2;
    pass(1.5f);
    EXPECT_FALSE(popup->RelicItem->AttackAlarmObj->activeSelf());
    onServer(second).hp /= 2;
    pass(1.5f);
    EXPECT_TRUE(popup->RelicItem->AttackAlarmObj->activeSelf());

    // The same holds for vanishing: the popup outlives the first relic and closes with its own.
    me.stage->remove(onServer(first));
    pass(1);
    EXPECT_TRUE(popup->object()->activeSelf());
    me.stage->remove(onServer(second));
    pass(1);
    EXPECT_FALSE(popup->object()->activeSelf());
}

TEST_F(HudFieldTest, TheHeroStrikesARelicDownForHisGuild) {
    // The creature and its record have different numbers. It is brought in by the first, and the
    // store is asked by the second.
    constexpr uint32_t spring = 49011, record = 49001;
    practice::Guild& oak = practice::foundGuild(server, "Oak");
    practice::admit(oak, me);
    NetData::instance()->MainUserInfo->GuildGsn = oak.gsn();
    const auto relic = bring(spring, {0, 0, -4});
    onServer(relic).hp = 12;
    for (int tap = 0; tap < 2; ++tap) {  // the first one only selects it
        tapUnit(relic);
        pass(0.5f);
    }
    const auto holder = [] {
        const auto known = RelicStore::instance()->GetHolyThingInfo(record);
        return known ? *known->guild_gsn : 0;
    };
    until([&] { return holder() == oak.gsn(); });
    // Once the relic belongs to his own guild, the hero has to let go of it as a target, though it
    // can still be used.
    until([] { return !hero()->targets.AttackTargetUnit(); });  // which he may attack no more
    EXPECT_TRUE(relic->Usable());
}

}  // namespace halvard
