/*
 * Sends the player's quest actions to the server and carries out what follows from the answers.
 * The Server functions wrap the caller's callback in a reply handler; some first refuse on the
 * client, and then the callback gets false without a request. Accepting leads to the opening
 * speech or straight to the accept event, and completing leads to the reward popups. Teleport and
 * move both end in SetQuestNextState, which writes into NetData what the character is to do next
 * and where. NetData's QuestTeleport flag is shared between the request, its reply and the delayed
 * check.
 */
#include "client/ui/quests/QuestLogic.h"

#include "client/base/EventListner.h"
#include "client/base/TempCoroutine.h"
#include "client/data/ConfigLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/requests/QuestRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/popups/UIAppraisalPopup.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard::UILogic {

namespace {

bool isAboutKills(uint32_t objectiveType) {
    constexpr uint32_t kills[] = {1001, 1002, 1003, 1004, 1005, 1008, 1009, 1101,
                                  1102, 1103, 1104, 1105, 1108, 1201, 1202};
    return std::ranges::count(kills, objectiveType) > 0;
}

// Whoever is talked to shows what he has, if there is nothing to say.
bool leadsToNpc(Row<QuestLowData::QuestObjectiveInfo> objective) {
    // Without an objective the type is taken as 0.
    const auto type = eQuestCompleteType(objective ? objective->ObjectiveType : 0);
    return type == eQuestCompleteType::eQuestCompleteType_NpcTalk ||
           type == eQuestCompleteType::eQuestCompleteType_NpcOpenPanel;
}

void celebrate(uint32_t questId, const Rec<ResQuestComplete>& reward, uint32_t levelBefore) {
    constexpr uint32_t appraisalQuest = 90001;  // a configuration row
    // The test for 0 keeps a missing configuration row, which counts as 0, from matching quest 0.
    if (questId && questId == LowDataMgr::GetConfigValue(appraisalQuest))
        UIMgr::Open<UIAppraisalPopup>(PrevReturnType::None);
    const auto quest = LowDataMgr::GetQuestInfo(questId);
    // An unknown quest has no experience to show, so it gets no reward popup; the appraisal above
    // does not depend on its row.
    if (!quest) return;
    const auto type = eQuestType(quest->QuestType);
    // Completing a quest of these two types brings up no item popup.
    if (type != eQuestType::Achievement_Growth && type != eQuestType::Daily_Normal)
        UIMgr::EnqueueOpenPanel<UIItemPopupPanel>(PrevReturnType::None, 0,
                                                  {reward, quest->Exp, quest->GuildExp, levelBefore});
}

bool isOnThisMap(uint32_t questTid) {
    const auto objective = UIQuestHelper::GetCurrentQuestObjectInfo(questTid);
    const auto point = teleportPointOf(objective ? objective->Teleport : 0);
    // An objective without a teleport point has no stage to compare and therefore counts as being
    // here, so that the move goes on.
    return !point || point->StageID == NetData::instance()->MainUserInfo->LastStageId;
}

// A teleport that was interrupted at once leads nowhere.
void followAfterCasting(uint32_t questTid) {
    constexpr float seconds = 1;
    standStill();
    // The reply only says that the casting was granted. A second later it is seen whether it still
    // runs; if the character was interrupted by then, the next state is not set.
    TempCoroutine::instance()->FrameDelay(seconds, [questTid] {
        if (!CharacterMgr::instance()->IsMainPlayerCastingQuestTeleport()) return;
        SetQuestNextState(questTid);
        NetData::instance()->QuestTeleport = true;
    });
}

}  // namespace

// The accept event is fired once on either path: here at once, or by the panel at the end of its
// speech. Firing it here in both cases would announce the quest before the speech is over.
void ShowQuestOpening(const QuestLowData::QuestInfo& quest) {
    if (quest.AcceptDirect)
        UIMgr::Open<UIQuestDirectPanel>({quest.AcceptDirect, quest.TID});
    else
        fire(QuestAcceptEvent, quest.TID);
}

void ServerQuestAccept(uint32_t QuestId, Action<bool> callback) {
    const auto quest = LowDataMgr::GetQuestInfo(QuestId);
    // The row is needed for the opening, so an unknown quest is refused without asking the server.
    if (!quest) return callback(false);
    auto done = [quest, callback](bool success) {
        // The caller hears of the success first, so its own changes to the screen come before the
        // speech opens.
        callback(success);
        if (success) ShowQuestOpening(*quest);
    };
    MClient::QuestAccept(QuestId, replyTo(done));
}

void ServerQuestComplete(uint32_t QuestId, uint32_t MissionSlot, uint32_t RewardItemTid,
                         Action<bool> callback) {
    // The level is taken when the request is sent. By the time of the reply the reward may already
    // have raised it, and the popup could no longer tell the old level from the new.
    auto done = [QuestId, level = CharacterLv(), callback](const Outcome<ResQuestComplete>& completion) {
        // Here the popups come before the callback, the other way round than in ServerQuestAccept.
        if (completion) celebrate(QuestId, completion.reply, level);
        callback(completion);
    };
    MClient::QuestComplete(QuestId, MissionSlot, RewardItemTid, replyTo(done));
}

