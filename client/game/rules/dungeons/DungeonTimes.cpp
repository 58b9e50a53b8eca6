/*
 * Works out the free and charged seconds left in a dungeon, and puts badges on the dungeons with
 * free time. timeLeftIn finds the stored record and passes it to timeLeft, which takes off the
 * seconds spent inside. The badge rule keeps the marks that it shows, so that a later update can
 * switch off those that no longer apply.
 */
#include "client/game/rules/dungeons/DungeonTimes.h"

#include <map>

#include "client/base/Saturating.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/DungeonStore.h"
#include "client/net/protocol/dungeons.h"

namespace halvard {

uint32_t DungeonTime::total() const {
    return saturatingAdd(free, charged);
}

DungeonTime timeLeft(const UnitDungeonInfo& record, double secondsInside) {
    // A negative double must not be converted to an unsigned type, hence the 0. Fractions are
    // dropped: 59.9 seconds count as 59.
    const auto spent = uint64_t(std::max(secondsInside, 0.0));
    const auto after = [](uint32_t seconds, uint64_t less) {
        return less < seconds ? uint32_t(seconds - less) : 0;
    };
    const uint32_t free = record.free_duration_sec;
    // With 3600 free, 1800 charged and 4000 spent, no free time is left and the other 400 come off
    // the charged time, leaving 1400. The min keeps the subtraction from wrapping while free time
    // remains.
    return {after(free, spent), after(record.charge_duration_sec, spent - std::min<uint64_t>(spent, free))};
}

DungeonTime timeLeftIn(const StageLowData::DungeonInfoInfo& dungeon) {
    // Records are found by DungeonGroup, not by TID, so dungeons of one group share their time.
    const auto record = findBy(DungeonStore::instance()->UnitDungeonInfos, &UnitDungeonInfo::dungeon_id,
                               dungeon.DungeonGroup);
    return record ? timeLeft(*record) : DungeonTime{dungeon.PersonalUseTime, 0};
}

Row<StageLowData::DungeonInfoInfo> countingDungeonOf(uint32_t stage) {
    constexpr uint8_t dungeons[] = {2, 3, 4, 7};  // MapType
    const auto row = LowDataMgr::GetStageInfoInfo(stage);
    return row && std::ranges::count(dungeons, row->MapType)
               ? LowDataMgr::GetDungeonInfo_StageGroup(row->StageGroup)
               : nullptr;
}

namespace {

// Marks the dungeons that can still be entered for nothing today, and their tabs, until the player has
// looked.
class RedDotEvent_DungeonTime : public RedDotEventBase {
public:
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_DUNGEON}}; }
    void InitAction() override {
        // seenAt_ is set when the player has looked, and lives only as long as this object.
        if (!UILogic::IsServerTimeCurrentDay(seenAt_)) UpdateAction(NONE, 0);
    }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // Returning here leaves the marks as they are.
        if (!UILogic::IsContentsOpenLevelCheck(eHudButton::DungeonButton)) return;
        Marks open;
        for (const auto dungeon : StageLowData::DungeonInfoInfoList)
            if (dungeon->DungeonCategory != 0 && !dungeon->DungeonLock && timeLeftIn(*dungeon).free)
                open.emplace(dungeon->TID, dungeon->DungeonUITap);
        show(std::move(open));
    }
    void DisableRedDotPoint() override {
        seenAt_ = UILogic::serverTime();
        show({});
    }

private:
    using Marks = std::map<uint32_t, uint32_t>;  // dungeons, with their tabs

    void show(Marks marks) {
        const Marks before = std::exchange(marked_, std::move(marks));
        // Switching off must come before switching on, because dungeons can share a tab. If
        // dungeons 1 and 2 are in tab 5 and 1 drops out, tab 5 goes off with it and comes back on
        // with 2; the other way round it would stay off.
        for (const auto& [dungeon, tab] : before)
            if (!marked_.contains(dungeon)) mark(dungeon, tab, false);
        for (const auto& [dungeon, tab] : marked_) mark(dungeon, tab, true);
        UpdateBindingList(!marked_.empty());
    }
    void mark(uint32_t dungeon, uint32_t tab, bool isOn) const {
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_DUNGEON_SLOT, dungeon, isOn);
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_DUNGEON_TAB, tab, isOn);
    }

    Marks marked_;
    DateTime seenAt_;
};
RED_DOT_RULE(RedDotEvent_DungeonTime, DUNGEON_TIME)

}  // namespace
}  // namespace halvard
