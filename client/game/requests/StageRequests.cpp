/*
 * Sends the requests about stages, channels and auto play, mostly by filling one message and
 * handing it to ask with the callback. LoadingComplete differs: it goes through askToBegin, which
 * repeats itself until an answer can be passed on. One named timer in NetData serves both its
 * pauses and its time limit, so at most one of the two should be pending.
 */
#include "client/game/requests/StageRequests.h"

#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"

namespace halvard {

void MClient::EnterStage(uint32_t StageId, uint32_t Channel, OnReply<ResEnterStage> callback) {
    ask(ReqEnterStage{.StageId = StageId, .StageChannel = Channel}, callback);
}

static constexpr const char* loadingTimer = "LoadingComplete";

static void askToBegin(const OnReply<ResLoadingComplete>& callback, int mayBeLost) {
    constexpr float pause = 2, patience = 20;
    // Runs for a real reply and for the empty one that the time limit supplies. An outcome with
    // neither value nor error counts as lost, one with an error as refused.
    const OnReply<ResLoadingComplete> answered = [=](const Outcome<ResLoadingComplete>& outcome) {
        const auto net = NetData::instance();
        net->cancel(loadingTimer);
        const bool isLost = !outcome && !outcome.error;
        if (outcome || (isLost && !MClient::isConnect())) return callback(outcome);
        // Checked before a repeat is planned, so that the asking ends with the owner of the
        // callback.
        if (callback.ownerDestroyed()) return;
        // A refusal leaves the allowance as it is, while a loss takes one from it.
        if (!isLost || mayBeLost > 0)
            return net->after(pause, loadingTimer, [=] { askToBegin(callback, mayBeLost - isLost); });
        MClient::GiveUpConnection();
        callback(outcome);
    };
    const auto net = NetData::instance();
    net->cancel(loadingTimer);
    if (!MClient::ask(ReqLoadingComplete{.Suid = 0}, answered, IfLost::Repeat)) return;
    // After 20 seconds of silence an empty answer is delivered, which sets off the repeat.
    net->after(patience, loadingTimer, [] { RecvHandler::answer(ResLoadingComplete::kind, {}); });
    if (net->SelectQuestTargetType() != eQuestNextStateType::MonterKill)
        net->SetSelectQuestTargetType(eQuestNextStateType::None);
    net->IsLodingComplete = false;
}

void MClient::LoadingComplete(OnReply<ResLoadingComplete> callback) {
    // With 5 to start from, five losses are repeated and the sixth gives up the connection.
    constexpr int mostLosses = 5;
    askToBegin(callback, mostLosses);
}

void MClient::forgetLoadingComplete() {
    NetData::instance()->cancel(loadingTimer);
}

void MClient::GetStageChannelInfos(uint32_t StageTid, OnReply<ResGetStageChannelInfos> callback) {
    ask(ReqGetStageChannelInfos{.StageTid = StageTid}, callback);
}

void MClient::ChangeChannel(uint32_t Channel, OnReply<ResEnterStage> callback) {
    ask(ReqChangeChannel{.Channel = Channel}, callback);
}

void MClient::ReturnHome(OnReply<NotiChangeStage> callback) {
    ask(ReqReturnHome{.Suid = 0}, callback);
}

void MClient::SetAutoPlay(bool type, OnReply<ResSetAutoPlay> callback) {
    // The local mode changes once ask accepts the request, without waiting for the server's
    // answer.
    if (ask(ReqSetAutoPlay{.AutoActive = type}, callback)) NetData::instance()->SetAutoGameMode(type);
}

}  // namespace halvard
