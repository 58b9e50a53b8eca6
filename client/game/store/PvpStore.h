#pragma once

// The character's fights with other players.

#include <map>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/pvp.h"

namespace halvard {

class PvpStore : public Store<PvpStore> {
public:
    PvpStore();

    Rec<PvpInfo> m_PvpInfo;  // totals and the player's own texts; empty at first
    Records<PvpListInfo> PvpListInfos;
    std::map<uint64_t, Rec<PvpDetailInfo>> PvpDetailInfoDic;  // by pvp_list_gsn, as far as asked for

    // One without a serial is ignored; a new one gets a badge.
    void AddPvpListInfo(const Rec<PvpListInfo>&);
};

}  // namespace halvard
