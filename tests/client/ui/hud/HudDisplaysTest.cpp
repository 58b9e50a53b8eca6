// The minimap, the buff icons, the banner of mockeries and the drop counters.

#include "client/base/EventListner.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/PvpEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/pvp.h"
#include "client/net/protocol/skills.h"
#include "client/ui/buffs/PopupBuffPanel.h"
#include "client/ui/hud/UIBuffInfoPopup.h"
#include "client/ui/hud/field/HUDTeaseEvent.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/ui/hud/field/UIMinimapPanel.h"
#include "client/ui/hud/frame/HudStatus.h"
#include "client/ui/hud/overhead/DropCounters.h"
#include "client/world/skills/SkillLogic.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using HudDisplays = HudFieldTest;

TEST_F(HudDisplays, TheMinimapFollowsTheCharacterAndMarksWhoIsNear) {
    const auto map = part<UIMinimapPanel>();
    const auto party = PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
    // Only 71 may get a marker: the first is the player himself, 72 is in another stage and 73 is
    // too far off at 30.
    const struct {
        uint64_t cuid;
        uint32_t stage;
        float x;
    } members[] = {{me.cuid(), meadow, 0}, {71, meadow, 9}, {72, cave, 3}, {73, meadow, 30}};
    for (const auto& [cuid, stage, x] : members) {
        const auto member = party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>());
        member->Cuid = cuid, member->StageId = stage, member->Positioninfo = makeRec<PositionInfo>();
        member->Positioninfo->x = x, member->Positioninfo->z = 30;
    }
    pass(0.3f);
    EXPECT_NEAR(map->UITex->uvRect.center().y, 0.65f, 0.01f);
    // The marker is read by index next, so a wrong count has to end the test here.
    ASSERT_EQ(map->Items.size(), 1u);
    EXPECT_NEAR(map->Items[0]->object()->localPosition().x, 49, 1);  // a quarter of the window

    for (int taps = 0; taps < 5; ++taps) tap(map->PlusButton);
    party->PartyPlayerInfoList.clear();
    pass(0.3f);
    EXPECT_NEAR(map->UITex->uvRect.size().x, 0.14f, 0.001f);
    // The marker of a member who left is switched off but stays in Items, so the index is still
    // valid.
    EXPECT_FALSE(map->Items[0]->object()->activeSelf());
}

TEST_F(HudDisplays, AMapWithoutASizeIsBlank) {
    // A size of 0.4 has to count as no size, even though a picture is named.
    const TestRows stages(StageLowData::StageInfoInfoList,
                          R"([{"TID_ui": 200, "MiniMapResource_c": "Map_Meadow", "MiniMapSize_f": 0.4}])");
    const auto map = part<UIMinimapPanel>();
    // The panel already took its map from the old row. Switching it off and on makes it read the
    // stage again.
    map->setEnabled(false);
    map->setEnabled(true);
    EXPECT_FALSE(map->UITex->object()->activeSelf());
}

TEST_F(HudDisplays, ABuffShowsItsIconAndItsDetails) {
    constexpr uint32_t cry = 19202;
    // The server has to know the skill as learnt before the client uses it.
    me.saved.listCharacterSkillInfo.emplace_back(makeRec<CharacterSkillInfo>())->SkillTid = cry;
    SkillLogic::ServerUseSkill(cry, 0, false, 0, false);
    const auto& icons = part<HudBuffGrid>()->Icons;
    // The icon comes with the server's answer, not with the call.
    until([&] { return icons[0]->ParentObject->activeSelf(); });
    EXPECT_EQ(icons[0]->BuffSprite->spriteName, "skill_cry");
    EXPECT_FALSE(icons[1]->ParentObject->activeSelf());

    EXPECT_EQ(open<UIBuffInfoPopup>({cry})->BuffTimeLabel->text(), "60s");
    EXPECT_EQ(open<UIBuffInfoPopup>({19203u})->BuffTimeLabel->text(), "Permanent");
    // For an unknown buff no popup is opened, so open gives back an empty Ref.
    EXPECT_FALSE(open<UIBuffInfoPopup>({0u}));
}

