/*
 * Applies a level gain and changed stats to the main character's data in NetData. The level notice
 * first queues its screen, which captures the experience, stat points and maximum HP and MP as
 * they were, and only then overwrites the experience and adds the new points. Listeners, red dots
 * and tracking follow once the new values are stored.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/store/NetData.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/status.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/RedDotManager.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/widgets/frame/Opening.h"

namespace halvard {
namespace {

// What brought the level may have added its experience already.
uint64_t experienceBefore(const NotiLevelUp& notice) {
    const uint64_t known = NetData::instance()->MainUserInfo->ullExp;
    // Stored experience still below the new level is the true old value. Otherwise the previous
    // level's total stands in: with Level 10, a PrevMaxLevel of 9 stays 9, 0 becomes 1 and 12
    // becomes 9. Level is at least 2 here, so the clamp's bounds stay in order.
    if (notice.Level < 2u || LowDataMgr::GetLevel(known) < notice.Level) return known;
    const auto level =
        LowDataMgr::GetExpInfo_Level(std::clamp<uint32_t>(notice.PrevMaxLevel, 1, notice.Level - 1));
    return level ? level->TotalExp : known;
}

// Levels that come while the screen waits show together.
void queueLevelUpScreen(const Rec<NotiLevelUp>& notice) {
    static std::weak_ptr<LevelUpPanel::Arguments> waiting;  // held by the queue
    const auto net = NetData::instance();
    if (const auto news = waiting.lock()) {
        // The waiting entry keeps the experience and maxima of its first notice, and takes the
        // newest notice with the stat points held just before it.
        news->before.PrevStatPoint = net->MainUserInfo->StatPoint;
        news->notice = notice;
        return;
    }
    LevelUpItemInfo before{.PrevExp = experienceBefore(*notice),
                           .PrevStatPoint = net->MainUserInfo->StatPoint};
    if (const auto points = net->MyUnitInfo->CurrentHpinfo) {
        before.PrevMaxHP = points->CurrentMaxHp;
        before.PrevMaxMP = points->CurrentMaxMp;
    }
    const auto news = std::make_shared<LevelUpPanel::Arguments>(before, notice);
    waiting = news;
    UIMgr::AddOpenUIQueue("LevelUpPanel", [news] {
        // NextShowReadyUI must run on either path, or a screen that fails to open would hold up
        // the queue.
        if (const auto screen = UIMgr::Open<LevelUpPanel>(*news))
            screen->OnCloseEventCBList.push_back(UIMgr::NextShowReadyUI);
        else
            UIMgr::NextShowReadyUI();
    });
}

}  // namespace

HANDLER(OnNotiLevelUp, NotiLevelUp) {
    queueLevelUpScreen(message);
    const auto user = NetData::instance()->MainUserInfo;
    user->ullExp = message->ullExp;
    user->StatPoint = saturatingAdd(*user->StatPoint, *message->AddStatPoint);
    fire(ExpUpdate, LevelUpUpdate, QuestUpdateEvent);
    RedDotManager::OnEventLevelUp(message->Level);

    const auto level = LowDataMgr::GetExpInfo(message->ullExp);
    ADJustMgr::TrackEventLevelUp(level ? level->Level : 1);
    CustomEventMgr::ProducePopupActive(CustomEventMgr::eProducePopupType::LevelUp);
}

HANDLER(OnChangeUnitStat, ResChangeUnitStat) {
    if (!message->Userinfo) return RecvHandler::failRequest();
    NetData::instance()->MainUserInfo = message->Userinfo;
}

}  // namespace halvard
