#pragma once

// Into a stage and out of it.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/combat.h"
#include "client/net/protocol/forward/login.h"
#include "client/net/protocol/forward/stage.h"

namespace halvard::MClient {

void EnterStage(uint32_t StageId, uint32_t Channel, OnReply<ResEnterStage> callback);
// The game begins with the answer. So it is asked for again for as long as the server refuses, and some times
// if the request is lost; then the connection is given up.
void LoadingComplete(OnReply<ResLoadingComplete> callback);
void forgetLoadingComplete();  // asks no more

void GetStageChannelInfos(uint32_t StageTid, OnReply<ResGetStageChannelInfos> callback);
void ChangeChannel(uint32_t Channel, OnReply<ResEnterStage> callback);
void ReturnHome(OnReply<NotiChangeStage> callback);

void SetAutoPlay(bool type, OnReply<ResSetAutoPlay> callback = {});

}  // namespace halvard::MClient
