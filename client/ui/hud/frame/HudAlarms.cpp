/*
 * Turns events and timers into cautions for the player: popups about crime, notices about weight,
 * drops and potions, and lines of mockery in the feed. onWake takes the starting crime points and
 * binds the events, while onEnable starts two repeated checks. PrevCrimePoint is the only state
 * kept here; it lets UpdateCrimeInfo tell a limit just crossed from one crossed long ago.
 */
#include "client/ui/hud/frame/HudAlarms.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/PVPLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/MemoryEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PvpStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/pvp.h"
#include "client/services/Popups.h"
#include "client/services/SettingPanelFunction.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/field/HUDTeaseEvent.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/quests/QuestTravel.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "engine/text/Text.h"

namespace halvard {

COMPONENT(HudAlarms)

static void warnOfFewPotions() {
    const uint32_t potion = UIQuickSlotMgr::SelectHpPotionTid();
    if (potion == 0) return;
    // A setting below 1 counts as 1, so the warning still comes when no potion is left. The lower
    // limit is applied before the cast, which would turn a negative number into a huge one.
    const auto enough = uint64_t(std::max(get(Setting::HPPotionNotEnoughValue), 1));
    if (InventoryStore::instance()->GetItemCount(potion) < enough)
        SettingPanelFunction::HPPotionCountAlarmNotice();
}

void HudAlarms::onWake() {
    // Taken before onEnable calls UpdateCrimeInfo; starting from 0, a character that already has
    // crime points would be told of its first crime again.
    PrevCrimePoint = NetData::instance()->MainUserInfo->iCrimePoint;
    onEvent<&HudAlarms::UpdateCrimeInfo>(this, UpdateTendency);
    onEvent<&HudAlarms::onWeight>(this, InvenWeightUpdateEvent);
    onEvent<&HudAlarms::UpdateDropList>(this, events::UpdateDropList);
    onEvent<&HudAlarms::PVPMessageShowEvent>(this, events::PVPMessageShowEvent);
    onEvent<&HudAlarms::onPlaceSaved>(this, MemoryUpdateEvent);
    onWeight();
}

void HudAlarms::onEnable() {
    UpdateCrimeInfo();
    start(every(10, warnOfFewPotions));
    // Twice a second, asks the listeners of this event to check the quest monsters.
    start(every(0.5f, [] { fire(OnQuestMonsterCheck); }));
}

void HudAlarms::UpdateCrimeInfo() {
    constexpr uint32_t firstCrime = 80000001, nearPrison = 80000002;
    UIQuestHelper::OnUpdateCriminalCityQuest();
    const auto user = NetData::instance()->MainUserInfo;
    // Stores the new points before the return for a missing grade, so the next call compares with
    // the latest value in any case.
    const int32_t now = user->iCrimePoint, before = std::exchange(PrevCrimePoint, now);
    const auto grade = UIPVPHelper::GetTendencyInfo(user->iTendency);
    if (!grade) return;
    // Only the crossing is announced. With a limit of 100, going from 0 to 5 tells of the first
    // crime, 90 to 100 warns of prison, and 100 to 120 says nothing. A jump from 0 to 150 shows
    // the first popup alone.
    if (before == 0 && now > 0)
        UIMgr::ShowPopupPanel("", GetLocale(firstCrime), {});
    else if (before < grade->PrisonWarningNoticeCrimePoint && now >= grade->PrisonWarningNoticeCrimePoint)
        UIMgr::ShowPopupPanel("", GetLocale(nearPrison), {});
}

// One alarm for a burst of changes.
void HudAlarms::onWeight() {
    // Each change drops the waiting alarm and sets a new one: changes at 0, 1 and 1.5 seconds give
    // one notice at 3.5.
    cancel("weight");
    after(2, "weight", SettingPanelFunction::InvenAlarmNotice);
}

void HudAlarms::UpdateDropList(const Rec<NotiMonsterDrop>& drop) {
    // One filled list is enough; a drop that brings nothing in these lists stays silent.
    if (!drop->listEquipmentInfo.empty() || !drop->listItemInfo.empty() ||
        !drop->listUniqueItemInfo.empty() || !drop->listRuneInfo.empty() || !drop->listJewelInfo.empty())
        SettingPanelFunction::InvenAlarmNotice();
}

void HudAlarms::onPlaceSaved() {
    constexpr uint32_t placesChanged = 19000109;
    tellPlayer(placesChanged);
}

static constexpr uint32_t mocksText = 80000005, isMockedText = 80000008;

static void feedMockery(const std::string& who, const std::string& words) {
    if (const auto feed = findOne<HUDTeaseEvent>()) feed->AddMessage(who, words);
}

// The answer to the player's own mockery holds just the number of the fight, so the enemy's name
// comes from the stored list. If the fight is no longer there, nothing is shown.
static void tellMockery(const ResPvpMockery& reply) {
    const auto fight =
        findBy(PvpStore::instance()->PvpListInfos, &PvpListInfo::pvp_list_gsn, *reply.ullPvpListGsn);
    if (!fight) return;
    // Names and messages are written by players, so their tags are escaped before they enter a
    // text that may contain markup.
    const std::string me = escapeTags(NetData::instance()->MainUserInfo->NickName);
    feedMockery(GetLocale(mocksText, me, escapeTags(fight->enemy_nickname)), "");
}

// Serves the notices, whose names come with them. The one to the target uses a text that takes the
// target first, the others one that takes the sender first. An empty message is replaced by the
// usual words.
template <class Notice>
static void tellMockery(const Notice& notice) {
    constexpr uint32_t usualWords = 80000006, quote = 80000007;
    if (!notice.baseNotiPvpMockery) return;
    const std::string sender = escapeTags(notice.baseNotiPvpMockery->strSenderNickName);
    const std::string target = escapeTags(notice.baseNotiPvpMockery->strTargetNickName);
    const std::string words =
        notice.strMessage->empty() ? GetLocale(usualWords) : escapeTags(notice.strMessage);
    feedMockery(std::same_as<Notice, NotiPvpMockeryToTarget> ? GetLocale(isMockedText, target, sender)
                                                             : GetLocale(mocksText, sender, target),
                GetLocale(quote, UIConstants::TeaseColorTeaseMessage, words));
}

void HudAlarms::PVPMessageShowEvent(const PvpMockeryMessage& message) {
    // The record's type picks the overload: ResPvpMockery goes to the plain function, which wins
    // over the template, and the other records go to the template.
    std::visit([](const auto& record) { tellMockery(*record); }, message);
}

}  // namespace halvard
