/*
 * Keeps further copies of the home stage and one stage per climber for each tower floor, and picks
 * the one a character enters. Changing channel takes the character out of the world and notes the
 * chosen number on it; destinationOf uses that number up when the character arrives. The stages
 * sit in a map kept with the server and stay there once made. The tick hook plays and synchronises
 * those that have people in them.
 */
#include "practice/server/features/Channels.h"

#include "client/net/protocol/stage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/InfinityTower.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kChannels = 3;

// The village's other channels, and a tower for each climber. Made on first use.
struct OtherStages {
    // Channel 1 of the village is not in here, as it is the server's own stage. A map keeps its
    // entries in place when others are added, so references from otherStage stay valid.
    std::map<std::pair<uint32_t, uint64_t>, Stage> all;  // by row, and channel or climber
    double nextSync = 0;
};

struct ChosenChannel {
    uint32_t number = 1;
};

Stage& otherStage(Server& server, uint32_t tid, uint64_t number) {
    // Builds a stage only if the key is new. That also guards the step below, which would
    // otherwise add creatures at every visit.
    const auto [found, isNew] =
        server.extra<OtherStages>().all.try_emplace(std::pair(tid, number), server, tid);
    if (isNew && server.settings.creatures) found->second.populate();
    return found->second;
}

Stage& village(Server& server, uint32_t channel) {
    return channel == 1 ? server.stage(Server::kHomeStage) : otherStage(server, Server::kHomeStage, channel);
}

}  // namespace

Stage& destinationOf(Character& me) {
    // Reading the number sets it back to 1, so a choice holds for a single arrival.
    const uint32_t channel = std::exchange(me.extra<ChosenChannel>().number, 1);
    const uint32_t stage = me.user().LastStageId;
    if (stage == Server::kHomeStage) return village(me.server, channel);
    return isFloor(stage) ? otherStage(me.server, stage, me.cuid()) : me.server.stage(stage);
}

ON_STAGE_REQUEST(ReqChangeChannel) {
    const uint32_t channel = request.Channel;
    // Only operators in the village can change channel, and only to 1, 2 or 3.
    if (!isOperator(me.account) || me.stage->tid != Server::kHomeStage || channel == 0 || channel > kChannels)
        return me.refuse();
    me.leaveWorld();
    // The reply only sends the client off to load the stage. This number is what later leads
    // destinationOf to the right channel.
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
        // Asking for the number of people makes the village's other channels if they do not exist
        // yet.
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

// Drops a choice that no arrival has used, which would otherwise apply after the next login.
ON(loggedOut, forgetChannel, Character& me) {
    me.extra<ChosenChannel>().number = 1;
}

// As the server does with its own stages.
ON(ticked, playOtherStages, Server& server, float seconds) {
    constexpr double kPause = 0.2;
    auto& others = server.extra<OtherStages>();
    // Decided once for the whole tick, so all stages with people synchronise together, at most
    // five times a second.
    const bool isTime = server.time() >= others.nextSync;
    if (isTime) others.nextSync = server.time() + kPause;
    for (auto& [key, stage] : others.all) {
        // Empty stages stand still until somebody enters.
        if (stage.characters().empty()) continue;
        Hooks::stageTicked(stage, seconds);
        if (isTime) stage.synchronise();
    }
}

}  // namespace halvard::practice
