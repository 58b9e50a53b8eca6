#pragma once

// Collects what bets have brought, each bet once in a visit.

#include <set>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/arena_war.h"
#include "engine/objects/Component.h"

namespace halvard {

class WarClaims : public Component {
public:
    static Ref<WarClaims> ofVisit();  // in the hall only

    // The latest one that is still to be collected; none if a screen shows one already.
    Rec<MonsterWarBattingInfo> next() const;
    void leaveOut(uint64_t bet) { asked_.insert(bet); }  // for the rest of the visit
    // By its monster_battle_batting_gsn, behind the indicator. The second time it only calls back.
    void collect(uint64_t bet, OnReply<ResMonsterWarCalculate> callback);
    // The same, and tells where the reward is.
    void collectReward(uint64_t bet, Action<> collected = {});

private:
    std::set<uint64_t> asked_;
};

}  // namespace halvard
