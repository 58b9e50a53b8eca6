#pragma once

// Changes of the guild, its raid and the holy things.

#include <cstdint>
#include <string>

#include "client/base/Event.h"
#include "client/net/protocol/forward/relics.h"
#include "engine/core/Rec.h"

namespace halvard {

EVENT(GuildDataUpdateEvent)
EVENT(GuildLegionDataUpdateEvent)
EVENT(UpdateGuildLevelOpenContents)  // what depends on having a guild, or on its level, looks again
EVENT(OnUnitNameUIGuildUpdate, uint32_t /*Suid*/)

// Those that end in Noti concern another member.
enum class eGuildRaidEvent {
    OnCreate,
    OnEnter,
    OnEnterNoti,
    OnLeave,
    OnLeaveNoti,
    OnPositionMove,
    OnDestroy,
    OnUpdatePlyaerInfo,
    OnMasterDelegate,
    OnDistributionType,
    OnPartyMemberKick,
    OnPartyMasterDelegate,
    OnNotiGuildRaidMasterUsurp
};
EVENT(GuildRaidUpdateEvent, eGuildRaidEvent)
// The mark of a raid member on its name plate
EVENT(OnUnitNameUIGuildRaidAdd, std::string /*nickname*/)
EVENT(OnUnitNameUIGuildRaidDelete, std::string /*nickname*/)

EVENT(OnRefreshHolythingInfo)
EVENT(OnEventHolythingDestroy, Rec<NotiGuildHolyThingDestroy>)
EVENT(OnWarPossessionPanelRefreshEvent)
EVENT(OnWarPossessionOccupationPanelCloseEvent)

}  // namespace halvard
