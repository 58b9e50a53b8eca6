#include "practice/server/features/Channels.h"

#include "client/net/protocol/stage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kChannels = 3;

struct OtherChannels {
    std::map<uint32_t, Stage> villages;  // by the channel's number; made on first use
    double nextSync = 0;
};

struct ChosenChannel {
    uint32_t number = 1;
};

Stage& village(Server& server, uint32_t channel) {
    if (channel == 1) return server.stage(Server::kHomeStage);
    const auto [found, isNew] =
        server.extra<OtherChannels>().villages.try_emplace(channel, server, Server::kHomeStage);
    if (isNew && server.settings.creatures) found->second.populate();
    return found->second;
}

}  // namespace

Stage& destinationOf(Character& me) {
    const uint32_t channel = std::exchange(me.extra<ChosenChannel>().number, 1);
    const uint32_t stage = me.user().LastStageId;
    return stage == Server::kHomeStage ? village(me.server, channel) : me.server.stage(stage);
}

ON_STAGE_REQUEST(ReqChangeChannel) {
    const uint32_t channel = request.Channel;
    if (!isOperator(me.account) || me.stage->tid != Server::kHomeStage || channel == 0 || channel > kChannels)
        return me.refuse();
    me.leaveWorld();
    me.extra<ChosenChannel>().number = channel;
    const auto entry = me.entry();
    entry->Channel = channel;
    entry->TotalChannelCnt = kChannels;
    me.send(ResEnterStage{.StageId = Server::kHomeStage, .StageChannel = channel, .EnterStageinfo = entry});
}

ON_REQUEST(ReqGetStageChannelInfos) {
    const bool isVillage = request.StageTid == Server::kHomeStage;
    ResGetStageChannelInfos reply;
    for (uint32_t number = 1; number <= (isVillage ? kChannels : 1); ++number) {
        const size_t people =
            isVillage ? village(me.server, number).characters().size() : me.server.online().size();
        const auto channel = reply.listStageChannelInfo.emplace_back(makeRec<StageChannelInfo>());
        channel->StageTid = request.StageTid;
        channel->Channel = number;
        channel->MaxCnt = 100;
        channel->CurrentCnt = people;
    }
    me.send(reply);
}

ON(loggedOut, forgetChannel, Character& me) {
    me.extra<ChosenChannel>().number = 1;
}

// As the server does with its own stages.
ON(ticked, playOtherChannels, Server& server, float seconds) {
    constexpr double kPause = 0.2;
    auto& channels = server.extra<OtherChannels>();
    const bool isTime = server.time() >= channels.nextSync;
    if (isTime) channels.nextSync = server.time() + kPause;
    for (auto& [number, stage] : channels.villages) {
        if (stage.characters().empty()) continue;
        Hooks::stageTicked(stage, seconds);
        if (isTime) stage.synchronise();
    }
}

}  // namespace halvard::practice