TEST_F(HudDisplays, TheListOfBuffsAlsoOpensWithoutBuffs) {
    const auto status = part<HudStatus>();
    // Without buffs their own button takes no touches, so the list is reached through BonusButton.
    EXPECT_FALSE(status->BuffButton->get<TouchArea>()->enabled());
    tap(status->BonusButton);
    EXPECT_TRUE(findOne<PopupBuffPanel>());
    // The list is changed directly in the store, so the event has to be fired for the button to
    // follow.
    EventStore::instance()->HotTimeEventList = {19001};
    fire(BuffUpdateEvent);
    EXPECT_FALSE(status->BonusButton->activeSelf());
}

TEST_F(HudDisplays, MockeriesShowInTurn) {
    const auto feed = part<HUDTeaseEvent>();
    // Short enough for passes of 0.6 seconds to step through the queue: the first message at 0.6,
    // the second at 1.2 and nothing at 1.8.
    feed->ShowDuration = 0.5f;
    const auto mockery = makeRec<NotiPvpMockeryToTarget>();
    mockery->baseNotiPvpMockery = makeRec<BaseNotiPvpMockery>();
    mockery->baseNotiPvpMockery->strSenderNickName = "Bea";
    mockery->baseNotiPvpMockery->strTargetNickName = "Ragna";
    mockery->strMessage = "[b]Ha";
    fire(PVPMessageShowEvent, mockery);
    // Added while the first is still due, so it has to wait its turn instead of replacing it.
    feed->AddMessage("second", "");
    pass(0.6f);
    EXPECT_TRUE(shows(feed, "Ragna was taunted by Bea."));
    // The sender's [b] stays as typed, between the colour codes put around the message.
    EXPECT_EQ(feed->TeaseLabel->visibleText(), "[fe4040][b]Ha[-]");
    pass(0.6f);
    EXPECT_TRUE(shows(feed, "second"));
    pass(0.6f);
    EXPECT_FALSE(feed->TeaseMsgItem->activeSelf());
}

TEST_F(HudDisplays, GainsOfQuickKillsDoNotLieOverEachOther) {
    // Sorts the heights first, since counters may be found in any order, and then asks for at
    // least 22 between neighbours. Heights of 0, 22 and 40 would fail at the last pair.
    const auto expectApart = [](const auto& counters) {
        std::vector<float> heights;
        for (const auto& counter : counters) heights.push_back(counter->object()->localPosition().y);
        std::ranges::sort(heights);
        for (size_t i = 1; i < heights.size(); ++i) EXPECT_GE(heights[i] - heights[i - 1], 22) << i;
    };
    // Covers gains in the same frame, gains shortly after, and a longer pause in which the older
    // counters have moved on.
    for (float pause : {0.f, 0.3f, 1.2f}) {
        hero()->marks.TakeExp(14);
        hero()->marks.TakeFlorin(143);
        expectApart(findAll<DropCountAniUI>());
        expectApart(findAll<DropItemAniUI>());
        pass(pause);
    }
    // The counters are now about 1.5, 1.5 and 1.2 seconds old, so all three still show and can be
    // compared once more.
    EXPECT_EQ(findAll<DropItemAniUI>().size(), 3u);
    expectApart(findAll<DropCountAniUI>());
    expectApart(findAll<DropItemAniUI>());
}

TEST_F(HudDisplays, DropCountersAreReusedWithoutTheirOldIcon) {
    constexpr uint32_t unknownCoin = 77;
    hero()->marks.TakeFlorin(1250);
    hero()->marks.TakeFlorin(3);
    const auto counters = findAll<DropItemAniUI>();
    ASSERT_EQ(counters.size(), 2u);
    EXPECT_EQ(counters[0]->CountLabel->text(), "1,250");
    // Longer than a counter lives. It is then hidden, not destroyed, so the Refs in counters stay
    // good.
    pass(2.1f);
    EXPECT_FALSE(findOne<DropItemAniUI>());
    // This takes up the first counter again. The coin has no icon, so the one left from the
    // florins has to be switched off.
    hero()->marks.TakeDungeonCoin(unknownCoin, 2);
    EXPECT_EQ(counters[0]->CountLabel->text(), "2");
    EXPECT_FALSE(counters[0]->ItemSprite->object()->activeSelf());
}

}  // namespace
}  // namespace halvard
