#include "client/game/requests/StageRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"

namespace halvard {

void MClient::EnterStage(uint32_t StageId, uint32_t Channel, OnReply<ResEnterStage> callback) {
    ask(ReqEnterStage{.StageId = StageId, .StageChannel = Channel}, callback);
}

void MClient::LoadingComplete(OnReply<ResLoadingComplete> callback) {
    constexpr float pauseAfterRefusal = 2;
    const bool isSent = ask<ResLoadingComplete>(
        ReqLoadingComplete{.Suid = 0}, [callback](const Outcome<ResLoadingComplete>& outcome) {
            if (!outcome.error) return callback(outcome);
            NetData::instance()->after(pauseAfterRefusal, [callback] { LoadingComplete(callback); });
        });
    if (!isSent) return;
    const auto net = NetData::instance();
    if (net->SelectQuestTargetType() != eQuestNextStateType::MonterKill)
        net->SetSelectQuestTargetType(eQuestNextStateType::None);
    net->IsLodingComplete = false;
}

void MClient::GetStageChannelInfos(uint32_t StageTid, OnReply<ResGetStageChannelInfos> callback) {
    ask(ReqGetStageChannelInfos{.StageTid = StageTid}, callback);
}

void MClient::ChangeChannel(uint32_t Channel, OnReply<ResEnterStage> callback) {
    ask(ReqChangeChannel{.Channel = Channel}, callback);
}

void MClient::LeaveSingleGame(OnReply<ResLeaveSingleGame> callback) {
    ask(ReqLeaveSingleGame{.tid = 0}, callback);
}

void MClient::ReturnHome(OnReply<NotiChangeStage> callback) {
    ask(ReqReturnHome{.Suid = 0}, callback);
}

void MClient::Revival(OnReply<ResRevival> callback) {
    ask(ReqRevival{.UseCash = false}, callback);
}

void MClient::SetAutoPlay(bool type, OnReply<ResSetAutoPlay> callback) {
    if (ask(ReqSetAutoPlay{.AutoActive = type}, callback)) NetData::instance()->SetAutoGameMode(type);
}

}  // namespace halvard
