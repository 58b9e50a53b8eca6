// Which bosses stand in the world, and the badge for it.

#include "client/game/rules/dungeons/FieldBosses.h"

#include "client/data/tables/MonsterLowData.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/BossStore.h"

namespace halvard {

bool hasSpawned(uint32_t boss) {
    const auto& timetable = BossStore::instance()->BossSpawnDT;
    const auto entry = timetable.find(boss);
    // A boss without an entry has not spawned, and one whose time is exactly now has.
    return entry != timetable.end() && entry->second.SpawnDT <= UILogic::serverTime();
}

namespace {

struct RedDotEvent_BossAppear : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_BOSS}}; }
    // Nothing here watches the clock, so a boss whose time has come appears on the badge at the
    // next call.
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!UILogic::IsContentsOpenLevelCheck(eHudButton::FieldBossButton)) return;
        // Each row holds a list of boss ids; a single spawned boss in any row is enough.
        UpdateBindingList(std::ranges::any_of(MonsterLowData::BossInfoInfoList, [](const auto group) {
            return std::ranges::any_of(group->Boss.ids(), hasSpawned);
        }));
    }
};
RED_DOT_RULE(RedDotEvent_BossAppear, BOSS_APPEAR)

}  // namespace
}  // namespace halvard
