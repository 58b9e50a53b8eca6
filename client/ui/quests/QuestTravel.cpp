/*
 * Brings the character to what a quest asks for and answers questions about the quests of areas.
 * AutoTargetMove chooses between opening a screen, having the server move the character, and
 * handing over to teleportAction. QuestTeleport first looks for a reason against the journey, then
 * asks about the price and sends the request only when the player agrees. The area checks read
 * dates and counts from QuestStore and compare the quests of one sub-group with each other.
 */
#include "client/ui/quests/QuestTravel.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/services/Toasts.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/hero/Hindrances.h"

namespace halvard::UIQuestHelper {

namespace {

using enum eQuestCompleteType;

// Makes the callback for a server request. Listeners of QuestUpdateEvent run before done, and
// after a failure neither happens.
Action<bool> tellProgress(const Action<>& done) {
    return [done](bool success) {
        if (!success) return;
        fire(QuestUpdateEvent);
        done();
    };
}

// A stage may open only with the first quest of a group.
bool isClosed(uint32_t stageTid) {
    const auto stage = LowDataMgr::GetStageInfoInfo(stageTid);
    // A stage without a row, or without a quest group as its condition, counts as open.
    if (!stage || stage->ConditionCompleteQuestGroup == 0) return false;
    const auto key = LowDataMgr::GetQuestInfo_QuestGroup(stage->ConditionCompleteQuestGroup);
    const auto objective = key ? LowDataMgr::GetQuestObjectiveInfos(key->Objective).front() : nullptr;
    return objective && !IsCompleteQuestObjectInfo(*key, *objective);
}

// Why the character cannot go there; empty if it can.
std::string reasonAgainst(uint32_t teleportTid) {
    constexpr uint32_t leadsNowhere = 10004096, unknownPlace = 19000641, closedStage = 10004100,
                       tooExpensive = 19000553;
    // The order matters: the point must be found before its stage can be checked, and the price
    // comes last, so a closed stage is reported even to a player who could not pay.
    if (teleportTid == 0) return GetLocale(leadsNowhere);
    const auto point = UILogic::teleportPointOf(teleportTid);
    if (!point) return GetLocale(unknownPlace);
    if (isClosed(point->StageID)) return GetLocale(closedStage);
    const auto teleport = LowDataMgr::GetTelelportInfo(teleportTid);
    // A free teleport ends here, so its price item need not exist.
    if (teleport->PriceItemCount == 0) return "";
    const auto item = LowDataMgr::GetItemInfo(teleport->PriceItemID);
    if (!item) return "NOT FIND ITEM : " + std::to_string(teleport->PriceItemID);
    // Holding exactly the price is enough: 100 pieces pay for a teleport that costs 100.
    if (InventoryStore::instance()->GetItemCount(item->TID) >= teleport->PriceItemCount) return "";
    return GetLocale(tooExpensive, GetLocale(item->ItemName), teleport->PriceItemCount);
}

enum { Guild = 1, TradeMarket, FieldBoss, Dungeon };  // OpenUIPanel

// Covers the two panels that have a switch of their own; for other values of OpenUIPanel the
// answer is false.
bool isClosed(const Objective& objective) {
    using UIContentsDefineSetting::IsOpenContents;
    using Content = eServerContentsOpenFlag;
    return (objective.OpenUIPanel == TradeMarket && !IsOpenContents(Content::TradeMarket)) ||
           (objective.OpenUIPanel == FieldBoss && !IsOpenContents(Content::UIHudFieldBoss));
}

std::string_view screenFor(const Objective& objective) {
    switch (objective.OpenUIPanel) {
        case Guild:
            return GuildStore::instance()->m_GuildInfo ? "UIGuildPanel" : "UIGuildCreatePanel";
        case TradeMarket:
            return "UITradeMarketPanel";
        case FieldBoss:
            return "FieldBossPanel";
        case Dungeon:
            return "DungeonPanel";
        // An empty name makes AutoTargetMove open nothing, though it still calls inSuccessAction.
        default:
            return "";
    }
}

// The year 1 for a quest of an area that is not active.
DateTime activeSince(uint32_t questTid) {
    const auto record = findBy(QuestStore::instance()->QuestAreaInfos, &QuestAreaInfo::quest_id, questTid);
    const DateTime date = record ? UILogic::GetDate(record->quest_active_dt) : DateTime();
    return UILogic::isUnset(date) ? DateTime() : date;
}

}  // namespace

void QuestTeleport(uint32_t inQuestTid, Action<> inSuccessAction) {
    const auto objective = GetCurrentQuestObjectInfo(inQuestTid);
    if (!objective) return;
    // An empty reason also means that the teleport and its point were found, which is why the
    // lines below read them without a test.
    if (const auto reason = reasonAgainst(objective->Teleport); !reason.empty())
        return UIMgr::ShowToastErrorMessagePanel(reason);
    const auto teleport = LowDataMgr::GetTelelportInfo(objective->Teleport);
    const uint64_t price = teleport->PriceItemCount;
    // Kept as a function because it is asked twice: when the question opens and again when the
    // player confirms.
    const auto isMet = [quest = LowDataMgr::GetQuestInfo(inQuestTid), objective] {
        return IsCompleteQuestObjectInfo(*quest, *objective);
    };
    const Action<> go = [inQuestTid, inSuccessAction, isMet, wasMet = isMet()] {
        constexpr uint32_t completed = 91250024;
        // Only a change while the question was open stops the journey. If the last of ten monsters
        // falls in that time, the player is told and no request is sent; if the objective was met
        // from the start, wasMet is true and the teleport goes ahead.
        if (isMet() && !wasMet) return tellPlayer(completed);  // in a fight behind the question
        // Asked at the moment of confirming, since the state of the character may have changed
        // since the popup opened.
        if (UILogic::isActionPossibleCheck_Move(true, true))
            UILogic::ServerQuestTeleport(inQuestTid, tellProgress(inSuccessAction));
    };
    const std::string place = GetLocale(UILogic::teleportPointOf(objective->Teleport)->TeleportName);
    // A free teleport still needs an item to show, so it is given as gold with a price of 0.
    UIMgr::Open<UIFlorinPopupPanel>({place + "\n" + GetLocale(texts::travelThere),
                                     price ? teleport->PriceItemID : GlobalValue::G_GOLDITEM_TID, price, go});
}

// True means only that the teleport has a row. Whether its stage is open and the price can be paid
// is checked in QuestTeleport.
bool IsQuestTeleportVailed(uint32_t inQuestTid) {
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    const auto objective = quest ? LowDataMgr::GetQuestObjectiveInfo(quest->Objective) : nullptr;
    return objective && LowDataMgr::GetTelelportInfo(objective->Teleport);
}

void AutoTargetMove(uint32_t inQuestTid, Action<> inSuccessAction, Action<> teleportAction) {
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    const auto objective = GetCurrentQuestObjectInfo(inQuestTid);
    // With the objective already met there is nowhere to go, and neither callback is called.
    if (!objective || IsCompleteQuestObjectInfo(*quest, *objective)) return;
    // A panel goes before a place: if OpenUIPanel is set, the teleport of the objective is not
    // looked at.
    if (objective->OpenUIPanel != 0) {
        constexpr uint32_t notNow = 19000456;
        if (isClosed(*objective)) return refuseWith(notNow);
        if (const auto screen = screenFor(*objective); !screen.empty()) openScreen(screen);
        // Called at once, without a request to the server and without QuestUpdateEvent.
        return inSuccessAction();
    }
    const auto point = UILogic::teleportPointOf(objective->Teleport);
    if (!point) return;
    // On the same stage inSuccessAction waits for the server to report success. On another one
    // only teleportAction is called.
    if (point->StageID == NetData::instance()->MainUserInfo->LastStageId)
        UILogic::ServerQuestMove(inQuestTid, tellProgress(inSuccessAction));
    else
        teleportAction();
}

bool IsAreaQuestTid(uint32_t inQuestTid) {
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    const auto type = quest ? eQuestType(quest->QuestType) : eQuestType::None;
    // Relies on the order of eQuestType: the area types must lie together between these two, with
    // None outside them. A type added in between counts as an area quest.
    return type >= eQuestType::StageQuest_One && type <= eQuestType::StageQuest_Monthy;
}

bool IsActiveAreaQuest(uint32_t inQuestTid) {
    const auto quest = LowDataMgr::GetQuestInfo(inQuestTid);
    const DateTime since = activeSince(inQuestTid);
    // The quest with the latest date in its sub-group is the active one. If two were activated on
    // the 3rd and the 5th, only the second counts. The test is strict, so a quest is not its own
    // rival, and two with equal dates both count as active.
    return quest && quest->QuestSubGroup != 0 && since != DateTime() &&
           std::ranges::none_of(LowDataMgr::GetQuestSubGroupTID(quest->QuestSubGroup),
                                [&](Row<Quest> rival) { return activeSince(rival->TID) > since; });
}

bool IsTargetAreaQuest(uint32_t inQuestTid) {
    const auto area = LowDataMgr::GetStageAreaInfo(StageStore::instance()->MyStageAreaInfoTid);
    // The area names a page of quests, and the quest must be among the ids of that page. Without
    // an area or a page the answer is false.
    const auto page = area ? LowDataMgr::GetQuestUIInfo(area->AreaQuest) : nullptr;
    return page && std::ranges::count(page->Quest1.ids(), inQuestTid) > 0;
}

bool IsOtherActiveAreaQuest(const Quest& inlowQuestInfo) {
    const auto& records = QuestStore::instance()->QuestAreaInfos;
    return std::ranges::any_of(LowDataMgr::GetQuestSubGroupTID(inlowQuestInfo.QuestSubGroup),
                               [&](Row<Quest> other) {
                                   const auto record = findBy(records, &QuestAreaInfo::quest_id, other->TID);
                                   // A quest without a record has not been done yet and counts.
                                   // With a RepeatCnt of 3, one completed twice still counts and
                                   // one completed three times does not.
                                   return other->TID != inlowQuestInfo.TID &&
                                          (!record || record->quest_complete_cnt < other->RepeatCnt);
                               });
}

void OnUpdateCriminalCityQuest() {
    const auto line = GetQuestNormalInfo(eQuestGroup::Sub);
    // Once the store shows progress on the line nothing more is sent, so this can be called
    // repeatedly.
    if (!line || line->quest_progress_1 != 0 || !UIPVPHelper::isPrisonStage() ||
        NetData::instance()->MainUserInfo->iTendency <= 0)
        return;
    const auto quest = LowDataMgr::GetQuestInfo(line->quest_group, line->quest_level);
    const auto objective = quest ? LowDataMgr::GetQuestObjectiveInfo(quest->Objective) : nullptr;
    if (objective && eQuestCompleteType(objective->ObjectiveType) == eQuestCompleteType_EnterStageByLawful &&
        UILogic::CharacterLv() == quest->OpenLv)
        SendQuestProgress(eQuestCompleteType_EnterStageByLawful);
}

}  // namespace halvard::UIQuestHelper
