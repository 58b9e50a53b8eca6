/*
 * Brings the client's own copies of server records to the start of a new hour, day or week. Each
 * of the three entry points changes the stores first and only then updates the badges, so what is
 * told of the change can already read the new values. The hour and the day end with events for
 * open screens; the week ends with a badge. Dungeon data is the exception: it is asked for again,
 * not reset here.
 */
#include "client/services/DailyReset.h"

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/shop.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonMonsterListPanel.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/TimeLimitDGPanels.h"
#include "client/widgets/frame/UIMgr.h"

namespace halvard {
namespace {

constexpr uint32_t kGuildMission = 2;  // quest_type

// Resets only missions whose table row says Daily_Normal; the others in the same list keep their
// progress. The server time is taken once, so all reset missions carry the same stamp.
void resetMissions(NetData& net) {
    const std::string now = net.ServerTime().text();
    const auto quests = QuestStore::instance();
    for (const auto& mission : quests->QuestRepeatInfos) {
        auto quest = LowDataMgr::GetQuestInfo(mission->quest_id);
        // The type stands in the quest table, not in the mission's record. An id without a row is
        // skipped before the row is read.
        if (!quest || eQuestType(quest->QuestType) != eQuestType::Daily_Normal) continue;
        mission->quest_progress_1 = 0;
        mission->quest_complete_dt = UILogic::unsetDate;
        mission->last_upd_dt = mission->progress_upd_dt = now;
    }
    // This record lies outside the list, so it is cleared whatever the loop found.
    quests->m_QuestWorldDailyMissionInfo->mission_complete_dt = UILogic::unsetDate;
    RedDotManager::InitEvent(ERedDotEvents::DAILYMISSION_COMPLETE);
}

void resetCounts() {
    // Only the guild attendance record is tested for null; the mail and friend records must exist
    // before a day begins.
    if (auto guild = GuildStore::instance()->GuildAttendanceCntInfo_) guild->today_cnt = 0;
    const auto letters = MailStore::instance()->m_UnitMessageLimitInfo;
    letters->TodaySendCnt = letters->TodayGuildSendCnt = 0;
    FriendStore::instance()->FriendInfoDatainfo->TodayDeleteCnt = 0;
}

// Serves both purchase lists of the shop. Each record is judged by its own product and last
// purchase, so an hourly call leaves alone those whose period still runs.
void resetPurchases(const auto& purchases) {
    for (const auto& purchase : purchases) {
        if (!TimeMgr::isInitShopBuyCount(purchase->product_id, purchase->last_buy_dt)) continue;
        purchase->buy_cnt = 0;
        purchase->last_buy_dt = UILogic::unsetDate;
    }
}

void refreshBadges() {
    using enum ERedDotEvents;
    for (ERedDotEvents badge : {ATTENDANCE, GUILD_ATTENDANCE, GUILD_DONATION, SHOP_GACHASTORAGE,
                                GUILD_QUEST_REWARD, DAILYMISSION_COMPLETE, DUNGEON_TIME, GUILD_RAID})
        RedDotManager::UpdateEvent(badge, {}, 0);
    EventRedDotMgr::instance().Refresh();
}

template <class... Panels>
void closePanels() {
    // A panel that GetUI does not find is passed over, so the list may name panels that are not
    // open.
    auto close = [](auto panel) {
        if (panel) panel->Close();
    };
    (close(UIMgr::GetUI<Panels>()), ...);
}

// The message depends on DungeonPanel being open, so the test has to come before the panels are
// closed. The request's result is ignored: the DUNGEON_TIME badge is updated again whether or not
// it succeeded.
void refreshDungeons() {
    if (UIMgr::GetUI<DungeonPanel>()) tellPlayer(19000554);
    closePanels<DungeonPanel, DungeonMonsterListPanel, TimeLimitDGEnterPanel, TimeLimitDGChagePanel>();
    // The HUD follows, and what tells or asks elsewhere how much time is left.
    MClient::GetUnitDungeonInfos(
        [](bool) { RedDotManager::UpdateEvent(ERedDotEvents::DUNGEON_TIME, {}, 0); });
}

}  // namespace

void beginHour() {
    resetPurchases(ShopStore::instance()->ShopBuyinfos);
    resetPurchases(ShopStore::instance()->ShopBuylimitInfos);
    RedDotManager::UpdateEvent(ERedDotEvents::CASHSHOP_SUPPLY);
    fire(ShopDataUpdateEvent, CoinShopDataUpdateEvent);  // for screens that are open
}

void beginDay() {
    NetData& net = *NetData::instance();
    resetMissions(net);
    resetCounts();
    UIAttendanceHelper::OnWorldAttendanceInfoVerification();
    UILogic::OnInitMakingItemLimitNetData();
    // Has to follow the resets above, or the badges would be worked out from yesterday's counts.
    refreshBadges();
    refreshDungeons();
    fire(GuildDataUpdateEvent);  // for screens that are open
}

void beginWeek() {
    for (const auto& quest : GuildStore::instance()->GuildQuestInfos) {
        // Other kinds of guild quest share this list and keep their progress over the week.
        if (quest->quest_type != kGuildMission) continue;
        quest->quest_progress_1 = 0;
        quest->quest_complete_dt = UILogic::unsetDate;
    }
    RedDotManager::UpdateEvent(ERedDotEvents::GUILD_MISSION_REWARD);
}

}  // namespace halvard
