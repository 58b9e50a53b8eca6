/*
 * Carries the player through death, revival and levelling up. A death notice settles experience,
 * items and restorable losses first, and then opens the panel that fits the place. Both revival
 * messages share one routine that puts points, position and object back in order. A level-up takes
 * a snapshot of the old values for its screen before the new ones are stored, so the order inside
 * that handler matters.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/event/CustomEventMgr.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/RestoreStore.h"
#include "client/game/store/StageStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/status.h"
#include "client/platform/ADJustMgr.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/dungeon/InfinityTowerResultPanel.h"
#include "client/ui/frame/Opening.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/world/states/MainStates.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

void payForDeath(const NotiDeathPenalty& penalty) {
    constexpr uint32_t bibleUsedText = 19000605;
    // Just the experience is taken from this record; the other fields of the held user stay as
    // they are.
    if (penalty.MainUserInfo) NetData::instance()->MainUserInfo->ullExp = penalty.MainUserInfo->ullExp;
    spend(penalty.UseBibleItem);
    // The record can be there with a count of zero, and then no chat line is written.
    if (penalty.UseBibleItem && penalty.UseBibleItem->Cnt != 0)
        ChatStore::instance()->AddSystemChatting(GetLocale(bibleUsedText), false);
    spend(penalty.RemoveMoneyItem);

    const auto losses = RestoreStore::instance();
    // The two Last fields hold the losses of this death alone and are overwritten by the next one,
    // while the Add calls below hand the same losses to the store.
    losses->LastRestoreExpInfo = penalty.AddRestoreExpInfo;
    losses->LastRestoreEquipInfos = penalty.AddRestoreEquipInfo;
    losses->AddRestoreExpInfo(penalty.AddRestoreExpInfo);
    for (const auto& piece : penalty.AddRestoreEquipInfo) losses->AddRestoreEquipInfo(piece);
    gain(penalty.listEquipmentInfo);
    if (penalty.PresetinfoGroup) PresetStore::instance()->AddPresetInfo(penalty.PresetinfoGroup);
}

void revive(Unit& unit, const auto& notice) {
    // This is a reference into the unit's own record, so a record made here stays with the unit.
    auto& points = unit.MyUnitInfo->CurrentHpinfo;
    if (!points) points = makeRec<CurrentHpInfo>();
    points->CurrentHp = notice.CurrentHp;
    points->CurrentMp = notice.CurrentMp;
    // A position that sanePlace turns down is ignored, and the unit revives where it was.
    if (const auto place = sanePlace(notice.Positioninfo)) {
        unit.MyUnitInfo->Positioninfo = notice.Positioninfo;
        unit.movement.SetUpdatePos(*place);
    }
    unit.object()->setActive(true);
    unit.Revival();
    if (unit.IsMain) unit.FollowCamera();
}

// What brought the level may have added its experience already.
uint64_t experienceBefore(const NotiLevelUp& notice) {
    // If the known experience is still below the new level, it is the old value and is used as it
    // is. Otherwise the total of an earlier level stands in for it. For a new level of 10, a
    // PrevMaxLevel of 9 gives level 9, 12 is cut to 9, and 0 is raised to 1. Levels below 2 leave
    // early, because the upper bound of the clamp would fall below its lower bound of 1.
    const uint64_t known = NetData::instance()->MainUserInfo->ullExp;
    if (notice.Level < 2u || LowDataMgr::GetLevel(known) < notice.Level) return known;
    const auto level =
        LowDataMgr::GetExpInfo_Level(std::clamp<uint32_t>(notice.PrevMaxLevel, 1, notice.Level - 1));
    return level ? level->TotalExp : known;
}

// Must run before the notice is written to the stores, since it reads the old experience, stat
// points and maximums from them.
void queueLevelUpScreen(const Rec<NotiLevelUp>& notice) {
    const auto net = NetData::instance();
    LevelUpItemInfo before{.PrevExp = experienceBefore(*notice),
                           .PrevStatPoint = net->MainUserInfo->StatPoint};
    if (const auto points = net->MyUnitInfo->CurrentHpinfo) {
        before.PrevMaxHP = points->CurrentMaxHp;
        before.PrevMaxMP = points->CurrentMaxMp;
    }
    // The screen may open later, so the lambda holds its own copies of both records. The queue
    // moves on when the screen closes, or at once if it could not be opened; without the second
    // case the screens behind it would keep waiting.
    UIMgr::AddOpenUIQueue("LevelUpPanel", [before, notice] {
        if (const auto screen = UIMgr::Open<LevelUpPanel>(PrevReturnType::None, {before, notice}))
            screen->OnCloseEventCBList.push_back(UIMgr::NextShowReadyUI);
        else
            UIMgr::NextShowReadyUI();
    });
}

}  // namespace

HANDLER(OnNotiDeathPenalty, NotiDeathPenalty) {
    payForDeath(*message);
    takeIfPresent(PvpStore::instance()->m_PvpInfo, message->Pvpinfo);
    if (NetData::instance()->MyUnitInfo->PolymorphTid != 0)
        CharacterMgr::instance()->MainPlayerChangeState(UnitState::Dying);
    PvpStore::instance()->AddPvpListInfo(message->PvpListInfo);
    fire(ExpUpdate);
    fire(RecoverUpdate, eRecoverEvent::DeathNoti);
    fire(UpdateLevelOpenContentsInfoEvent);
    UIPanelCloser::Leave({"UITutorialPanel"});
    if (StageStore::instance()->isInfinityTowerPlaying)
        UIMgr::Open<InfinityTowerResultPanel>(PrevReturnType::None, {makeRec<NotiInfinityGameClear>()});
    else
        UIMgr::Open<DeathPanel>(PrevReturnType::None, {message});
}

HANDLER(OnNotiRevival, NotiRevival) {
    const auto unit = liveUnit(message->Suid);
    // The notice can name other units too; one that is not found or is no player is passed over.
    if (!unit || !unit->isPlayer()) return;
    revive(*unit, *message);
    if (unit->IsMain) stopAutoPlay();
}

HANDLER(OnRevival, ResRevival) {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) {
        revive(*hero, *message);
        hero->MyUnitInfo->PvpActiveType = false;
    }
    // Cleared here as well, so the flag is reset even when there is no main player in the world.
    NetData::instance()->MyUnitInfo->PvpActiveType = false;
}

HANDLER(OnNotiLevelUp, NotiLevelUp) {
    // First, while the stores still hold the values from before the level.
    queueLevelUpScreen(message);
    const auto user = NetData::instance()->MainUserInfo;
    user->ullExp = message->ullExp;
    // The sum stops at the largest value instead of wrapping round to a small one.
    user->StatPoint = saturatingAdd(*user->StatPoint, *message->AddStatPoint);
    fire(ExpUpdate, LevelUpUpdate, QuestUpdateEvent);
    RedDotManager::OnEventLevelUp(message->Level);

    // Looked up from the new experience; level 1 is reported if the table has no match.
    const auto level = LowDataMgr::GetExpInfo(message->ullExp);
    ADJustMgr::TrackEventLevelUp(level ? level->Level : 1);
    CustomEventMgr::ProducePopupActive(CustomEventMgr::eProducePopupType::LevelUp);
}

}  // namespace halvard
