#pragma once

// The holy things: monsters in the world that guilds occupy for rewards.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/net/protocol/forward/relics.h"

namespace halvard {

class RelicStore : public Store<RelicStore> {
public:
    Records<HolyThingInfo> listHolyThingInfo;              // who holds which
    Records<HolyThingRewardInfo> listHolyThingRewardInfo;  // when a guild last collected, by grade
    Records<MonsterHpInfo> listMonsterHpInfo;

    Rec<HolyThingInfo> GetHolyThingInfo(uint32_t tid) const;
    bool isOurs(uint32_t tid) const;  // held by the character's guild
    Rec<HolyThingRewardInfo> GetHolyThingRewardInfo(uint64_t guild_gsn, uint32_t grade) const;
    Rec<MonsterHpInfo> GetMonsterHpInfo(uint32_t cid) const;

    // Tells badges and screens, and the character lets go of a target that it may no longer attack.
    void AddHolyThingInfo(const Rec<HolyThingInfo>&);
    void AddHolyThingRewardInfo(const Rec<HolyThingRewardInfo>&);
};

}  // namespace halvard
