#include "client/net/requests/MoveRequests.h"
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/Label.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using NpcTools = HudFieldTest;

TEST_F(NpcTools, TheListLeadsToTheNpcs) {
    const auto list = part<HUDNpcCitizenPanel>();
    appeared(me.stage->spawn(eUnitType::Npc, 14017, {-4, 0, 27}));
    MClient::SetMoveTarget({0, 0, 16}, false);
    until([&] { return away(hero(), {0, 0, 16}) < 1; });
    tap(part<HudZone>()->NpcCitizenButton);
    EXPECT_TRUE(shows(list, "To the village") && shows(list, "To the cave"));
    const auto rows = list->NpcInfoList->GetItemList<HUDNpcCitizenItem>();
    ASSERT_EQ(rows.size(), 2u);
    const auto marked = [&] {
        return std::pair(rows[0]->SelectObject->activeSelf(), rows[1]->SelectObject->activeSelf());
    };
    tap(rows[0]->object());
    tapWorld({0, 0, 17});
    EXPECT_EQ(marked(), std::pair(false, false));

    untilState(UnitState::Idle);
    delay<ReqSetMoveTarget>(0.6);
    tap(rows[1]->object());
    pass(0.5f);
    EXPECT_EQ(marked(), std::pair(false, true));
    until([&] { return away(hero(), {-3, 0, 28}) < 1; });
    until([&] { return marked() == std::pair(false, false); });
}

}  // namespace
}  // namespace halvard