void ServerWorldDailyMissionComplete(uint32_t MissionId, Action<bool> callback) {
    MClient::WorldDailyMissionComplete(MissionId, replyTo(callback));
}

void ServerQuestCancelMission(uint32_t Slot, Action<bool> callback) {
    MClient::QuestCancelMission(Slot, replyTo(callback));
}

void ServerQuestChangeMission(uint32_t Slot, Action<bool> callback) {
    MClient::QuestChangeMission(Slot, replyTo(callback));
}

void ServerQuestActiveAreaInfo(uint32_t QuestId, Action<bool> callback) {
    MClient::QuestActiveAreaInfo(QuestId, replyTo(callback));
}

void ServerQuestTeleport(uint32_t QuestTid, Action<bool> callback) {
    const auto objective = UIQuestHelper::GetCurrentQuestObjectInfo(QuestTid);
    // Without an objective the teleport id is 0, and mayTeleportTo decides on that as well. A
    // refusal here leaves target, skills and flag untouched, since those are only changed further
    // down.
    if (!mayTeleportTo(objective ? objective->Teleport : 0)) return callback(false);
    // Another one would be paid for, too, and put an end to what he was going to do there.
    if (CharacterMgr::instance()->IsMainPlayerCastingQuestTeleport()) {
        tellOfTravel();
        return callback(false);
    }
    if (leadsToNpc(objective)) UIPanelCloser::OnSetOutForNpc();
    // A fight that went on would end the casting.
    standStill();
    PlayerController::instance()->ResetTarget(true);
    UIQuickSlotMgr::instance()->HoldBackSkills();
    // Set before the request is sent, so that it already holds while the answer is under way; a
    // failure takes it back in the handler.
    NetData::instance()->QuestTeleport = true;
    auto done = [QuestTid, callback](bool success) {
        if (!success) NetData::instance()->QuestTeleport = false;
        callback(success);
        // Comes after the callback and only on success, since a refused teleport leaves no casting
        // to watch.
        if (success) followAfterCasting(QuestTid);
    };
    MClient::QuestTeleport(QuestTid, replyTo(done));
}

void ServerQuestMove(uint32_t QuestTid, Action<bool> callback) {
    constexpr uint32_t thereText = 91250032;
    auto done = [QuestTid, callback](bool success) {
        // The callback only tells whether the server agreed. It has already received true when the
        // check of the map below still calls the walk off.
        callback(success);
        if (!success) return;
        // A portal, or his last blow there, may have been quicker than the answer.
        if (!isOnThisMap(QuestTid)) return refuseWith(texts::onAnotherMap);
        MClient::SetAutoPlay(false);
        // He would first go on to where he was going, and do there what the quest before has asked for.
        PlayerController::instance()->forgetWalks();
        if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->movement.ClearPath();
        // Has to follow the clearing of the old walks and path, so that what it stores is the new
        // goal; the two lines below read that goal.
        SetQuestNextState(QuestTid);
        const bool isPlace = NetData::instance()->SelectQuestTargetType() == eQuestNextStateType::Move;
        // If he already stands at the place there is no way to go, and without a message the press
        // would seem to have done nothing. Kills and talks are left out, as there is still
        // something to do on the spot.
        if (isPlace && MClient::isAtQuestTarget()) tellPlayer(thereText);
    };
    if (leadsToNpc(UIQuestHelper::GetCurrentQuestObjectInfo(QuestTid))) UIPanelCloser::OnSetOutForNpc();
    MClient::QuestMove(QuestTid, replyTo(done));
}

// Picks the target type in order of preference: talking to an NPC overrides killing, and moving is
// used only if the type is still None. The position is stored whenever the objective has a
// teleport point, whatever the type.
void SetQuestNextState(uint32_t QuestTid) {
    using enum eQuestNextStateType;
    const auto objective = UIQuestHelper::GetCurrentQuestObjectInfo(QuestTid);
    if (!objective) return;
    const auto net = NetData::instance();
    if (isAboutKills(objective->ObjectiveType)) net->SetSelectQuestTargetType(MonterKill);
    if (leadsToNpc(objective)) {
        net->SetSelectQuestTargetType(NpcTalk);
        net->SelectQuestTargetSubValue = objective->NPC;
    }
    if (CharacterMgr::instance()->MainPlayer) PlayerController::instance()->ResetTarget(true);

    const auto point = teleportPointOf(objective->Teleport);
    // Without a point the type set above stands, and the stored position is not touched.
    if (!point) return;
    net->SelectQuestTargetPos = positionOf(*point);
    // An objective that is neither a kill nor a talk, with its point in stage 5, becomes a Move
    // for a character in stage 5. In stage 4 the type stays None, because the place cannot be
    // walked to from there.
    if (net->SelectQuestTargetType() == None && point->StageID == net->MainUserInfo->LastStageId)
        net->SetSelectQuestTargetType(Move);
}

}  // namespace halvard::UILogic
